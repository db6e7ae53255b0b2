import { chatbotApi } from '#/foundation/api/chatbotApi'
import type { Id } from '#/foundation/api/records/common'
import { messageForCode } from '#/foundation/net/errorText'
import { watchUser } from '#/foundation/state/currentUser'
import type { ChatMessage } from '../model/ChatMessage'
import { mergeNewest } from '../model/mergeNewest'
import { useChatStore } from './useChatStore'

const MAX_TRIES = 3

const findChat = (chatId: Id) => useChatStore.getState().chats[chatId]

export type ChatLookup = 'known' | 'gone' | 'failed'

/** Asks for a conversation that the client has not met yet. */
export async function loadChat(chatId: Id): Promise<ChatLookup> {
  if (findChat(chatId)) return 'known'
  const isSameUser = watchUser()
  const reply = await chatbotApi.getChatbotDetail(chatId).catch(() => undefined)
  if (!reply || messageForCode(reply.code)) return 'failed'
  if (reply.code !== 0 || !reply.data || !isSameUser()) return 'gone'
  useChatStore.getState().takeIn(reply.data)
  return 'known'
}

function interrupt(chatId: Id): false {
  useChatStore.getState().changeChat(chatId, () => ({ isInterrupted: true }))
  return false
}

/** Reads the newest messages anew: what was said while nobody listened is never pushed again. */
export async function loadNewest(chatId: Id): Promise<boolean> {
  const isSameUser = watchUser()
  for (let tries = 1; tries <= MAX_TRIES; tries++) {
    const known = findChat(chatId)?.messages
    const reply = await chatbotApi.getChatbotHistory(chatId).catch(() => undefined)
    if (!isSameUser()) return false
    if (reply?.code !== 0) return interrupt(chatId)
    // Something was said or sent meanwhile, of which this answer may not know.
    if (findChat(chatId)?.messages !== known && tries < MAX_TRIES) continue
    const { list, page } = reply.data
    useChatStore.getState().changeChat(chatId, ({ messages, older }) => {
      const isOnPage = ({ id }: ChatMessage) => list.some(message => message.id === id)
      // What is known goes further back than this page, without a gap.
      const isContinued = older && messages.some(isOnPage) && !isOnPage(messages[messages.length - 1])
      return {
        messages: mergeNewest(list, messages),
        older: isContinued ? older : page,
        isInterrupted: false,
      }
    })
    return true
  }
  return false
}

const loading = new Map<Id, Promise<boolean>>()

async function fetchOlder(chatId: Id): Promise<boolean> {
  const isSameUser = watchUser()
  const older = findChat(chatId)?.older
  if (!older?.hasMore) return true
  const reply = await chatbotApi
    .getChatbotHistory(chatId, { lastValue: older.lastValue })
    .catch(() => undefined)
  if (!isSameUser()) return false
  if (reply?.code !== 0) return interrupt(chatId)
  const { list, page } = reply.data
  useChatStore.getState().changeChat(chatId, chat => {
    // The history was read anew meanwhile, and goes on elsewhere.
    if (chat.older !== older) return {}
    const known = new Set(chat.messages.map(({ id }) => id))
    const added = list.filter(({ id }) => !known.has(id))
    return { messages: [...chat.messages, ...added], older: page, isInterrupted: false }
  })
  return true
}

/** Goes on where the history broke off. */
export const resumeHistory = (chatId: Id): Promise<boolean> =>
  findChat(chatId)?.older ? loadOlder(chatId) : loadNewest(chatId)

/** Adds the next page of older messages. Answers false when it did not come. */
export function loadOlder(chatId: Id): Promise<boolean> {
  const running = loading.get(chatId) ?? fetchOlder(chatId).finally(() => loading.delete(chatId))
  loading.set(chatId, running)
  return running
}
