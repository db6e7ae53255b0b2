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

const setCount = (count: number) => useUnreadMessages.setState({ count: Math.max(0, count) })

/** Counts messages that the user reads, before the server does; or gives them back with a negative number. */
export const countAsRead = (read: number): void => setCount(useUnreadMessages.getState().count - read)

/** Grows with each total that the server sends by itself. */
let pushes = 0

export async function refreshUnreadMessages(): Promise<void> {
  const isSameUser = watchUser()
  const askedAfter = pushes
  const reply = await messageApi.getUnreadTotal().catch(() => undefined)
  // A late reply doesn't know what has come since.
  if (reply?.data && isSameUser() && pushes === askedAfter) setCount(reply.data.All)
}

/** Keeps the number right for as long as the user stays. Returns the undo, after which nobody has messages. */
export function followUnreadMessages(userId: UserId): () => void {
  const leave = socketClient.join(userId, 'message_profile', 'message_unread_count').listen(({ data }) => {
    pushes += 1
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
