/*
 * Keeps the user's origin and the notification permission in a persisted store. An install
 * referrer is matched as plain text against the known channels, and the result replaces the
 * origin. The permission is a copy of the host's last answer, renewed only when
 * `checkAreNotificationsEnabled` is called.
 */
import { create } from 'zustand'
import { persist } from 'zustand/middleware'
import { env } from '#/foundation/config/env'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'

/** Through which channel the user came to the app. The numbers are stored. */
export enum UserOrigin {
  /**
   * Stored values outlive a release, so renumbering a member would give returning users another
   * origin.
   */
  META_ORIGIN_USER = 1,
  SEO_ORIGIN_USER = 2,
  SHARE_ORIGIN_USER = 3,
  OTHER_USER = 4,
  UNKNOWN_USER = 5,
  GOOGLE_ORIGIN_USER = 6,
  ASO_ORIGIN_USER = 7,
}

/** The channel as requests and events name it. */
export const USER_ORIGIN_CHANNEL: Record<UserOrigin, string> = {
  [UserOrigin.META_ORIGIN_USER]: 'meta',
  [UserOrigin.SEO_ORIGIN_USER]: 'seo',
  [UserOrigin.SHARE_ORIGIN_USER]: 'share',
  [UserOrigin.OTHER_USER]: 'other',
  [UserOrigin.UNKNOWN_USER]: 'unknown',
  [UserOrigin.GOOGLE_ORIGIN_USER]: 'google',
  [UserOrigin.ASO_ORIGIN_USER]: 'aso',
}

const META_SOURCE = /utm_source=apps\.(instagram|facebook)\.com/

type UserOriginStore = {
  userType: UserOrigin
  areNotificationsEnabled: boolean
  setUserType: (userType: UserOrigin) => void
  /** Takes the origin from an install referrer. One that says nothing leaves what is known. */
  initUserTypeWithReferrer: (referrer: string) => void
  /** Asks the host app; false where there is none. */
  checkAreNotificationsEnabled: () => boolean
}

function originOf(referrer: string, known: UserOrigin): UserOrigin {
  if (referrer.includes('utm_source=share')) return UserOrigin.SHARE_ORIGIN_USER
  // Matches by prefix, so variants such as 'utm_source=h5_hero' count as well.
  if (referrer.includes('utm_source=h5')) return UserOrigin.SEO_ORIGIN_USER
  if (META_SOURCE.test(referrer)) return UserOrigin.META_ORIGIN_USER
  // Only an unknown origin becomes "other"; Google, for example, stays Google.
  return known === UserOrigin.UNKNOWN_USER ? UserOrigin.OTHER_USER : known
}

export const useUserOriginStore = create<UserOriginStore>()(
  persist(
    (set, get) => ({
      userType: UserOrigin.UNKNOWN_USER,
      areNotificationsEnabled: false,

      setUserType: userType => set({ userType }),

      initUserTypeWithReferrer: referrer => {
        // Outside production a stored choice overrides the referrer altogether.
        const testerChoice = env.isProd ? null : localStorage.getItem(STORAGE_KEYS.USER_TYPE_FOR_TEST)
        set({ userType: testerChoice ? Number(testerChoice) : originOf(referrer, get().userType) })
      },

      checkAreNotificationsEnabled: () => {
        const areNotificationsEnabled = hostBridge.areNotificationsEnabled?.()
        // Without an answer from the host the stored value stays as it was, so it may differ from
        // the false returned here.
        if (areNotificationsEnabled === undefined) return false
        set({ areNotificationsEnabled })
        return areNotificationsEnabled
      },
    }),
    {
      name: 'userType',
      // Only the data is stored; the actions are created anew with the store.
      partialize: ({ userType, areNotificationsEnabled }) => ({ userType, areNotificationsEnabled }),
    },
  ),
)
