/*
 * Checks the order and completeness of the collections store against the platform of the client
 * page fixture. open pins the first few collections and builds a fresh store for each test.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'

/**
 * Has to equal PAGE_SIZE in createCollections.ts.
 */
const PAGE = 7

let page: ClientPage

beforeAll(async () => {
  page = await openClientPage()
})
afterAll(() => page.close())
beforeEach(() => page.platform.faults.clear())

/**
 * Pins a prefix of the catalogue, so the catalogue's own order is also the expected one. The cache
 * is cleared because the tests share one page.
 */
async function open(pinned: number) {
  const { collections } = page.platform.catalogue.collections
  for (const [index, collection] of collections.entries()) collection.top = index < pinned
  const { requestCache } = await import('#/foundation/net/requestCache')
  requestCache.clear()
  const { createCollections } = await import('./createCollections')
  const store = createCollections()
  const names = () => store.getState().list.items.map(({ id }) => id)
  const order = collections.map(({ id }) => id)
  return { store, names, order }
}

// None pinned, a shared page (3 and 4 others), a page filled exactly, and one pinned collection
// left for the second page.
test.each([0, 3, PAGE, PAGE + 1])('%i pinned collections come first, and each comes once', async pinned => {
  const { store, names, order } = await open(pinned)
  await store.getState().loadMore()
  expect(names()).toEqual(order.slice(0, PAGE))
  while (store.getState().list.hasMore) await store.getState().loadMore()
  expect(names()).toEqual(order)
})

test('a page that was lost comes with the next try', async () => {
  const { store, names, order } = await open(3)
  page.platform.faults.order({ path: 'topics/pubs', isSilent: true, times: 9 })
  await store.getState().loadMore()
  expect(store.getState().list.isFailed).toBe(true)
  page.platform.faults.clear()
  await store.getState().loadMore()
  expect(names()).toEqual(order.slice(0, PAGE))
})
