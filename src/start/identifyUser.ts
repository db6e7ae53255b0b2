import { refreshUserInfo } from '#/account/refreshUserInfo'
import { removeInvitationParam } from '#/account/removeInvitationParam'
import { shareTokenOfReferrer } from '#/account/useInviteLink'
import { getExpectedUserId, TouristLoginStatus, useUserStore } from '#/account/useUserStore'
import { DeviceIdManager, saveDeviceId } from '#/analytics/visitor/DeviceIdManager'
import { accountApi, LoginResponseCode } from '#/foundation/api/accountApi'
import { LogCategory, logger } from '#/foundation/log/logger'
import { PopupId } from '#/foundation/popupIds'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { wait } from '#/foundation/util/wait'
import { isPopupOpen, openStack } from '#/navigation/popupStack'

/** Who invited the guest is worth a moment, not the first impression. */
const REFERRER_LIMIT_MS = 3000
const REFRESH_DELAY_MS = 1000
/** The connection is often the last thing that a phone has ready. */
const RETRY_DELAYS_MS = [1000, 3000, 8000]
const COOKIE_PROBE = 'cookieProbe=1'

function setStatus(touristLoginStatus: TouristLoginStatus): void {
  useUserStore.setState({ touristLoginStatus })
}

/** Tells somebody whom the server has shut out, once. */
export function showSuspension(): void {
  if (!isPopupOpen(PopupId.AccountSuspensionPopup)) openStack(PopupId.AccountSuspensionPopup)
}

/** Looks up who shared the link that the app was installed from, so that the login can thank them. */
async function saveReferrerInvite(referrer: string): Promise<void> {
  try {
    const token = shareTokenOfReferrer(referrer)
    if (!token) return
    const { readInviteCode, storeInvitation } = await import('#/account/invitation')
    const code = await readInviteCode(token)
    if (code) await storeInvitation(code)
  } catch (error) {
    logger.error(LogCategory.PERSONAL, 'The inviter could not be looked up', error)
  }
}

async function readInvite(): Promise<void> {
  const stored = localStorage.getItem(STORAGE_KEYS.GOOGLE_PLAY_REFERRER)
  const referrer = stored && stored !== 'null' ? stored : await DeviceIdManager.asyncGetGooglePlayReferrer()
  await saveReferrerInvite(referrer)
}

/** A host that was silent for too long may still answer. */
function waitForLateDeviceId(): void {
  window.setDeviceId = deviceId => {
    if (!deviceId) return
    saveDeviceId(deviceId)
    void touristLogin()
  }
}

/** Without cookies the server forgets a guest at once, and would greet a new one over and over. */
function keepsCookies(): boolean {
  // biome-ignore lint/suspicious/noDocumentCookie: older web views know no other way
  document.cookie = `${COOKIE_PROBE}; max-age=10`
  return document.cookie.includes(COOKIE_PROBE)
}

/**
 * Signs the device in as a guest. Only the Android app has an id to do it with. A guest never takes the place of
 * somebody who has signed in while we waited.
 */
export async function touristLogin(): Promise<void> {
  if (getExpectedUserId()) return
  if (!DeviceIdManager.isAvailable || !DeviceIdManager.canTryLogin || !keepsCookies()) {
    setStatus(TouristLoginStatus.DeviceIdError)
    return
  }
  try {
    const { deviceId } = await DeviceIdManager.asyncCheckAvailability()
    if (!deviceId) {
      setStatus(TouristLoginStatus.DeviceIdError)
      waitForLateDeviceId()
      return
    }

    await Promise.race([readInvite(), wait(REFERRER_LIMIT_MS)])
    if (getExpectedUserId()) return
    const reply = await accountApi.postLogin({ deviceId }, 'tourist')
    DeviceIdManager.setRetryLogin()
    if (reply.code === LoginResponseCode.BlackList) {
      setStatus(TouristLoginStatus.BlackList)
      showSuspension()
      return
    }
    if (reply.code !== 0) throw new Error(`Refused with ${reply.code}: ${reply.msg}`)

    DeviceIdManager.setLoginSuccess(true)
    await useUserStore.getState().updateUserInfo(reply.data)
    setStatus(TouristLoginStatus.Success)
    removeInvitationParam()
    setTimeout(() => refreshUserInfo().catch(() => {}), REFRESH_DELAY_MS)
  } catch (error) {
    setStatus(TouristLoginStatus.LoginError)
    logger.error(LogCategory.PERSONAL, 'The guest could not be signed in', error)
  }
}

let isConfirmed = false
/** Whether the server has said who is signed in. Until then it is whoever was here last. */
export const isUserConfirmed = (): boolean => isConfirmed

const hasUser = () => useUserStore.getState().getIsLogin()

/** Whether it is settled who is there: a user, or nobody. */
async function tryOnce(): Promise<boolean> {
  try {
    const user = await refreshUserInfo()
    isConfirmed = true
    if (user) return true
  } catch {
    // Nobody may wait for a guest who will not come; the next attempt may still bring one.
    if (!hasUser()) setStatus(TouristLoginStatus.LoginError)
    return false
  }
  await touristLogin()
  const isLost = useUserStore.getState().touristLoginStatus === TouristLoginStatus.LoginError
  return hasUser() || !isLost || !DeviceIdManager.canTryLogin
}

/** Asks who is signed in. In the app a device that nobody has signed in on gets its guest. */
export async function identifyUser(): Promise<void> {
  if (!hasUser()) setStatus(TouristLoginStatus.Init)
  for (const delay of RETRY_DELAYS_MS) {
    if (await tryOnce()) return
    await wait(delay)
  }
  await tryOnce()
}
