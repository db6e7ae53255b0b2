import type { Id } from '#/foundation/api/records/common'
import { loadSession, saveSession } from '#/foundation/storage/plainStorage'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'

type Drafts = Record<Id, string>

const read = () => loadSession<Drafts>(SESSION_KEYS.CHAT_DRAFTS, '{}') ?? {}

/** What was typed in a conversation and not sent. Kept while the tab lives, also through a reload. */
export const readChatDraft = (chatId: Id): string => read()[chatId] ?? ''

export function keepChatDraft(chatId: Id, text: string): void {
  const { [chatId]: _, ...others } = read()
  saveSession(SESSION_KEYS.CHAT_DRAFTS, text ? { ...others, [chatId]: text } : others)
}
