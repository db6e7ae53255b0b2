import { useEffect, useLayoutEffect } from 'react'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { usePopupStackStore } from '#/navigation/popupStack'
import { openRoom } from '../store/chatRooms'
import { noteLeftChat } from '../store/chatsLeftToday'
import { missReply } from '../store/talk'
import type { Chat } from '../store/useChatStore'

/** Replies take seconds. One that takes this long was lost. */
const REPLY_LIMIT_MS = 60_000

/** Keeps the conversation on the screen up to date. */
export function useOpenRoom({ id, messages }: Chat): void {
  const lateReply = messages.find(({ role, state }) => role === 'model' && state === 'WAITING')?.id

  // Closed, it moves out for a moment: what is said from then on nobody reads.
  const popupKey = useInPopup()
  const isLeaving = usePopupStackStore(({ stack }) =>
    stack.some(({ key, visible }) => key === popupKey && !visible),
  )

  // Under another page nobody reads it either: there it is frozen, and layout effects end until it comes back.
  useLayoutEffect(() => {
    if (isLeaving) return
    const closeRoom = openRoom(id)
    return () => {
      closeRoom()
      noteLeftChat(id)
    }
  }, [id, isLeaving])
  useEffect(() => {
    if (!lateReply) return
    const timer = setTimeout(() => void missReply(id, lateReply), REPLY_LIMIT_MS)
    return () => clearTimeout(timer)
  }, [id, lateReply])
}
