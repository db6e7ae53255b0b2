import { createStore, type StoreApi } from 'zustand'
import { countAsRead } from '#/domain/people/unreadMessages'
import { type MessageCounts, messageApi } from '#/foundation/api/messageApi'
import type { DateText, Id } from '#/foundation/api/records/common'
import type { Message } from '#/foundation/api/records/posts'
import { watchUser } from '#/foundation/state/currentUser'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'
import { forEachTab, MESSAGE_TABS, type MessageTab } from './messageTabs'

export interface MessageState {
  openTab: MessageTab
  lists: Record<MessageTab, PagedList<Message>>
  /** How many have come since the tab's list was loaded. */
  newCounts: Record<MessageTab, number>
  /** How often some have come: the number may be the same as the last time. */
  arrivals: Record<MessageTab, number>
  unread: MessageCounts
  /** Nothing has come to the tab since the user looked at it. */
  isSeen: Record<MessageTab, boolean>
  /** Messages that were opened. Their rows are quiet in every tab. */
  openedIds: ReadonlySet<Id>

  select: (tab: MessageTab) => void
  loadMore: (tab: MessageTab) => Promise<void>
  refresh: (tab: MessageTab) => Promise<void>
  /** The server tells how many have come. */
  announce: (counts: MessageCounts & { All: number }) => void
  fetchUnread: () => Promise<void>
  /** Announces what has come while there was no connection. */
  catchUp: () => Promise<void>
  /** The user has seen these. Each counts once, in whatever tab it was. */
  markRead: (messages: Message[]) => Promise<void>
  markOpened: (message: Message) => void
}

const NOTHING_UNREAD: MessageCounts = { Like: 0, Comment: 0, Follow: 0 }

const isEmpty = ({ items, hasMore }: PagedList<Message>) => items.length === 0 && !hasMore

/** The messages of one visit to their page. */
export function createMessageStore(): StoreApi<MessageState> {
  /** The server knows, or is being told, that these were read. */
  const readIds = new Set<Id>()
  let countsAsked = 0

  return createStore<MessageState>()((set, get) => {
    const pages = forEachTab(({ key, type }) => {
      let refreshTime: DateText | undefined
      return pagedList<Message>({
        read: () => get().lists[key],
        write: list => set(({ lists }) => ({ lists: { ...lists, [key]: list } })),
        request: async ({ lastValue, pageNum }) => {
          const isFirst = pageNum === 1
          const reply = await messageApi.getMessageList({
            type,
            lastValue: lastValue || undefined,
            refreshTime: isFirst ? undefined : refreshTime,
          })
          if (isFirst) refreshTime = reply.data?.refreshTime
          return reply
        },
      })
    })

    const setNewCount = (tab: MessageTab, count: number) =>
      set(({ newCounts }) => ({ newCounts: { ...newCounts, [tab]: count } }))
    const setSeen = (tab: MessageTab, isSeen: boolean) =>
      set(state => ({ isSeen: { ...state.isSeen, [tab]: isSeen } }))

    function refresh(tab: MessageTab): Promise<void> {
      setNewCount(tab, 0)
      return pages[tab].refresh()
    }

    return {
      openTab: 'All',
      lists: forEachTab(() => emptyList<Message>()),
      newCounts: forEachTab(() => 0),
      arrivals: forEachTab(() => 0),
      unread: NOTHING_UNREAD,
      isSeen: forEachTab(({ key }) => key === 'All'),
      openedIds: new Set(),

      select: tab => {
        set({ openTab: tab })
        setSeen(tab, true)
        // What its dot spoke of must be there.
        if (get().newCounts[tab] > 0) void refresh(tab)
        else if (get().lists[tab].isFailed) void get().loadMore(tab)
      },

      loadMore: tab => pages[tab].loadMore(),
      refresh,

      announce: counts => {
        for (const { key, counted } of MESSAGE_TABS) {
          if (!counts[counted]) continue
          setNewCount(key, counts[counted])
          set(({ arrivals }) => ({ arrivals: { ...arrivals, [key]: arrivals[key] + 1 } }))
          if (key !== get().openTab) setSeen(key, false)
          // "Nothing here yet" would be wrong from now on.
          else if (isEmpty(get().lists[key])) void refresh(key)
        }
      },

      fetchUnread: async () => {
        countsAsked += 1
        const asked = countsAsked
        const reply = await messageApi.getUnreadCounts().catch(() => undefined)
        if (reply?.data && asked === countsAsked) set({ unread: { ...NOTHING_UNREAD, ...reply.data } })
      },

      catchUp: async () => {
        const before = get().unread
        await get().fetchUnread()
        const { unread, newCounts, announce } = get()
        const count = (kind: keyof MessageCounts) => Math.max(0, unread[kind] - before[kind])
        const come = { Like: count('Like'), Comment: count('Comment'), Follow: count('Follow') }
        const all = come.Like + come.Comment + come.Follow
        if (all > 0) announce({ ...come, All: newCounts.All + all })
      },

      markRead: async messages => {
        const ids = messages
          .filter(({ id, readState }) => readState === 0 && !readIds.has(id))
          .map(({ id }) => id)
        if (ids.length === 0) return
        const isSameUser = watchUser()
        for (const id of ids) readIds.add(id)
        countAsRead(ids.length)
        const reply = await messageApi.readMessages(ids).catch(() => undefined)
        if (reply?.code === 0 || !isSameUser()) return
        // They are still unread. The next look at them tells the server again.
        for (const id of ids) readIds.delete(id)
        countAsRead(-ids.length)
      },

      markOpened: message => {
        set(({ openedIds }) => ({ openedIds: new Set(openedIds).add(message.id) }))
        void get().markRead([message])
      },
    }
  })
}
