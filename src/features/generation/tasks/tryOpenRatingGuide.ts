import dayjs from 'dayjs'
import { useUserStore } from '#/account/useUserStore'
import { loggingEvent } from '#/analytics/loggingEvent'
import { canShowFiveStarRating } from '#/domain/share/fiveStarRating'
import { settings } from '#/foundation/config/settings'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { DateTime } from '#/foundation/util/DateTime'
import { onceScreenIsFree } from '#/navigation/onceScreenIsFree'
import { openStack } from '#/navigation/popupStack'

const DELAY_MS = 5000

const wasShown = () => encryptedLocalStorage.getItem(STORAGE_KEYS.HAS_SHOWN_RATING_POPUP) !== undefined

const isNewToday = () => {
  const { createDate } = useUserStore.getState().userState
  return dayjs(DateTime.from(createDate).valueOf()).isSame(dayjs(), 'day')
}

/** Asks users of the app once ever how they like it, a while after they have seen their results. */
export function tryOpenRatingGuide(): void {
  if (!platform.isInApp || !settings.playStoreUrl || isNewToday() || wasShown() || canShowFiveStarRating())
    return
  setTimeout(() => onceScreenIsFree(ask), DELAY_MS)
}

function ask(): void {
  // The results may have been looked at several times.
  if (wasShown()) return
  encryptedLocalStorage.setItem(STORAGE_KEYS.HAS_SHOWN_RATING_POPUP, 'true')
  openStack(PopupId.RatingGuidePopup)
  loggingEvent('rate_popup_show')
}
