/*
 * Runs the message store against a simulated platform and compares the unread count on the client
 * with the one on the server. The page and the signed-in user are shared by all tests, while each
 * test makes its own store. Before each test the messages are made unread and the shared count is
 * fetched again, so totals are always read within the test.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import { countMessages } from '../../../../platform/users/messages'

let page: ClientPage
let userId: string
let client: Awaited<ReturnType<typeof loadClient>>

/**
 * Imported on demand, after the page is open and the user signed in, so that the modules first run
 * with both in place.
 */
async function loadClient() {
  const { createMessageStore } = await import('./createMessageStore')
  const { refreshUnreadMessages, useUnreadMessages } = await import('#/domain/people/unreadMessages')
  const { hasRedDot } = await import('#/navigation/redDotRegistry')
  return { createMessageStore, refreshUnreadMessages, useUnreadMessages, hasRedDot }
}

beforeAll(async () => {
  page = await openClientPage()
  userId = await page.signIn('plus@example.com')
  client = await loadClient()
})
afterAll(() => page.close())
// The count lives in a module and outlasts the single store. It is fetched last, once faults are
// cleared and the messages are unread again.
beforeEach(async () => {
  page.platform.faults.clear()
  for (const message of page.platform.world.messages) message.isRead = false
  await client.refreshUnreadMessages()
})

/**
 * What the client shows, against what the server holds for the same user.
 */
const shown = () => client.useUnreadMessages.getState().count
const counted = () => countMessages(page.platform, userId).All

/**
 * Loads only these two tabs; the others stay empty until a test opens them.
 */
async function open() {
  const store = client.createMessageStore()
  await Promise.all([store.getState().loadMore('All'), store.getState().loadMore('likes')])
  return store
}

test('a message that was seen in two tabs counts once', async () => {
  const store = await open()
  const { lists, markRead } = store.getState()
  const total = counted()
  const likes = lists.likes.items
  expect(likes.length).toBeGreaterThan(1)
  expect(client.hasRedDot('profile')).toBe(true)
  // Both calls overlap on the first two messages. The store notes ids before it waits for the
  // server, so with 5 messages the calls count 2 and 3, not 2 and 5.
  await Promise.all([markRead(lists.All.items.slice(0, 2)), markRead(lists.All.items)])
  expect([shown(), counted()]).toEqual([total - lists.All.items.length, total - lists.All.items.length])
  await markRead(likes)
  store.getState().markOpened(likes[0])
  expect(shown()).toBe(counted())
})

test('what the server did not take as read is still counted, and told again', async () => {
  const store = await open()
  const total = counted()
  const [first] = store.getState().lists.All.items
  // Makes the coming read request fail.
  page.platform.faults.order({ path: 'message/read', isSilent: true })
  const isTold = store.getState().markRead([first])
  // Checked before the wait: the count falls at once, and rises again only when the request has
  // failed.
  expect(shown()).toBe(total - 1)
  await isTold
  expect(shown()).toBe(total)
  // The failure took the id out of those already told, so the same message is sent a second time.
  await store.getState().markRead([first])
  expect([shown(), counted()]).toEqual([total - 1, total - 1])
})

test('a tab that something has come to loads it when it opens', async () => {
  const store = await open()
  const { select, announce } = store.getState()
  const [old] = page.platform.world.messages.filter(({ to, type }) => to === userId && type === 1)
  page.platform.world.messages.unshift({ ...old, id: '999999' })
  // Kinds with a count of 0 are skipped, so the comments tab is untouched. All stays seen because
  // it is the open tab, while likes loses that mark.
  announce({ All: 1, Like: 1, Comment: 0, Follow: 0 })
  expect(store.getState()).toMatchObject({
    newCounts: { All: 1, likes: 1, comments: 0 },
    isSeen: { All: true, likes: false },
  })
  select('likes')
  // select starts the refresh without returning its promise, hence the polling.
  await vi.waitFor(() => expect(store.getState().lists.likes.items.map(({ id }) => id)).toContain('999999'))
  // Only the likes were loaded anew, so All still has 1 to announce.
  expect(store.getState()).toMatchObject({ newCounts: { All: 1, likes: 0 }, isSeen: { likes: true } })
})

test('an empty list loads what comes by itself', async () => {
  const { world } = page.platform
  const before = world.messages
  world.messages = []
  const store = await open()
  expect(store.getState().lists.All).toMatchObject({ items: [], hasMore: false })
  world.messages = before
  // All is open, empty and without further pages, so the announcement itself refreshes it. That
  // refresh also puts the new count back to 0.
  store.getState().announce({ All: 1, Like: 1, Comment: 0, Follow: 0 })
  await vi.waitFor(() => expect(store.getState().lists.All.items.length).toBeGreaterThan(0))
  expect(store.getState().newCounts.All).toBe(0)
})

test('what has come without a connection is announced afterwards', async () => {
  const store = await open()
  // Sets the base for the comparison. Without it catchUp would start from zeros and take every
  // unread message as new.
  await store.getState().fetchUnread()
  const [old] = page.platform.world.messages.filter(({ to, type }) => to === userId && type === 3)
  page.platform.world.messages.unshift({ ...old, id: '999998', isRead: false })
  await store.getState().catchUp()
  // One more follow than before gives followers 1 and All 0 + 1 = 1. Likes did not grow; it is
  // unseen only because a new store starts with All alone as seen.
  expect(store.getState()).toMatchObject({
    newCounts: { All: 1, likes: 0, followers: 1 },
    isSeen: { likes: false, followers: false },
  })
})
