import { create } from 'zustand'
import type { Publication } from '#/foundation/api/records/apps'

export type EntryOrigin = 'meta' | 'google' | 'share' | 'direct'

type EntryStore = {
  entryUrl?: string
  entryOrigin?: EntryOrigin
  /** Short ids of the apps that the entry link asked to show first. */
  topAppIds: string[]
  onBoardingTopAppIds: string[]
  shareTopAppId: string
  topFaceSwapIds: string[]
  topApps: Publication[]
  recommendApps: Publication[]
  recommendAppInfo: { id: string; source?: string }[]
  init: { topAppInited: boolean }
  /** The page that the visitor is on, as events name it. */
  location1: string
  isShowNoEnoughTip: boolean
}

/** How the visitor came in. Filled once per page load. An id list is emptied once it was used. */
export const useEntryStore = create<EntryStore>()(() => ({
  topAppIds: [],
  onBoardingTopAppIds: [],
  shareTopAppId: '',
  topFaceSwapIds: [],
  topApps: [],
  recommendApps: [],
  recommendAppInfo: [],
  init: { topAppInited: false },
  location1: '',
  isShowNoEnoughTip: false,
}))
