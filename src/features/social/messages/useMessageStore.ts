/*
 * Joins the message store to its provider and to the live connection. The effect first subscribes
 * to news, counts and reconnects, then asks for the unread counts and the first messages of each
 * tab. What it returns takes the subscriptions down again.
 */
import type { StoreApi } from 'zustand'
import { refreshUnreadMessages } from '#/domain/people/unreadMessages'
import { socketClient } from '#/foundation/realtime/socketClient'
import { watchConnection } from '#/foundation/realtime/watchConnection'
import { createFactoryStore } from '#/foundation/state/createFactoryStore'
import { currentUser } from '#/foundation/state/currentUser'
import { createMessageStore, type MessageState } from './createMessageStore'
import { MESSAGE_TABS } from './messageTabs'

/** Loads the messages, and hears of new ones for as long as their page is open. */
function followMessages({ getState }: StoreApi<MessageState>): () => void {
  // Listening starts before the first load, so that news arriving while the lists are on their way
  // is not missed.
  const stopNews = socketClient
    .join(currentUser.id, 'message_tab', 'message_toast_count')
    .listen(({ data }) => getState().announce(data))
  // Some may have been read in another window.
  const stopCounts = socketClient.listen('message_unread_count', () => void getState().fetchUnread())
  // `getState()` is called when the event comes, not now, so the handler works on the state of
  // that moment.
  const stopWatching = watchConnection(() => void getState().catchUp())
  void getState().fetchUnread()
  // The tabs load side by side; none waits for another.
  for (const { key } of MESSAGE_TABS) void getState().loadMore(key)
  // Drops the listeners first, then has the unread messages counted anew for the rest of the app,
  // since reading here may have changed them.
  return () => {
    stopNews()
    stopCounts()
    stopWatching()
    void refreshUnreadMessages()
  }
}

/**
 * The store and its effect are bound here once; components get both through the provider and the
 * hook.
 */
export const { StoreProvider: MessageProvider, useFactoryStore: useMessageStore } = createFactoryStore(
  createMessageStore,
  { name: 'useMessageStore', effect: followMessages },
)
