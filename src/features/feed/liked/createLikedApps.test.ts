/*
 * Runs the liked apps' store against a signed-in test page: a failed request first, then an empty
 * list with recommendations, then two new likes. The steps build on each other, so their order
 * matters.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'

let page: ClientPage
let userId: string

beforeAll(async () => {
  page = await openClientPage()
  userId = await page.signIn('free@example.com')
})
afterAll(() => page.close())

test('without likes others are recommended; what is liked then comes first', async () => {
  // Imported only here, after beforeAll has opened the page.
  const { createLikedApps } = await import('./createLikedApps')
  const { changeAppLike } = await import('#/domain/apps/changeAppLike')
  const store = createLikedApps(userId)

  // Makes one request for the likes fail; the next loadMore gets through. A failure says nothing
  // about likes, so no recommendations may come.
  page.platform.faults.order({ path: 'publications/favorite', code: 5 })
  await store.getState().loadMore()
  expect(store.getState()).toMatchObject({ liked: { isFailed: true }, recommended: { items: [] } })

  await store.getState().loadMore()
  const { liked, recommended } = store.getState()
  expect(liked).toMatchObject({ items: [], hasMore: false, isFailed: false })
  const [first, second] = recommended.items

  // Awaited one by one, because the order of the likes decides the order expected at the end.
  await changeAppLike(first)
  await changeAppLike(second)
  // Nothing moves before the list is asked for anew.
  expect(store.getState()).toMatchObject({ liked, recommended })
  await store.getState().refresh()
  expect(store.getState().liked.items.map(({ id }) => id)).toEqual([second.id, first.id])
})
