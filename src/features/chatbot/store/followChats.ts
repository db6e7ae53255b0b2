import { watchConnection } from '#/foundation/realtime/watchConnection'
import { awaitReplies, leaveAllRooms } from './chatRooms'
import { forgetChatsOfYesterday } from './chatsLeftToday'
import { keepUnsent } from './unsentMessages'
import { useChatStore } from './useChatStore'

/** Keeps the user's conversations for as long as they stay. Returns the undo, after which nothing of them is left. */
export function followChats(): () => void {
  const { refreshChats, countUnread, reset } = useChatStore.getState()
  let isFollowing = true
  const load = () => {
    void refreshChats().then(() => isFollowing && awaitReplies())
    void countUnread()
  }
  load()
  forgetChatsOfYesterday()
  const stopWatching = watchConnection(load)
  addEventListener('pagehide', keepUnsent)
  return () => {
    isFollowing = false
    stopWatching()
    removeEventListener('pagehide', keepUnsent)
    leaveAllRooms()
    reset()
  }
}
