/*
 * Holds one persisted record of guide flags, result counts and the user's campaign. Server rows
 * are turned into flags by the model functions and merged in, while the setters change single
 * flags locally between two loads. Both loads remember the `session` they started in, and `reset`
 * raises it, so an answer that arrives after a change of user is dropped. `remixOffered` is
 * emitted either from loaded rows or from the local count of results.
 */
import { create } from 'zustand'
import { persist } from 'zustand/middleware'
import { accountApi } from '#/foundation/api/accountApi'
import type { BehaviorRow } from '#/foundation/api/records/people'
import { env } from '#/foundation/config/env'
import { contentEvents } from '#/foundation/events/contentEvents'
import { LogCategory, logger } from '#/foundation/log/logger'
import { NOT_SIGNED_IN_CODE } from '#/foundation/net/errorText'
import { layOver } from '#/foundation/state/layOver'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { parseJson } from '#/foundation/util/parseJson'
import {
  type BehaviorFlags,
  DEVICE_FLAGS,
  isRemixNews,
  RUNS_BEFORE_REMIX,
  readBehavior,
  readLevelCounts,
} from './model/behaviorFlags'
import { BEHAVIOR_QUERIES, LEVEL_QUERIES } from './model/behaviorQueries'

type BehaviorState = BehaviorFlags & {
  /** The counts have come, or nobody is signed in. Wait for it before deciding on a flag. */
  isRequested: boolean
  /**
   * While true it turns away every further `fetchLevelCount`, a forced one included.
   */
  levelCountFetching: boolean
  /**
   * Lets a plain `fetchLevelCount` return without a request; a forced one ignores it.
   */
  fetchedLevelCount: boolean
  /** The ad campaign that the user came from. */
  aeoGroupingId: string
  appDownloadOrigin: string
  purchasePopupCount: number
}

type BehaviorStore = BehaviorState & {
  initUserBehaviorData: () => Promise<void>
  fetchLevelCount: (force?: boolean) => Promise<void>
  initUserRegisterData: (referrer: string) => void
  setLevelCount: (rows: BehaviorRow[]) => void
  setIsPublishedImage: (value: boolean) => void
  setIsPublishedApp: (value: boolean) => void
  setIsRemixBootFinish: (value: boolean) => void
  setIsVideoNodeGuideFinish: (value: boolean) => void
  setLikeButtonBubbleIsRead: (value: boolean) => void
  setLikeTabbarPointIsRead: (value: boolean) => void
  setGenVideoNewIsRead: (value: boolean) => void
  setCutoutNewIsRead: (value: boolean) => void
  setGenVideoGuideIsRead: (value: boolean) => void
  setGenerateButtonClickIsRead: (value: boolean) => void
  setSkipButtonClickIsRead: (value: boolean) => void
  setFewerThanThreeIsRead: (value: boolean) => void
  /** One more result of an app. The one that opens the way to remixing does so at once. */
  countGenerateSuccess: () => void
  setAppCommendExposed: (value: boolean) => void
  setAppCommendPopupExposed: (value: boolean) => void
  addPurchasePopupCount: () => void
  reset: () => void
}

/**
 * Stands until the server has answered, and again after a reset. Some guide flags start as true,
 * so those guides count as finished until an answer or a setter says otherwise.
 */
const NEW_USER: BehaviorState = {
  isRequested: false,
  isClosedBuildUpgrade: true,
  isPublishedImage: false,
  isPublishedApp: false,
  isRemixBootFinish: true,
  isVideoNodeGuideFinish: true,
  remixEnable: false,
  generateSuccessCount: 0,
  likeTotal: 0,
  likeButtonBubbleIsRead: false,
  likeTabbarPointIsRead: false,
  likesGuideBubbleIsRead: false,
  genVideoNewIsRead: false,
  genVideoGuideIsRead: false,
  cutoutNewIsRead: false,
  generateButtonClickIsRead: false,
  skipButtonClickIsRead: false,
  fewerThanThreeIsRead: false,
  creatorPopupRead: false,
  hasExposedAppCommend: false,
  hasExposedAppCommendPopup: false,
  level1Count: 0,
  level2Count: 0,
  level3Count: 0,
  allCount: 0,
  levelCountFetching: false,
  fetchedLevelCount: false,
  aeoGroupingId: '',
  appDownloadOrigin: '',
  purchasePopupCount: 0,
}

/** Grows with each reset, so that counts of an earlier user are dropped. */
let session = 0

/** Which guides the user has seen and how much they have made, counted by the server from their events. */
export const useUserBehaviorStore = create<BehaviorStore>()(
  persist(
    (set, get) => ({
      ...NEW_USER,

      initUserBehaviorData: async () => {
        // Taken before the request: a reset during the wait makes the two numbers differ.
        const askedIn = session
        set({ isRequested: false })
        try {
          const { code, data: rows } = await accountApi.countBehavior(BEHAVIOR_QUERIES)
          // Leaves `isRequested` alone too, since by now it belongs to the load of the next user.
          if (askedIn !== session) return
          if (code === 0) {
            // The state is read after the wait, so results counted in the meantime are part of
            // what `readBehavior` gets.
            set(readBehavior(rows, get()))
            if (isRemixNews(rows)) contentEvents.emit('remixOffered')
          } else if (code !== NOT_SIGNED_IN_CODE) {
            logger.error(LogCategory.PERSONAL, `user behaviour: refused with ${code}`, undefined)
          }
        } catch (error) {
          logger.error(LogCategory.PERSONAL, 'user behaviour: request failed', error)
        }
        // Reached after a refusal or a failure as well, otherwise whoever waits for the flag would
        // wait on. The flags then keep their earlier values.
        if (askedIn === session) set({ isRequested: true })
      },

      fetchLevelCount: async (force = false) => {
        // Example: two components ask at once. The first sets `levelCountFetching`, the second
        // returns here and sees the counts when the store changes.
        if (get().levelCountFetching || (get().fetchedLevelCount && !force)) return
        const askedIn = session
        set({ levelCountFetching: true })
        try {
          const { code, data: rows } = await accountApi.countBehavior(LEVEL_QUERIES)
          // `reset` has already cleared `levelCountFetching`, and the next user may have a load of
          // their own under way, so nothing is touched.
          if (askedIn !== session) return
          if (code === 0) {
            get().setLevelCount(rows)
            // A forced load leaves this false, so the next plain call asks the server again; after
            // a plain load it is true and later plain calls return early.
            set({ fetchedLevelCount: !force })
          } else {
            logger.error(LogCategory.PERSONAL, `publication counts: refused with ${code}`, undefined)
          }
        } catch (error) {
          logger.error(LogCategory.PERSONAL, 'publication counts: request failed', error)
        }
        if (askedIn === session) set({ levelCountFetching: false })
      },

      initUserRegisterData: referrer => {
        if (env.devToolsEnabled && !get().aeoGroupingId) {
          set({ aeoGroupingId: localStorage.getItem(STORAGE_KEYS.AEO_ID) ?? '' })
        }
        // An empty referrer, or one without a campaign group, leaves the group already held in
        // place. A group found here replaces it.
        const aeoGroupingId = referrer && campaignGroupOf(referrer)
        if (aeoGroupingId) set({ aeoGroupingId })
      },

      setLevelCount: rows => set(readLevelCounts(rows)),
      setIsPublishedImage: isPublishedImage => set({ isPublishedImage }),
      setIsPublishedApp: isPublishedApp => set({ isPublishedApp }),
      setIsRemixBootFinish: isRemixBootFinish => set({ isRemixBootFinish }),
      setIsVideoNodeGuideFinish: isVideoNodeGuideFinish => set({ isVideoNodeGuideFinish }),
      setLikeButtonBubbleIsRead: likeButtonBubbleIsRead => set({ likeButtonBubbleIsRead }),
      setLikeTabbarPointIsRead: likeTabbarPointIsRead => set({ likeTabbarPointIsRead }),
      setGenVideoNewIsRead: genVideoNewIsRead => set({ genVideoNewIsRead }),
      setCutoutNewIsRead: cutoutNewIsRead => set({ cutoutNewIsRead }),
      setGenVideoGuideIsRead: genVideoGuideIsRead => set({ genVideoGuideIsRead }),
      setGenerateButtonClickIsRead: generateButtonClickIsRead => set({ generateButtonClickIsRead }),
      setSkipButtonClickIsRead: skipButtonClickIsRead => set({ skipButtonClickIsRead }),
      setFewerThanThreeIsRead: fewerThanThreeIsRead => set({ fewerThanThreeIsRead }),
      countGenerateSuccess: () => {
        const generateSuccessCount = get().generateSuccessCount + 1
        set({ generateSuccessCount })
        // The count goes on after remixing is open, but the event is not repeated. With a
        // threshold of 3, counts 1 and 2 return here, 3 passes, and 4 returns because
        // `remixEnable` is set.
        if (get().remixEnable || generateSuccessCount < RUNS_BEFORE_REMIX) return
        // Set before the event, so that listeners who read the store find remixing open.
        set({ remixEnable: true })
        contentEvents.emit('remixOffered')
      },
      setAppCommendExposed: hasExposedAppCommend => set({ hasExposedAppCommend }),
      setAppCommendPopupExposed: hasExposedAppCommendPopup => set({ hasExposedAppCommendPopup }),
      addPurchasePopupCount: () => set(state => ({ purchasePopupCount: state.purchasePopupCount + 1 })),

      reset: () => {
        // Makes the answers still on their way stale before the state is replaced.
        session++
        const current = get()
        // The device flags are spread last and so win over the blank values. `set` merges, which
        // keeps the actions.
        set({ ...NEW_USER, ...Object.fromEntries(DEVICE_FLAGS.map(flag => [flag, current[flag]])) })
      },
    }),
    {
      name: STORAGE_KEYS.USER_BEHAVIOR_MAP,
      merge: layOver,
      // Both describe requests of this page load. A stored `levelCountFetching: true` could block
      // the counts after a reload, with no request left to clear it.
      partialize: ({ isRequested, levelCountFetching, ...kept }) => kept,
    },
  ),
)

/** The campaign group of an install that came from a Meta ad. */
function campaignGroupOf(referrer: string): string | undefined {
  const install = parseJson<{ source?: string; ad_channel?: string; ad_info?: string }>(referrer) || undefined
  if (install?.source !== 'ad' || install.ad_channel !== 'meta') return undefined
  // Gives the digits as text, so a long id loses none to number rounding: `"campaign_group_id":
  // 123` gives `'123'`. A value in quotes does not match and gives undefined.
  return /"campaign_group_id":\s*(\d+)/.exec(install.ad_info ?? '')?.[1]
}
