import { useChatGuideStore } from '#/domain/chats/guide/useChatGuideStore'
import { watchConnection } from '#/foundation/realtime/watchConnection'
import { leaveAllRooms } from './chatRooms'
import { keepUnsent } from './unsentMessages'
import { useChatStore } from './useChatStore'

/** Keeps the user's conversations for as long as they stay. Returns the undo, after which nothing of them is left. */
export function followChats(): () => void {
  const { refreshChats, countUnread, reset } = useChatStore.getState()
  const load = () => {
    void refreshChats()
    void countUnread()
  }
  load()
  useChatGuideStore.getState().resetIfNewDay()
  const stopWatching = watchConnection(load)
  addEventListener('pagehide', keepUnsent)
  return () => {
    stopWatching()
    removeEventListener('pagehide', keepUnsent)
    leaveAllRooms()
    reset()
  }
}
