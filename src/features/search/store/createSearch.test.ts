/*
 * Runs the search store against a client page with a signed-in user, where answers can be delayed
 * or made to fail. Each test creates its own store, starts a search and waits for the open list to
 * settle before it looks at the state. The page, its address and its faults are shared by all
 * tests.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import { wait } from '#/foundation/util/wait'
import type { SearchState, SearchTab } from './createSearch'

const SEARCH = 'community/v2/search'
const LATE_MS = 400
/** The machine may be busy. */
const PATIENCE = { timeout: 10_000 }

let page: ClientPage
let createSearch: typeof import('./createSearch').createSearch

// The store's module is imported only once the page is open, so it is evaluated in that
// surrounding. The import at the top is of types and loads nothing.
beforeAll(async () => {
  page = await openClientPage()
  ;({ createSearch } = await import('./createSearch'))
  await page.signIn('free@example.com')
})
afterAll(() => page.close())
// Searches write to the address and ordered faults could linger, so both are put back before each
// test.
beforeEach(async () => {
  const { pageHistory } = await import('#/foundation/platform/pageHistory')
  pageHistory.replace('/search')
  page.platform.faults.clear()
})

type Search = ReturnType<typeof createSearch>

/**
 * Looks at the open tab alone. The list has to be marked as loading by the time `search` returns,
 * or this would pass before the answer.
 */
const settle = (search: Search) =>
  vi.waitFor(() => {
    const { lists, tab } = search.getState()
    expect(lists[tab]).toMatchObject({ isLoading: false })
  }, PATIENCE)

const namesOf = {
  app: ({ lists }: SearchState) => lists.app.items.map(({ name }) => name),
  user: ({ lists }: SearchState) => lists.user.items.map(({ name }) => name),
  post: ({ lists }: SearchState) => lists.post.items.map(({ user }) => user.userName),
}

test.each<[string, SearchTab, string]>([
  ['bo', 'app', 'Harbour in Blue'],
  ['bo', 'user', 'Bo Plainsong'],
  ['bo', 'post', 'Linh Lantern'],
  ['snwo glboe', 'app', 'Snow Globe for Two'],
  ['kofi drawbrige', 'user', 'Kofi Drawbridge'],
  ['猫', 'app', 'By Royal Appointment'],
])('"%s" finds the %s %s', async (word, tab, name) => {
  const search = createSearch({})
  // Without a keyword, opening a tab sends no request; the search that follows asks for this kind.
  search.getState().openTab(tab)
  search.getState().search(word)
  await settle(search)
  expect(namesOf[tab](search.getState())).toContain(name)
})

test('the late answer to an earlier word never shows', async () => {
  const search = createSearch({})
  // The answer for `boat` is held for 400 ms, and `snow globe` is sent after about 100. The wait
  // at the end outlasts the rest of the delay, so the late answer has had its chance to change
  // something.
  page.platform.faults.order({ path: SEARCH, waitMs: LATE_MS })
  search.getState().search('boat')
  await wait(LATE_MS / 4)
  search.getState().search('snow globe')
  await settle(search)
  const { lists, totals } = search.getState()
  expect(namesOf.app(search.getState())).toContain('Snow Globe for Two')
  await wait(LATE_MS)
  expect(search.getState()).toMatchObject({ lists, totals })
})

test('a search that has failed is made again, with whatever stands in its words', async () => {
  const search = createSearch({})
  // The same keyword is normally ignored; it asks again because the open list has failed. Its `&`,
  // `=` and `%` would break an address that didn't escape them.
  const again = () => search.getState().search('a&labelId=5 50%')
  page.platform.faults.order({ path: SEARCH, code: 5 })
  again()
  await settle(search)
  expect(search.getState()).toMatchObject({ lists: { app: { isFailed: true } }, totals: undefined })
  again()
  await settle(search)
  expect(search.getState()).toMatchObject({
    lists: { app: { isFailed: false } },
    totals: { app: 0, user: 0 },
  })
  // Nothing was found, yet the answer still brings recommendations.
  expect(search.getState().recommended.app).not.toHaveLength(0)
  expect(new URLSearchParams(location.search).get('keyword')).toBe('a&labelId=5 50%')
})

test.each<SearchTab>(['app', 'post', 'user'])(
  'an answer without a part for the kind %s has found none',
  async tab => {
    const { searchApi } = await import('#/foundation/api/searchApi')
    const answer = vi.spyOn(searchApi, 'search')
    answer.mockResolvedValue({ code: 0, data: { query: 'boat' } } as Awaited<
      ReturnType<typeof searchApi.search>
    >)
    const search = createSearch({})
    search.getState().openTab(tab)
    search.getState().search('boat')
    await settle(search)
    // Given back before the check, so a failed expectation doesn't leave the next test with the
    // mocked answer.
    answer.mockRestore()
    expect(search.getState().lists[tab]).toMatchObject({ items: [], hasMore: false, isFailed: false })
  },
)

test('another order brings the same apps anew, and stands in the address', async () => {
  const search = createSearch({})
  search.getState().search('boat')
  await settle(search)
  const popular = namesOf.app(search.getState())
  search.getState().setSortType(2)
  await settle(search)
  const newest = namesOf.app(search.getState())
  expect(newest).not.toEqual(popular)
  // Sorted copies show that the apps are the same ones, while the line before shows that their
  // order differs.
  expect(newest.toSorted()).toEqual(popular.toSorted())
  expect(location.pathname + location.search).toBe('/search?keyword=boat&sortType=new')
})
