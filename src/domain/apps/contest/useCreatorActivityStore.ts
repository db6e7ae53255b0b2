import { create } from 'zustand'

declare global {
  interface Window {
    /** Through these the Android app moves the contest's dates. */
    setActivityEndDate?: (date: string) => Promise<void>
    setPublicEndDate?: (date: string) => Promise<void>
  }
}

interface CreatorActivityState {
  /** Apps can be sent in until this day begins here. */
  submissionEndDate: string
  setSubmissionEndDate: (date: string) => void
  /** The end of everything. A date without a time means midnight UTC. */
  activityEndDate: string
  isActivityEnded: boolean
  /** The day on which the results are announced. */
  publicEndDate: string
  isPublicEnded: boolean
  setActivityEndDate: (date: string) => void
  setPublicEndDate: (date: string) => void
}

const SUBMISSION_END = '2025-08-21'
const ACTIVITY_END = '2025-08-25'
const PUBLIC_END = '2025-08-22'

const hasCome = (date: string) => Date.parse(date) <= Date.now()

/** When the creator contest ends. Looked at once, not as time passes. */
export const useCreatorActivityStore = create<CreatorActivityState>()(set => ({
  submissionEndDate: SUBMISSION_END,
  setSubmissionEndDate: submissionEndDate => set({ submissionEndDate }),
  activityEndDate: ACTIVITY_END,
  isActivityEnded: hasCome(ACTIVITY_END),
  publicEndDate: PUBLIC_END,
  isPublicEnded: hasCome(PUBLIC_END),
  setActivityEndDate: date => set({ activityEndDate: date, isActivityEnded: hasCome(date) }),
  setPublicEndDate: date => set({ publicEndDate: date, isPublicEnded: hasCome(date) }),
}))
