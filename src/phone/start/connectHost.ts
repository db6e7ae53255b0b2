/*
 * Installs functions on `window` through which the Android host gives its answers, then asks the
 * host for what the start needs. Each question is put only after its callback is in place. Answers
 * end up in local storage, the user store or the origin store, where other start steps pick them
 * up. In a browser just the contest dates are opened and the origin is set from an empty referrer.
 */
import { trackScreenPrint } from '#/account/trackScreenPrint'
import { TouristLoginStatus, useUserStore } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import { callHostForDeviceId, saveDeviceId } from '#/analytics/visitor/DeviceIdManager'
import { onPlayReferrer } from '#/analytics/visitor/onPlayReferrer'
import { UserOrigin, useUserOriginStore } from '#/analytics/visitor/useUserOriginStore'
import { userMarketApi } from '#/foundation/api/userMarketApi'
import { i18n } from '#/foundation/i18n/i18n'
import { type AndroidInterface, hostBridge } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { Toast } from '#/foundation/util/Toast'
import { showSuspension } from '#/start/identifyUser'
import { runSteps } from '#/start/runSteps'

const DEVICE_ID_LIMIT_MS = 10_000
const REFERRER_LIMIT_MS = 3000

/** What the host says about the device, and where it is kept. */
const DEVICE_FACTS = {
  getAppVersion: STORAGE_KEYS.APP_VERSION,
  getDeviceBrand: STORAGE_KEYS.DEVICE_BRAND,
  getDeviceModel: STORAGE_KEYS.DEVICE_MODEL,
  getUserCountry: STORAGE_KEYS.USER_COUNTRY,
} satisfies Partial<Record<keyof AndroidInterface, string>>

const storedReferrer = () => localStorage.getItem(STORAGE_KEYS.GOOGLE_PLAY_REFERRER) ?? ''
const initOrigin = (referrer: string) => useUserOriginStore.getState().initUserTypeWithReferrer(referrer)

async function refuseBarredDevice(deviceId: string): Promise<void> {
  const { data: isBarred } = await userMarketApi.getDeviceIsBlackList(deviceId)
  if (isBarred) showSuspension()
}

function askDeviceId(): void {
  // Silence for 10 seconds ends in the same callback as a reported failure. It is looked up when
  // the timer fires, so it may be assigned below.
  window.deviceIdTimeout = setTimeout(
    () => window.setDeviceIdFailed?.('getDeviceId timeout'),
    DEVICE_ID_LIMIT_MS,
  )
  window.setDeviceId = deviceId => {
    clearTimeout(window.deviceIdTimeout)
    saveDeviceId(deviceId)
    // A check that fails is ignored, and the start goes on as for a device that isn't barred.
    refuseBarredDevice(deviceId).catch(() => {})
  }
  window.setDeviceIdFailed = message => {
    clearTimeout(window.deviceIdTimeout)
    // Without an id for this device there can be no guest.
    useUserStore.setState({ touristLoginStatus: TouristLoginStatus.DeviceIdError })
    tracker.action.device_id_failed({ error_message: message })
  }
  callHostForDeviceId()
}

function askReferrer(): void {
  window.setGooglePlayReferrer = referrer => void onPlayReferrer(referrer)
  if (hostBridge.getGooglePlayReferrer) {
    hostBridge.getGooglePlayReferrer('setGooglePlayReferrer')
    // Runs whether or not the host has answered, with what is stored by then, or '' if nothing is.
    setTimeout(() => initOrigin(storedReferrer()), REFERRER_LIMIT_MS)
    return
  }
  const { userType, setUserType } = useUserOriginStore.getState()
  // This host can't name a referrer. An origin that is already known stays.
  if (userType === UserOrigin.UNKNOWN_USER) setUserType(UserOrigin.SEO_ORIGIN_USER)
}

function askAdId(): void {
  window.setGoogleAdId = adId => {
    // An empty answer leaves an earlier id in place.
    if (adId) localStorage.setItem(STORAGE_KEYS.GOOGLE_AD_ID, adId)
  }
  hostBridge.getGoogleAdId?.('setGoogleAdId')
}

function keepDeviceFacts(): void {
  for (const [method, key] of Object.entries(DEVICE_FACTS)) {
    // Called on the bridge itself, so `this` stays the bridge. A method that the host lacks is
    // skipped, and an empty answer keeps the stored value.
    const fact = hostBridge[method as keyof typeof DEVICE_FACTS]?.()
    if (fact) localStorage.setItem(key, fact)
  }
}

const loadContest = () => import('#/domain/apps/contest/useCreatorActivityStore')

/** The dates of the creator contest can be moved from outside, also by a tester in a browser. */
function openContestDates(): void {
  window.setActivityEndDate = async date =>
    (await loadContest()).useCreatorActivityStore.getState().setActivityEndDate(date)
  window.setPublicEndDate = async date =>
    (await loadContest()).useCreatorActivityStore.getState().setPublicEndDate(date)
}

function answerHost(): void {
  window.handleScreenshot = () => trackScreenPrint()
  // A key without a translation is shown as it stands, and an unknown kind shows nothing.
  window.showToast = (text, kind, isKey) => Toast[kind]?.((isKey && i18n.find(text)) || text)
}

/** Gives the Android app its ways to answer and asks it for what the start needs. */
export function connectHost(): void {
  openContestDates()
  if (!platform.isInApp) {
    initOrigin('')
    return
  }
  // A referrer that is already stored settles the origin now, not after the 3 seconds in
  // askReferrer.
  if (storedReferrer()) initOrigin(storedReferrer())
  runSteps([askDeviceId, askReferrer, askAdId, keepDeviceFacts, answerHost])
  useUserOriginStore.getState().checkAreNotificationsEnabled()
}
