/*
 * Invites the user to rate the app in the store and promises a reward for the visit. Accepting
 * arms the reward claim, opens the store and closes the popup; the close button only closes it.
 * Both ways store a time first, which records how the invitation ended.
 */
import dayjs from 'dayjs'
import { useEffect } from 'react'
import { tracker } from '#/analytics/tracker'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'
import ground from '#brand/FiveRate_Background.svg?url&no-inline'
import { claimVisitRewardOnReturn } from './claimVisitReward'
import { openStorePage } from './openStorePage'
import { RatingClose } from './RatingClose'
import styles from './rating.module.css'

/**
 * Stored in place of a time in milliseconds, it stands for a moment centuries ahead.
 */
const NEVER_AGAIN = '9999999999999'

/**
 * The shared way out: stores the time, pops the popup without waiting for it, and tracks which
 * button was used.
 */
function leave(button: string, shownAt: string): void {
  encryptedLocalStorage.setItem(STORAGE_KEYS.LAST_SHOW_FIVE_RATE_GUIDE_TIME, shownAt)
  void popStack(PopupId.FiveRatingGuidePopup)
  tracker.action.rating_popup_click({ button })
}

/** Invites to the app's page in the store. */
export function FiveRatingGuidePopup() {
  useEffect(() => tracker.exposure.rating_popup_show({}), [])

  // The claim listens for the return to the page, so it is armed before the store page opens. The
  // close button stores the start of the local day instead: closed at 15:40, it keeps 00:00 of
  // that day.
  function visit() {
    claimVisitRewardOnReturn()
    openStorePage()
    leave('five_star_praise', NEVER_AGAIN)
  }

  return (
    <DialogContent
      className={styles.guide}
      picture={
        <>
          <img src={ground} alt="" className={styles.ground} />
          <RatingClose onClick={() => leave('not_now', String(dayjs().startOf('day').valueOf()))} />
        </>
      }
      title={i18n.get('Business_Five_Rate_Popup_Title')}
      actions={
        <Button size="large" block onClick={visit}>
          {i18n.get('Business_Five_Rate_Popup_Button')}
        </Button>
      }
    >
      {i18n.get('Business_Five_Rate_Popup_Desc')}
    </DialogContent>
  )
}
