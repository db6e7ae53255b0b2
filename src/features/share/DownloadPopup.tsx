/*
 * Offers a download with the mark, a plan for one without it, or a way out. The popup saves
 * nothing itself: it calls the handlers it was given, closes, and for the plan also opens the
 * purchase popup.
 */
import { PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { openSubscriptionHalfPopup } from '#/domain/plans/purchasePopupDispatcher'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Button } from '#/ui-kit/controls/Button'
import { SheetRow } from '#/ui-kit/feedback/SheetRow'
import sheetRow from '#/ui-kit/feedback/SheetRow.module.css'
import { VipTag } from '#/ui-kit/feedback/Tag'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './DownloadPopup.module.css'

const ICON_PX = 24

export interface DownloadPopupProps {
  /**
   * Runs in addition to the plan offer, which the popup opens by itself.
   */
  onClickNoWM: () => void
  /**
   * All that the row with the mark sets off, apart from closing.
   */
  onClickWM: () => void
}

/** A picture with our mark, or a plan that takes the mark away. */
export function DownloadPopup({ onClickNoWM, onClickWM }: DownloadPopupProps) {
  const close = usePopupBack(PopupId.DownloadPopup, '/')

  function offerPlan() {
    // The sheet is told to close before the purchase popup is opened, so the two aren't meant to
    // stack.
    close()
    onClickNoWM()
    openSubscriptionHalfPopup(PaywallReason.NoWatermark, PaymentLocation.downloadNoWatermark)
  }

  function save() {
    // Here the handler comes first, and the sheet closes after it has returned, without waiting
    // for a promise.
    onClickWM()
    close()
  }

  return (
    <div className={styles.sheet}>
      <h2 className={styles.title}>{i18n.get('PostDetails_More_Download_Action')}</h2>
      <button type="button" className={sheetRow.row} onClick={offerPlan}>
        <SvgIcon icon="base-waterMark" size={ICON_PX} />
        {i18n.get('Commercial_Download_NoWM_Option')}
        <VipTag vipTag />
      </button>
      <SheetRow icon="base-download" title={i18n.get('Commercial_Download_WM_Option')} onClick={save} />
      <Button type="function" size="large" block className={styles.cancel} onClick={close}>
        {i18n.get('ResultPage_Watermark_Cancel_Action')}
      </Button>
    </div>
  )
}
