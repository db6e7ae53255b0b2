import { create } from 'zustand'
import { messageApi } from '#/foundation/api/messageApi'
import type { UserId } from '#/foundation/api/records/common'
import { socketClient } from '#/foundation/realtime/socketClient'
import { watchConnection } from '#/foundation/realtime/watchConnection'
import { watchUser } from '#/foundation/state/currentUser'
import { addMessageRedDot, clearMessageRedDot } from '#/navigation/redDotRegistry'

/** How many messages the signed-in user has not read. */
export const useUnreadMessages = create<{ count: number }>()(() => ({ count: 0 }))

useUnreadMessages.subscribe(({ count }) => (count > 0 ? addMessageRedDot() : clearMessageRedDot()))

/** Grows with each change: an answer that was asked for before it doesn't know of it. */
let changes = 0

function setCount(count: number): void {
  changes += 1
  useUnreadMessages.setState({ count: Math.max(0, count) })
}

/** Counts messages that the user reads, before the server does; or gives them back with a negative number. */
export const countAsRead = (read: number): void => setCount(useUnreadMessages.getState().count - read)

export async function refreshUnreadMessages(): Promise<void> {
  const isSameUser = watchUser()
  const askedAfter = changes
  const reply = await messageApi.getUnreadTotal().catch(() => undefined)
  if (reply?.data && isSameUser() && changes === askedAfter) setCount(reply.data.All)
}

/** Keeps the number right for as long as the user stays. Returns the undo, after which nobody has messages. */
export function followUnreadMessages(userId: UserId): () => void {
  const leave = socketClient.join(userId, 'message_profile', 'message_unread_count').listen(({ data }) => {
    setCount(data.All)
  })
  const stopWatching = watchConnection(() => void refreshUnreadMessages())
  void refreshUnreadMessages()
  return () => {
    leave()
    stopWatching()
    setCount(0)
  }
}
