// @vitest-environment happy-dom
import { afterEach, expect, test } from 'vitest'
import { createStore } from 'zustand'
import type { ApiResponse, ListPage } from '#/foundation/api/records/common'
import { currentUser } from './currentUser'
import { emptyList, type PageCursor, type PagedList, pagedList } from './pagedList'

/**
 * Checks how a paged list loads, fails, restarts and refreshes, with a small store holding the
 * list and requests that are settled by hand. `createList` connects the two and sums up the state
 * in one line of text, which the tests compare. Requests are kept in the order in which they were
 * made, so a test can answer a later one first.
 */
type Item = { id: string }
type Answer = ApiResponse<ListPage<Item>>

const page = (ids: string, hasMore = true): Answer => ({
  code: 0,
  msg: '',
  msg_cn: '',
  key: null,
  data: {
    list: [...ids].map(id => ({ id })),
    page: { lastValue: ids.at(-1) ?? '', hasMore, pageSize: 2 },
  },
})
/**
 * It still carries data with an empty list, so the code alone tells it from a page without items.
 */
const refusal = { ...page(''), code: 5 }

/** A list whose requests are answered by hand, in any order. */
function createList() {
  const store = createStore<{ list: PagedList<Item> }>(() => ({ list: emptyList() }))
  const requests: { cursor: PageCursor; answer: (answer: Answer) => void; fail: () => void }[] = []
  const actions = pagedList<Item>({
    read: () => store.getState().list,
    write: list => store.setState({ list }),
    request: cursor =>
      new Promise((answer, fail) => {
        requests.push({ cursor, answer, fail })
      }),
  })
  const show = () => {
    const { items, isLoading, isFailed, hasMore } = store.getState().list
    const flags = [isLoading && 'loading', isFailed && 'failed', !hasMore && 'end'].filter(Boolean)
    // The ids come first, then the flags in a fixed order, as in 'ab loading'. Without items the
    // text begins with a space, as in ' failed end'.
    return [items.map(({ id }) => id).join(''), ...flags].join(' ')
  }
  return { ...actions, requests, show }
}

afterEach(() => {
  // The user is one object shared by all tests, so a changed id would reach into the next one.
  currentUser.id = ''
})

test('pages follow one another, one request at a time, without repeats', async () => {
  const list = createList()
  const first = list.loadMore()
  // While a page is on its way, a second call gets the same promise and makes no request.
  expect(list.loadMore()).toBe(first)
  expect(list.show()).toBe(' loading')
  list.requests[0].answer(page('ab'))
  await first
  const second = list.loadMore()
  list.requests[1].answer(page('bc', false))
  await second
  await list.loadMore()
  // The b that comes with both pages is shown once. The call after the last page asks for nothing,
  // so there are two cursors below.
  expect(list.show()).toBe('abc end')
  expect(list.requests.map(({ cursor }) => cursor)).toEqual([
    { lastValue: '', pageNum: 1 },
    { lastValue: 'b', pageNum: 2 },
  ])
})

test.each([
  ['refused', (list: ReturnType<typeof createList>) => list.requests[1].answer(refusal)],
  ['lost', (list: ReturnType<typeof createList>) => list.requests[1].fail()],
])('a page that is %s can be asked for again', async (_how, fail) => {
  const list = createList()
  const first = list.loadMore()
  list.requests[0].answer(page('ab'))
  await first
  const failed = list.loadMore()
  fail(list)
  // The promise resolves for a lost page as well; a rejection would end the test here.
  await failed
  expect(list.show()).toBe('ab failed')
  const again = list.loadMore()
  list.requests[2].answer(page('cd'))
  await again
  expect(list.show()).toBe('abcd')
  // A failed page doesn't move the cursor on, so the repeated request asks for the same page and
  // none is skipped.
  expect(list.requests[2].cursor).toEqual(list.requests[1].cursor)
})

test('a reply to an earlier query comes too late', async () => {
  const list = createList()
  const early = list.restart()
  // A restart doesn't wait for the request in progress, so both are open here and can be answered
  // in reverse order.
  const late = list.restart()
  list.requests[1].answer(page('xy'))
  await late
  list.requests[0].answer(page('ab'))
  await early
  expect(list.show()).toBe('xy')
})

test('a refresh keeps the old items until the new ones are there', async () => {
  const list = createList()
  const first = list.restart()
  list.requests[0].answer(page('ab'))
  await first
  const refresh = list.refresh()
  expect(list.show()).toBe('ab loading')
  list.requests[1].answer(page('zab'))
  await refresh
  // The order shows that the new page replaces the old items: added to them without repeats, it
  // would give 'abz'.
  expect(list.show()).toBe('zab')
})

test('an empty list that could not be loaded anew can be tried again', async () => {
  const list = createList()
  const first = list.loadMore()
  list.requests[0].answer(page('', false))
  await first
  const refresh = list.refresh()
  list.requests[1].fail()
  await refresh
  // The list keeps its end from the first load beside the failure. Having failed, it can still be
  // asked for more.
  expect(list.show()).toBe(' failed end')
  const again = list.loadMore()
  list.requests[2].answer(page('ab', false))
  await again
  expect(list.show()).toBe('ab end')
  await list.loadMore()
  // After the success the end counts again, so the last call adds no fourth request.
  expect(list.requests).toHaveLength(3)
})

test('what another user asked for is not shown, and the list is free again', async () => {
  const list = createList()
  const load = list.loadMore()
  currentUser.id = 'u2'
  list.requests[0].answer(page('ab'))
  await load
  // The empty text means no items and also no 'loading', 'failed' or 'end', so the dropped reply
  // doesn't leave the list waiting.
  expect(list.show()).toBe('')
})
