/*
 * Runs the store against a simulated platform, from a signed-out visitor to a user who loads and
 * deletes pictures. The tests share one page and one store, so their order counts: the first needs
 * nobody signed in, and the second signs a user in.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'

let page: ClientPage
let history: typeof import('./imageHistoryStore')['imageHistoryStore']

beforeAll(async () => {
  page = await openClientPage()
  // Imported only once the page is open, because the module subscribes to events and user changes
  // as soon as it loads.
  history = (await import('./imageHistoryStore')).imageHistoryStore
})
afterAll(() => page.close())

const read = () => history.getState()

test('somebody who is not signed in has no recent pictures', async () => {
  expect(await read().updateImageHistory()).toBeUndefined()
  expect(read().data).toEqual([])
})

test('recent pictures load page by page, one request at a time, and can be deleted', async () => {
  const user = page.platform.world.users[await page.signIn('plus@example.com')]
  user.recentImages = ['1', '2', '3'].map(id => ({ id, filename: `${id}.jpg`, path: 'assets/form/' }))
  // Signing in has the list loaded too, and that may still be under way.
  await vi.waitFor(() => expect(read().loading).toBe(false))
  const first = await read().updateImageHistory()
  expect(first).toHaveLength(3)
  expect(read()).toMatchObject({ hasHistory: true, firstDataId: '1', loading: false })

  const ids = read()
    .data.slice(0, 2)
    .map(({ id }) => id)
  const [onSuccess, onFailure] = [vi.fn(), vi.fn()]
  // The fault meets only the first deletion, which leaves the list as it was; the same call then
  // succeeds.
  page.platform.faults.order({ path: 'recent/delete', code: 1 })
  await read().deleteImageHistory(ids, onSuccess, onFailure)
  expect(read().data).toEqual(first)
  await read().deleteImageHistory(ids, onSuccess, onFailure)
  expect(read().data).toEqual(first?.slice(2))
  expect([onSuccess, onFailure].map(callback => callback.mock.calls.length)).toEqual([1, 1])

  // The second call finds the first one still loading and gives up at once.
  const [again, meanwhile] = await Promise.all([read().updateImageHistory(), read().updateImageHistory()])
  expect(again).toEqual(first?.slice(2))
  expect(meanwhile).toBeUndefined()
})
