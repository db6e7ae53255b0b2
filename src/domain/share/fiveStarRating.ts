import dayjs from 'dayjs'
import { isFromIndia } from '#/account/isFromIndia'
import { useUserStore } from '#/account/useUserStore'
import { isAfterUtc } from '#/domain/plans/offers/isAfterUtc'
import { settings } from '#/foundation/config/settings'
import { PopupId } from '#/foundation/popupIds'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { DAY_MS } from '#/foundation/util/spans'
import { onceScreenIsFree } from '#/navigation/onceScreenIsFree'
import { isPopupOpen, openStack } from '#/navigation/popupStack'

const ACCOUNTS_SINCE = '2025-06-09T12:00:00'
const WEEK_MS = 7 * DAY_MS

let stopWaiting = () => {}

/** These users are invited to the store's page, all others are asked how they like the app. */
export function canShowFiveStarRating(): boolean {
  const { userState } = useUserStore.getState()
  const { createDate } = userState
  return isFromIndia(userState) && createDate !== undefined && isAfterUtc(ACCOUNTS_SINCE, createDate)
}

function isDue(): boolean {
  const lastTime = encryptedLocalStorage.getItem<string>(STORAGE_KEYS.LAST_SHOW_FIVE_RATE_GUIDE_TIME)
  return !lastTime || dayjs().startOf('day').valueOf() - Number(lastTime) >= WEEK_MS
}

/** Something was saved, so it was liked: invites to the store's page, as soon as nobody is busy. */
export function tryOpenFiveStarRating(): void {
  if (!settings.playStoreUrl || !canShowFiveStarRating() || !isDue()) return
  stopWaiting()
  stopWaiting = onceScreenIsFree(() => {
    if (!isPopupOpen(PopupId.FiveRatingGuidePopup)) openStack(PopupId.FiveRatingGuidePopup)
  })
}
