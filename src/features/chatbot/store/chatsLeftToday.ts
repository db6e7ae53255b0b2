import { createStore } from 'zustand'
import { persist } from 'zustand/middleware'
import type { Id } from '#/foundation/api/records/common'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { DateTime } from '#/foundation/util/DateTime'

interface ChatsLeftToday {
  lastVisitedDate?: string
  /** By conversation, such as "2026-01-31". */
  visitedConversationMap: Record<Id, string>
}

const today = () => DateTime.getDataString()

/** Which conversations the user has left today, on this device. So far nobody asks for it. */
const store = createStore<ChatsLeftToday>()(
  persist(() => ({ visitedConversationMap: {} }), { name: STORAGE_KEYS.CHATBOT_GUIDE }),
)

export function noteLeftChat(id: Id): void {
  store.setState(({ visitedConversationMap }) => ({
    lastVisitedDate: today(),
    visitedConversationMap: { ...visitedConversationMap, [id]: today() },
  }))
}

/** What was yesterday no longer counts. */
export function forgetChatsOfYesterday(): void {
  store.setState(({ lastVisitedDate, visitedConversationMap }) => ({
    lastVisitedDate: lastVisitedDate === today() ? lastVisitedDate : undefined,
    visitedConversationMap: Object.fromEntries(
      Object.entries(visitedConversationMap).filter(([, date]) => date === today()),
    ),
  }))
}
