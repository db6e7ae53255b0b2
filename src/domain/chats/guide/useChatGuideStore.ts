import { create } from 'zustand'
import { persist } from 'zustand/middleware'
import type { Id } from '#/foundation/api/records/common'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { DateTime } from '#/foundation/util/DateTime'

/** More invitations a day would be a nuisance. */
export const GUIDES_A_DAY = 3

/** By id, such as "2026-01-31". */
type Days = Record<Id, string>

interface ChatGuideStore {
  lastVisitedDate?: string
  guidePopupInfo?: { date: string; count: number }
  bubblePopupInfo?: { date: string }
  guidedPersonaMap: Days
  visitedConversationMap: Days

  /** A conversation was left: nobody is called back to it today. */
  noteVisit: (conversationId: Id) => void
  /** The user was invited to talk to somebody. */
  noteGuide: (personaId: Id) => void
  noteBubble: () => void
  /** What was yesterday no longer counts. */
  resetIfNewDay: () => void
}

const today = () => DateTime.getDataString()

/** What the user has seen of the characters today, on this device. */
export const useChatGuideStore = create<ChatGuideStore>()(
  persist(
    set => ({
      guidedPersonaMap: {},
      visitedConversationMap: {},

      noteVisit: conversationId =>
        set(({ visitedConversationMap }) => ({
          lastVisitedDate: today(),
          visitedConversationMap: { ...visitedConversationMap, [conversationId]: today() },
        })),

      noteGuide: personaId =>
        set(({ guidePopupInfo, guidedPersonaMap }) => {
          const known = guidePopupInfo?.date === today() ? guidePopupInfo.count : 0
          return {
            guidePopupInfo: { date: today(), count: Math.min(GUIDES_A_DAY, known + 1) },
            guidedPersonaMap: { ...guidedPersonaMap, [personaId]: today() },
          }
        }),

      noteBubble: () => set({ bubblePopupInfo: { date: today() } }),

      resetIfNewDay: () =>
        set(state => ({
          lastVisitedDate: state.lastVisitedDate === today() ? today() : undefined,
          guidePopupInfo: ofToday(state.guidePopupInfo),
          bubblePopupInfo: ofToday(state.bubblePopupInfo),
          guidedPersonaMap: daysOfToday(state.guidedPersonaMap),
          visitedConversationMap: daysOfToday(state.visitedConversationMap),
        })),
    }),
    { name: STORAGE_KEYS.CHATBOT_GUIDE },
  ),
)

const ofToday = <Note extends { date: string }>(note: Note | undefined) =>
  note?.date === today() ? note : undefined

const daysOfToday = (days: Days): Days =>
  Object.fromEntries(Object.entries(days).filter(([, date]) => date === today()))
