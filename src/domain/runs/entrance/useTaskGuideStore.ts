import { create } from 'zustand'

interface TaskGuide {
  /** Of the app that was tried: a bubble shows with it where the result will be. Nothing once that was seen. */
  pictureUrl?: string
}

/** Leads from the onboarding's first run to its result. */
export const useTaskGuideStore = create<TaskGuide>(() => ({}))
