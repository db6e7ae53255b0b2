import type { Id } from '#/foundation/api/records/common'
import { loadSession, saveSession } from '#/foundation/storage/plainStorage'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'
import { type ChatMessage, isUnsent } from '../model/ChatMessage'
import { useChatStore } from './useChatStore'

type Unsent = Record<Id, ChatMessage[]>

const read = () => loadSession<Unsent>(SESSION_KEYS.UNSENT_CHAT_MESSAGES, '{}') ?? {}

/** Keeps what never reached the server through a reload, each with the message before it, which tells its place. */
export function keepUnsent(): void {
  const kept = read()
  for (const { id, messages, older } of Object.values(useChatStore.getState().chats)) {
    const oldest = messages.findLastIndex(message => isUnsent(message) && message.visible !== false)
    if (oldest >= 0) kept[id] = messages.slice(0, oldest + 2)
    // Without a history it was not opened since: what was kept earlier still waits.
    else if (older) delete kept[id]
  }
  saveSession(SESSION_KEYS.UNSENT_CHAT_MESSAGES, kept)
}

/** Puts them back, to be sent again by a tap. Reading the history next finds those that had arrived all the same. */
export function restoreUnsent(chatId: Id): void {
  const { [chatId]: messages, ...others } = read()
  const { chats, changeChat } = useChatStore.getState()
  if (!messages || !chats[chatId] || chats[chatId].older) return
  changeChat(chatId, () => ({
    messages: messages.map(message => (isUnsent(message) ? { ...message, state: 'FAILURE' } : message)),
  }))
  saveSession(SESSION_KEYS.UNSENT_CHAT_MESSAGES, others)
}
