import type { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import { i18n } from '#/foundation/i18n/i18n'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './MorePlans.module.css'

/** The way from an offer to all plans. `location` is its name in events. */
export function MorePlans({ location }: { location: PaymentLocation }) {
  return (
    <button type="button" className={styles.more} onClick={() => openPurchasePopup(location)}>
      {i18n.get('OldUser_Popup_More')}
      <SvgIcon icon="base-arrowRight" size={16} />
    </button>
  )
}
