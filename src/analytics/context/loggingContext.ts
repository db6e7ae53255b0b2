import { useEntryStore } from '#/account/useEntryStore'
import type { AppCategory } from '#/foundation/api/records/apps'
import { platform } from '#/foundation/platform/platform'
import { encryptedLocalStorage, encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { SESSION_KEYS, STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { trackRecorder } from './trackRecorder'

const stored = (key: string, initial: string) => encryptedLocalStorage.getItem<string>(key) || initial

/** Where the user came from and what was clicked last, for the logged events. */
type LoggingContext = {
  location: string
  origin: string
  /** How the ranking, a profile and a purchase were entered. */
  rankLocation: string
  userLocation: string
  subscribeLocation: string
  /** The image from which the present app was opened. */
  originImageId: string
  /** The app of the latest "app_click": purchases and page changes refer to it. */
  clickedAppId: string
  /** The banner or the row of the home page from which the present app was opened. */
  bannerId?: string
  topicId?: string
  topicName?: string
  generateid?: string
  /** What was asked for last, for the event that comes with the server's answer. */
  run?: { ability_name: string; type_2: string; origin?: string }
  tab?: string
}

/** Read it at the moment of the event: `updateLogging` replaces it. */
export let dataWareHouse: Readonly<LoggingContext> = {
  location: 'none',
  origin: stored(STORAGE_KEYS.ORIGIN, 'none'),
  rankLocation: stored(STORAGE_KEYS.RANK_LOCATION, 'none'),
  userLocation: stored(STORAGE_KEYS.USER_LOCATION, 'other'),
  subscribeLocation: stored(STORAGE_KEYS.SUBSCRIBE_LOCATION, 'none'),
  originImageId: 'none',
  clickedAppId: '',
}

export function updateLogging(context: Partial<LoggingContext>): void {
  dataWareHouse = { ...dataWareHouse, ...context }
}

const ORIGIN_LIFETIME_S = 2_592_000

/** The list whose app is opened now: visits and runs name it, also after a reload. */
export function keepOrigin(origin: string): void {
  encryptedLocalStorage.setItem(STORAGE_KEYS.ORIGIN, origin, ORIGIN_LIFETIME_S)
}

/** Why the recommendations showed an app, by app id. */
const traceInfos = new Map<string, string>()

export function saveTraceInfoList(list: { app_id: string; traceInfo?: string }[]): void {
  for (const { app_id, traceInfo } of list) if (traceInfo) traceInfos.set(app_id, traceInfo)
}

export const getTraceInfo = (appId = ''): string => traceInfos.get(appId) ?? ''

/** The phone layout, which desktops get too, keeps the chosen label enciphered. */
const storedLabel = (key: string) =>
  encryptedSessionStorage.getItem<string>(key) || sessionStorage.getItem(key) || 'none'

/** The label whose feed is shown. */
export function tagContext(): { labelId: string; labelName: string } {
  if (platform.isPhone) {
    const { labelId, labelName } = trackRecorder.source
    return { labelId, labelName }
  }
  return {
    labelId: storedLabel(SESSION_KEYS.LABEL_ID),
    labelName: storedLabel(SESSION_KEYS.LABEL_NAME),
  }
}

export const trackingCurrentTab = (): string =>
  encryptedSessionStorage.getItem<string>(SESSION_KEYS.CURRENT_TAB) || 'share'

type ObjectKind = { isVideo?: boolean; appCategory?: AppCategory }

/** What an app makes, as events name it. */
export function objectTypeOf({ isVideo = false, appCategory = '0' }: ObjectKind): string {
  if (appCategory === '3') return 'short film'
  return isVideo || appCategory !== '0' ? 'video' : 'image'
}

/** Whether an app was recommended to a returning user at the start, and why. */
export function getRecommendAppSource(appId: string): { isRecommendApp: boolean; source: string } {
  const app = appId ? useEntryStore.getState().recommendAppInfo.find(({ id }) => id === appId) : undefined
  return { isRecommendApp: app !== undefined, source: app?.source ?? '' }
}

/** What events tell of such an app; nothing of others. */
export function recommendationProps(appId: string): { app_source?: string; commend_label?: string } {
  const { isRecommendApp, source } = getRecommendAppSource(appId)
  return isRecommendApp ? { app_source: 'onboarding_old', commend_label: source } : {}
}
