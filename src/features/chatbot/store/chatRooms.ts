import { useUnreadChats } from '#/domain/chats/useUnreadChats'
import type { ChatbotPush } from '#/foundation/api/records/chats'
import type { Id } from '#/foundation/api/records/common'
import { socketClient } from '#/foundation/realtime/socketClient'
import { watchConnection } from '#/foundation/realtime/watchConnection'
import { wait } from '#/foundation/util/wait'
import { isReplyAwaited } from '../model/ChatMessage'
import { loadNewest } from './chatHistory'
import { receiveMessage } from './talk'
import { restoreUnsent } from './unsentMessages'
import { useChatStore } from './useChatStore'

/** Until a history that did not come is asked for again. */
const RETRY_MS = 8000
const CONNECTION_CHECK_MS = 500

/** Rooms that the client listens in, with the way out. */
const rooms = new Map<Id, () => void>()
/** The present view of a conversation. The same one may be opened again before its earlier view has gone. */
let latestView: object | undefined

function enterRoom(chatId: Id): void {
  if (rooms.has(chatId)) return
  const room = socketClient.join(chatId, 'chatbot', 'chatbot_message')
  rooms.set(
    chatId,
    room.listen(({ data }) => data && handlePush(chatId, data)),
  )
}

/** Listens for the replies that were on their way when the page was loaded. */
export function awaitReplies(): void {
  for (const { id, messages } of Object.values(useChatStore.getState().chats))
    if (isReplyAwaited(messages)) enterRoom(id)
}

function leaveRoom(chatId: Id): void {
  rooms.get(chatId)?.()
  rooms.delete(chatId)
}

export function leaveAllRooms(): void {
  for (const chatId of [...rooms.keys()]) leaveRoom(chatId)
}

function handlePush(chatId: Id, { message, daily, conversationAvatar }: ChatbotPush): void {
  if ((message?.conversationId ?? conversationAvatar?.id) !== chatId) return
  const { changeChat, setQuota, openChatId } = useChatStore.getState()
  if (message) receiveMessage(message)
  setQuota(daily)
  if (conversationAvatar) changeChat(conversationAvatar.id, () => ({ avatar: conversationAvatar.avatar }))
  moveToTop(chatId)
  if (openChatId === chatId) {
    void tellRead(chatId)
    return
  }
  // Nobody looks any more: what is said from here on is found when the conversation is opened again.
  leaveRoom(chatId)
  changeChat(chatId, ({ unReadCount }) => ({ unReadCount: unReadCount + 1 }))
  useUnreadChats.setState(({ count }) => ({ count: count + 1 }))
}

/** The list has the conversation with the last word first. */
function moveToTop(chatId: Id): void {
  useChatStore.getState().changeChat(chatId, () => ({ activeAt: Date.now() }))
}

/** Without a connection it waits, but no longer than somebody reads: what comes later has not been seen. */
async function tellRead(chatId: Id, isNewConnection = !socketClient.isConnected()): Promise<void> {
  const view = latestView
  while (!socketClient.isConnected()) {
    await wait(CONNECTION_CHECK_MS)
    if (latestView !== view || useChatStore.getState().openChatId !== chatId) return
  }
  await socketClient.emit('read_chatbot_message', { conversationId: chatId })
  // Unread messages are counted at each new connection, perhaps before this.
  if (isNewConnection) void useChatStore.getState().countUnread()
}

/** Everything in it has been seen. */
function markRead(chatId: Id): void {
  const { chats, changeChat } = useChatStore.getState()
  const unread = chats[chatId]?.unReadCount ?? 0
  void tellRead(chatId)
  if (unread === 0) return
  changeChat(chatId, () => ({ unReadCount: 0 }))
  useUnreadChats.setState(({ count }) => ({ count: Math.max(0, count - unread) }))
}

/**
 * Puts a conversation that the client knows on the screen and keeps it up to date until the returned function is called.
 * Its room is left only after that, with the next message: a reply on its way still arrives.
 */
export function openRoom(chatId: Id): () => void {
  const view = {}
  latestView = view
  useChatStore.setState({ openChatId: chatId })
  enterRoom(chatId)
  moveToTop(chatId)
  markRead(chatId)
  restoreUnsent(chatId)
  let timer: ReturnType<typeof setTimeout>
  async function load() {
    clearTimeout(timer)
    if (!(await loadNewest(chatId)) && isOpen) timer = setTimeout(load, RETRY_MS)
  }
  let isOpen = true
  void load()
  const stopWatching = watchConnection(async isFirst => {
    await load()
    // What was said during the break has been seen now.
    if (isOpen && !isFirst) void tellRead(chatId, true)
  })
  return () => {
    isOpen = false
    clearTimeout(timer)
    stopWatching()
    moveToTop(chatId)
    if (latestView === view) useChatStore.setState({ openChatId: undefined })
  }
}
