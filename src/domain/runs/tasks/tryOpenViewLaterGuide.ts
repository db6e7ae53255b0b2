import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserOriginStore } from '#/analytics/visitor/useUserOriginStore'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { openStack } from '#/navigation/popupStack'

const DELAY_MS = 1000

/** Suggests notifications, at most once a day, to who would miss them. Answers whether it is going to. */
export function tryOpenViewLaterGuide(): boolean {
  const { areNotificationsEnabled, checkAreNotificationsEnabled } = useUserOriginStore.getState()
  const canAsk = platform.isInApp && platform.bridgeCapabilities.isGetNotificationsEnabledAvailable
  if (!canAsk || useCreditsStore.getState().isVIP || areNotificationsEnabled) return false
  const today = new Date().toDateString()
  if (localStorage.getItem(STORAGE_KEYS.VIEW_LATER_GUIDE_POPUP_DATE) === today) return false
  // They may have been turned on in the phone's settings meanwhile.
  if (checkAreNotificationsEnabled()) return false
  localStorage.setItem(STORAGE_KEYS.VIEW_LATER_GUIDE_POPUP_DATE, today)
  setTimeout(() => openStack(PopupId.ViewLaterGuidePopup), DELAY_MS)
  return true
}
