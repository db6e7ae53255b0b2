/*
 * Runs the chat store, the rooms and the sending code against a simulated platform in the same
 * process, so that a test can compare what the client shows with what the server has stored. The
 * client modules are loaded once and shared; each test starts with emptied conversations, a new
 * followChats and one open conversation. Trouble is made by replacing a single answer, cutting the
 * connection or ordering a request to fail. Both message lists run from newest to oldest, so index
 * 0 is the last word.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import type { Id } from '#/foundation/api/records/common'
import english from '../../../../translations/en-US.json'

const BARTEK = '9002'
const LUPE = '9004'
const SOON = { timeout: 5000 }

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>
let stop: () => void
/** A conversation with Bartek that is on the screen. */
let chatId: Id
let close: () => void

/**
 * The imports run when this is called, not at the head of the file: modules that were not loaded
 * before are evaluated only after the page is open and the user signed in.
 */
async function loadClient() {
  const { chatbotApi } = await import('#/foundation/api/chatbotApi')
  const { useUnreadChats } = await import('#/domain/chats/useUnreadChats')
  const { useChatStore } = await import('./useChatStore')
  const { followChats } = await import('./followChats')
  const { openRoom } = await import('./chatRooms')
  const { loadChat, loadOlder, resumeHistory } = await import('./chatHistory')
  const { useToastStore } = await import('#/foundation/util/Toast')
  const { socketClient } = await import('#/foundation/realtime/socketClient')
  const talk = await import('./talk')
  return {
    useToastStore,
    chatbotApi,
    useUnreadChats,
    useChatStore,
    socketClient,
    followChats,
    openRoom,
    loadChat,
    loadOlder,
    resumeHistory,
    ...talk,
  }
}

beforeAll(async () => {
  page = await openClientPage()
  const userId = await page.signIn('pro@example.com')
  // Whatever the realtime server asks for, it finds the signed-in user. The record is looked up at
  // each call, not captured once.
  Object.assign(page.platform.realtime, { findUser: () => page.platform.world.users[userId] })
  client = await loadClient()
})
afterAll(() => page.close())

beforeEach(async () => {
  // Emptied before followChats, which asks for the conversations at once and would otherwise load
  // those of the previous test.
  page.platform.world.conversations = {}
  stop = client.followChats()
  chatId = await startChat(BARTEK)
  close = client.openRoom(chatId)
  // `older` is set when the first history has come, and the member count shows that the server has
  // the client in the room. Without both waits a test could race with the first load or miss a
  // push.
  await vi.waitFor(() => expect(chat()?.older).toBeDefined(), SOON)
  await vi.waitFor(() => expect(page.platform.realtime.countMembers('chatbot', chatId)).toBe(1), SOON)
})
// The view is closed before the store is reset beneath it. Some tests have called one or both
// already, so a second call must do no harm.
afterEach(() => {
  close()
  stop()
})

/**
 * A new conversation already holds one message from the character, so the totals below are one
 * higher than what the test itself brings about.
 */
async function startChat(chatbotId: Id) {
  const body = { type: 0 as const, chatbotId, name: '', avatar: '', content: '', background: '' }
  const { data } = await client.chatbotApi.createChatbotSession(body)
  await client.loadChat(data.id)
  return data.id
}

/**
 * The default id is read at each call, so these helpers follow the chatId that beforeEach sets
 * anew.
 */
const chat = (id = chatId) => client.useChatStore.getState().chats[id]
const shown = (id = chatId) => chat(id).messages.map(({ role, state }) => `${role} ${state}`)
const stored = () => page.platform.world.conversations[chatId].messages
const unread = () => client.useUnreadChats.getState().count
/**
 * Waits for both sides, since the server finishes a message before the client hears of it. One
 * exchange gives 3: the opening message, the user's and the reply.
 */
const answered = (count: number) =>
  vi.waitFor(() => {
    expect(stored().filter(({ state }) => state === 'SUCCESS')).toHaveLength(count)
    expect(chat().messages.filter(({ state }) => state === 'SUCCESS')).toHaveLength(count)
  }, SOON)

/** What becomes of the next message on its way. */
function replaceAnswer(replace: (answer: () => Promise<object>) => Promise<object>) {
  const realtime = page.platform.realtime as unknown as { answer: (...call: unknown[]) => Promise<object> }
  const answer = realtime.answer.bind(realtime)
  // Only the next call is replaced. The callback decides whether and when the real answer runs:
  // not calling it means that the message never reached the server.
  vi.spyOn(realtime, 'answer').mockImplementationOnce((...call) => replace(() => answer(...call)))
}

test('a message stands at once, is answered once, and waits for its turn', async () => {
  expect(client.sayToCharacter(chatId, '  Hello, Bartek!  ')).toBe(true)
  expect(client.sayToCharacter(chatId, 'And?')).toBe(false)
  // Remembered while the message still has its local id. The server's id replaces that one later,
  // but firstId has to stay the same.
  const [{ firstId }] = chat().messages
  expect(shown()).toEqual(['user SENDING', 'model SUCCESS'])
  await answered(3)
  expect(shown()).toEqual(['model SUCCESS', 'user SUCCESS', 'model SUCCESS'])
  expect(chat().messages[1]).toMatchObject({ firstId, content: 'Hello, Bartek!' })
  expect(client.sayToCharacter(chatId, '   ')).toBe(false)
})

test('a message whose answer was lost is found again instead of being sent twice', async () => {
  replaceAnswer(async answer => {
    // The server takes the message in, but its acknowledgement is lost: the connection is cut and
    // the promise never settles.
    await answer()
    page.platform.realtime.cut()
    return new Promise(() => {})
  })
  client.sayToCharacter(chatId, 'Hello?')
  await answered(3)
  // Equal ids in equal order show that the local copy gave way to the stored one instead of
  // standing beside it.
  expect(chat().messages.map(({ id }) => id)).toEqual(stored().map(({ id }) => id))
})

test('a message that was held up is taken once, though it is sent again', async () => {
  const held: (() => Promise<object>)[] = []
  replaceAnswer(answer => {
    // The first attempt is kept back here and reaches the server only when held[0] is called.
    held.push(answer)
    return new Promise(() => {})
  })
  client.sayToCharacter(chatId, 'Hello?')
  // The failure shows only after the 5000 ms that deliver waits for an answer, so SOON would be
  // too short.
  await vi.waitFor(() => expect(shown()[0]).toBe('user FAILURE'), { timeout: 8000 })
  // Started but not yet awaited, so that the late first attempt is let through while the second is
  // under way. Both carry the same clientId, and one exchange must be stored: 3 messages, not 5.
  const sentAgain = client.sendAgain(chat().messages[0])
  await held[0]()
  await sentAgain
  await answered(3)
  expect(stored()).toHaveLength(3)
})

test('a history that does not come says so, and comes with the next attempt', async () => {
  const [prologue] = stored()
  // Pushed to the end, which makes it the oldest message. The store does not know it, so its
  // presence proves that the history was really read.
  stored().push({ ...prologue, id: '91', content: 'Earlier' })
  close()
  client.useChatStore.getState().reset()
  await client.loadChat(chatId)
  page.platform.faults.order({ path: 'conversation/history', status: 500 })
  close = client.openRoom(chatId)
  await vi.waitFor(() => expect(chat().isInterrupted).toBe(true))
  // Called by hand instead of waiting for the retry of openRoom, which comes only after 8 seconds.
  expect(await client.resumeHistory(chatId)).toBe(true)
  expect(chat()).toMatchObject({ isInterrupted: false, messages: [{}, { content: 'Earlier' }] })
})

test('a conversation that did not come is not taken for one that is gone', async () => {
  close()
  client.useChatStore.getState().reset()
  // The order holds for one request: the next loadChat gets through and answers 'known'.
  page.platform.faults.order({ path: 'ai-hub-server/conversation', isSilent: true })
  expect(await client.loadChat(chatId)).toBe('failed')
  expect(await client.loadChat(chatId)).toBe('known')
  expect(await client.loadChat('1')).toBe('gone')
})

test('a message that never left can be sent again', async () => {
  // The real answer is not called, so the server has stored nothing of this message when it is
  // sent again.
  replaceAnswer(async () => ({ code: 500, msg: 'Failed', data: null }))
  client.sayToCharacter(chatId, 'Hello?')
  await vi.waitFor(() => expect(shown()[0]).toBe('user FAILURE'))
  await client.sendAgain(chat().messages[0])
  await answered(3)
  expect(stored()).toHaveLength(3)
})

test('a message that never left is still there after a reload', async () => {
  replaceAnswer(async () => ({ code: 500, msg: 'Failed', data: null }))
  client.sayToCharacter(chatId, 'Hello?')
  await vi.waitFor(() => expect(shown()[0]).toBe('user FAILURE'))
  // followChats has keepUnsent listen for this event. Together with the reset it stands for a
  // reload: the store forgets the message, and openRoom has to restore it.
  dispatchEvent(new Event('pagehide'))
  close()
  client.useChatStore.getState().reset()
  await client.loadChat(chatId)
  close = client.openRoom(chatId)
  // Waits for the history, because the restored message must also survive being merged with it.
  await vi.waitFor(() => expect(chat().older).toBeDefined(), SOON)
  expect(shown()).toEqual(['user FAILURE', 'model SUCCESS'])
  await client.sendAgain(chat().messages[0])
  await answered(3)
})

test('what must not be said is refused, and the user learns why', async () => {
  client.sayToCharacter(chatId, 'Something forbidden')
  await vi.waitFor(() => expect(shown()[0]).toBe('user FAILURE'), SOON)
  expect(client.useToastStore.getState().notices.at(-1)?.content).toBe(english.Common_Content_Inappropriate)
  expect(stored()).toHaveLength(1)
})

test('what is said while nobody looks counts as unread, and is there on the next visit', async () => {
  const other = await startChat(LUPE)
  client.sayToCharacter(chatId, 'Hello!')
  // Closing does not leave the room, so the reply is still pushed. Since the conversation is no
  // longer open, that push counts as unread and ends the listening.
  close()
  close = client.openRoom(other)
  await vi.waitFor(() => expect(chat().unReadCount).toBe(1), SOON)
  expect(unread()).toBe(1)
  // The room has been left: this one is never pushed.
  const late = { ...stored()[0], id: '77', content: 'Still there?', readState: 0 as const }
  stored().unshift(late)
  close()
  close = client.openRoom(chatId)
  // Needs no wait: openRoom takes the unread messages off the count before it returns.
  expect(unread()).toBe(0)
  await vi.waitFor(() => expect(chat().messages[0].content).toBe('Still there?'))
  expect(chat().messages).toHaveLength(4)
})

test('a conversation that is opened again before its earlier view has gone is being read', async () => {
  const closeAgain = client.openRoom(chatId)
  // The undo of the earlier view runs last. It must not clear openChatId, which by now belongs to
  // the second view.
  close()
  close = closeAgain
  client.sayToCharacter(chatId, 'Hello!')
  await answered(3)
  expect(unread()).toBe(0)
  expect(page.platform.realtime.countMembers('chatbot', chatId)).toBe(1)
})

test('a count that was asked for before an answer came does not take away its number', async () => {
  const { getUnreadCountTotal } = client.chatbotApi
  // The number is fetched first and handed over late: it says 0, while a reply has meanwhile
  // raised the count to 1. The stale answer must not win.
  vi.spyOn(client.chatbotApi, 'getUnreadCountTotal').mockImplementationOnce(async () => {
    const reply = await getUnreadCountTotal()
    client.sayToCharacter(chatId, 'Hello!')
    close()
    await vi.waitFor(() => expect(unread()).toBe(1), SOON)
    return reply
  })
  await client.useChatStore.getState().countUnread()
  expect(unread()).toBe(1)
})

test('a conversation that is opened without a connection does not read what comes later', async () => {
  close()
  page.platform.realtime.cut()
  await vi.waitFor(() => expect(client.socketClient.isConnected()).toBe(false), SOON)
  // Opened and closed in one step while offline. The loop in tellRead then finds the conversation
  // closed and gives up, instead of reporting it as read after the reconnection.
  client.openRoom(chatId)()
  stored().unshift({ ...stored()[0], id: '78', content: 'Still there?', readState: 0 })
  await vi.waitFor(() => expect(client.socketClient.isConnected()).toBe(true), SOON)
  await new Promise(resolve => setTimeout(resolve, 300))
  expect(stored()[0].readState).toBe(0)
})

test('what was said during a break of the connection is read in the open conversation', async () => {
  page.platform.realtime.cut()
  stored().unshift({ ...stored()[0], id: '79', content: 'Still there?', readState: 0 })
  // At the new connection openRoom reads the history first and only then tells the server, so the
  // message is already on the screen when it becomes read.
  await vi.waitFor(() => expect(stored()[0].readState).toBe(1), SOON)
  expect(chat().messages[0].content).toBe('Still there?')
  await vi.waitFor(() => expect(unread()).toBe(0), SOON)
})

test('a reply that was on its way during a reload still arrives', async () => {
  const held: (() => unknown)[] = []
  // Holds back what the platform would do after a delay, so the reply stays WAITING until the test
  // releases it.
  const later = vi.spyOn(page.platform, 'later').mockImplementation((_, action) => void held.push(action))
  client.sayToCharacter(chatId, 'Hello!')
  await vi.waitFor(() => expect(stored()[0].state).toBe('WAITING'), SOON)
  close()
  stop()
  stop = client.followChats()
  // Restored before the held actions run, so that any delay they ask for themselves works as
  // usual.
  later.mockRestore()
  for (const action of held) action()
  await vi.waitFor(() => expect(chat()?.unReadCount).toBe(1), SOON)
  expect(chat().messages[0].state).toBe('SUCCESS')
})

test('nothing of a conversation reaches the user who signs in next', async () => {
  client.sayToCharacter(chatId, 'Hello!')
  close()
  // Nobody else signs in here: the store has been emptied, and the answer and reply still on their
  // way must not fill it again.
  stop()
  await vi.waitFor(() => expect(stored()[0].state).toBe('SUCCESS'), SOON)
  await vi.waitFor(() => expect(page.platform.realtime.countMembers('chatbot', chatId)).toBe(0), SOON)
  expect(client.useChatStore.getState()).toMatchObject({ chats: {}, openChatId: undefined })
  expect(unread()).toBe(0)
})

test('older messages are added page by page, once each', async () => {
  const [prologue] = stored()
  // 49 copies and the opening message make 50, which come in pages of 20: 20, then 40, then 50.
  for (let at = 1; at < 50; at++) stored().push({ ...prologue, id: `9${at}`, content: String(at) })
  close()
  client.useChatStore.getState().reset()
  await client.loadChat(chatId)
  close = client.openRoom(chatId)
  await vi.waitFor(() => expect(chat().messages).toHaveLength(20))
  // Two calls at once share one request, so a single page is added: 40 messages, not 60.
  await Promise.all([client.loadOlder(chatId), client.loadOlder(chatId)])
  expect(chat().messages).toHaveLength(40)
  await client.loadOlder(chatId)
  // Nothing is left to load by now; this call must change nothing.
  await client.loadOlder(chatId)
  expect(chat().messages.map(({ id }) => id)).toEqual(stored().map(({ id }) => id))
})
