import { create } from 'zustand'
import { useUnreadChats } from '#/domain/chats/useUnreadChats'
import { chatbotApi } from '#/foundation/api/chatbotApi'
import type { ChatbotCharacter, ChatbotConversation, ChatbotCreditInfo } from '#/foundation/api/records/chats'
import type { Id, Ms } from '#/foundation/api/records/common'
import { contentEvents } from '#/foundation/events/contentEvents'
import { watchUser } from '#/foundation/state/currentUser'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'
import { DateTime } from '#/foundation/util/DateTime'
import type { ChatMessage } from '../model/ChatMessage'
import { mergeNewest } from '../model/mergeNewest'

const FIRST_ROWS = 12
const ROWS = 20
const LIMIT_NEWS_DELAY_MS = 50
const OFFICIAL = 0

/** A conversation as far as this client knows it. */
export interface Chat extends Omit<ChatbotConversation, 'history' | 'recentDate'> {
  /** When it was last open, or something was said. */
  activeAt: Ms
  /** The newest first. */
  messages: ChatMessage[]
  /** Where the older messages go on; nothing is known of them before the history was loaded once. */
  older?: { lastValue: string; hasMore: boolean }
  /** The last request for its history got no answer. */
  isInterrupted?: boolean
  /** The character has said all that it may say here. */
  isFull: boolean
}

interface ChatStore {
  /** Every conversation that was met so far: in the list, or by being opened. */
  chats: Record<Id, Chat>
  list: PagedList<ChatbotConversation>
  /** Whom one can talk to. */
  characters: PagedList<ChatbotCharacter>
  quota: ChatbotCreditInfo
  /** The conversation that is on the screen. */
  openChatId?: Id

  loadMoreChats: () => Promise<void>
  refreshChats: () => Promise<void>
  loadMoreCharacters: () => Promise<void>
  refreshCharacters: () => Promise<void>
  /** Asks how much is unread, and what is left of today's free messages. */
  countUnread: () => Promise<void>
  takeIn: (conversation: ChatbotConversation) => void
  changeChat: (id: Id, change: (chat: Chat) => Partial<Chat>) => void
  setQuota: (quota: ChatbotCreditInfo | undefined) => void
  /** The next user begins without any of this. */
  reset: () => void
}

const NOTHING_KNOWN = {
  chats: {},
  list: emptyList<ChatbotConversation>(),
  characters: emptyList<ChatbotCharacter>(),
  quota: { creditCost: 0, freeUsed: 0, freeLimit: 3 },
  openChatId: undefined,
}

export const useChatStore = create<ChatStore>()((set, get) => {
  const list = pagedList<ChatbotConversation>({
    read: () => get().list,
    write: list => set({ list }),
    request: async ({ lastValue }) => {
      const isSameUser = watchUser()
      const reply = await chatbotApi.getChatbotNewList({ lastValue, pageSize: lastValue ? ROWS : FIRST_ROWS })
      if (reply.code === 0 && isSameUser()) reply.data.list.forEach(get().takeIn)
      return reply
    },
  })
  const characters = pagedList<ChatbotCharacter>({
    read: () => get().characters,
    write: characters => set({ characters }),
    request: ({ lastValue }) => chatbotApi.getChatbotMoreList({ lastValue, pageSize: ROWS, type: OFFICIAL }),
  })

  return {
    ...NOTHING_KNOWN,

    loadMoreChats: list.loadMore,
    refreshChats: list.refresh,
    loadMoreCharacters: characters.loadMore,
    refreshCharacters: characters.refresh,

    countUnread: async () => {
      const isSameUser = watchUser()
      const { count } = useUnreadChats.getState()
      const reply = await chatbotApi.getUnreadCountTotal().catch(() => undefined)
      if (reply?.code !== 0 || !reply.data || !isSameUser()) return
      // Something was said or read meanwhile, of which this answer may not know.
      if (useUnreadChats.getState().count !== count) return get().countUnread()
      useUnreadChats.setState({ count: reply.data.unReadCount })
      get().setQuota(reply.data.daily)
    },

    takeIn: ({ history = [], recentDate, ...record }) =>
      set(({ chats, openChatId }) => {
        const known = chats[record.id]
        const isOpen = known !== undefined && record.id === openChatId
        const isComplete = history.every(({ id }) => known?.messages.some(message => message.id === id))
        const chat: Chat = {
          ...record,
          activeAt: new DateTime(recentDate).valueOf(),
          unReadCount: isOpen ? 0 : record.unReadCount,
          // The open page reads its history itself.
          messages: isOpen ? known.messages : mergeNewest(history, known?.messages ?? []),
          older: isOpen || isComplete ? known?.older : undefined,
          isFull: known?.isFull ?? false,
        }
        return { chats: { ...chats, [record.id]: chat } }
      }),

    changeChat: (id, change) =>
      set(({ chats }) => {
        const chat = chats[id]
        return chat ? { chats: { ...chats, [id]: { ...chat, ...change(chat) } } } : {}
      }),

    setQuota: quota => {
      if (!quota) return
      const { freeUsed } = get().quota
      if (quota.freeUsed === quota.freeLimit && quota.freeUsed !== freeUsed)
        setTimeout(() => contentEvents.emit('chatbotFreeLimitReached'), LIMIT_NEWS_DELAY_MS)
      set({ quota })
    },

    reset: () => {
      list.reset()
      characters.reset()
      set(NOTHING_KNOWN)
      useUnreadChats.setState({ count: 0 })
    },
  }
})
