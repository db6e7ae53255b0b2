/*
 * Runs the work actions against a simulated platform and checks what the list store and the toasts
 * show afterwards. One page, one signed-in user and one set of lists serve both tests, so their
 * order matters: the work that the second test deletes is the one that the first has enhanced.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import type { ResultImage } from '#/foundation/api/records/tasks'
import english from '../../../../translations/en-US.json'

const PATIENCE = { timeout: 15_000, interval: 200 }

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>

async function loadClient() {
  const { useWorkListStore } = await import('./useWorkListStore')
  const { useToastStore } = await import('#/foundation/util/Toast')
  const { workApi } = await import('#/foundation/api/workApi')
  return { useWorkListStore, useToastStore, workApi, ...(await import('./workActions')) }
}

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
  const userId = await page.signIn('plus@example.com')
  const { data } = await client.workApi.getPersonalWorkList({ userId })
  // The tests take the first work, so works that already have a copy must not be among them.
  const works = data.list.filter(({ cover, relatedImage }) => !cover && !relatedImage)
  // Both lists get the same works, which lets a test see whether a change reaches each of them.
  client.useWorkListStore.getState().setWorkListByType('personal', works)
  client.useWorkListStore.getState().setWorkListByType('history', works)
})
afterAll(() => page.close())

type Work = Parameters<typeof client.enhanceWork>[0]
const works = () => client.useWorkListStore.getState().workListMap
const work = () => works().personal[0] as Work
const toast = () => client.useToastStore.getState().notices.at(-1)?.content
const countTasks = () => Object.keys(page.platform.world.tasks).length

test('a work is sharpened once, and every list shows the copy beside it', async () => {
  const before = countTasks()
  const { id } = work()
  const first = client.enhanceWork(work())
  // The flag goes up only after an await, so this second press still sees it down; the third,
  // below, sees it up.
  await client.enhanceWork(work())
  await vi.waitFor(() => expect(work().isOptimizeImage).toBe(true), PATIENCE)
  await client.enhanceWork(work())
  await first
  expect(countTasks()).toBe(before + 1)
  const enhanced = (list: ResultImage[]) => list.find(other => other.id === id)?.relatedImage?.id
  expect(enhanced(works().personal)).toBeTruthy()
  expect(enhanced(works().history)).toBe(enhanced(works().personal))
  // The copy hangs on the work and does not replace it: the id stays.
  expect(work()).toMatchObject({ id, isOptimizeImage: false })
})

test('a work that cannot be deleted stays', async () => {
  const { length } = works().personal
  // The fault must be used up by the first deletion, as the second is expected to succeed.
  page.platform.faults.order({ path: '/v1/images/', status: 500 })
  await client.deleteWork(work())
  expect([toast(), works().personal.length]).toEqual([english.Common_Delete_Error_Toast, length])
  await client.deleteWork(work())
  expect([toast(), works().personal.length]).toEqual([english.Common_Delete_Toast, length - 1])
})
