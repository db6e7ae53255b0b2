/*
 * Offers a plan to somebody who waits for a result: a title, a list of benefits and a button that
 * opens the purchase popup, naming the wait as the place it came from. The hook tells whether the
 * offer fits this user. The guide doesn't ask it, so that choice stays with whoever renders the
 * guide.
 */
import { useCreditsStore } from '#/account/useCreditsStore'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { isScreenBuilt } from '#/navigation/screens'
import { Button } from '#/ui-kit/controls/Button'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './WaitingPlanGuide.module.css'

/**
 * The literal types let each entry pass as a translation key. The entries are React keys as well,
 * so they have to differ.
 */
const BENEFITS = [
  'Commercial_Generate_Loading_Tip1',
  'Commercial_Generate_Loading_Tip2',
  'Commercial_Generate_Loading_Tip3',
] as const

/** Whether a plan would give the user more than they have. */
export const useIsPlanOffered = (): boolean => {
  const hasPlan = useCreditsStore(state => state.userBenefits.noWatermark)
  // Having the noWatermark benefit counts as having a plan.
  return !hasPlan && isScreenBuilt(PopupId.AppPurchasePageSVIP)
}

/** What a plan would bring, told while there is time. */
export function WaitingPlanGuide() {
  return (
    <section className={styles.guide}>
      <h3>{i18n.get('Commercial_Generate_Loading_Title')}</h3>
      <ul>
        {BENEFITS.map(benefit => (
          <li key={benefit}>
            <SvgIcon icon="base-check" size={16} />
            {i18n.get(benefit)}
          </li>
        ))}
      </ul>
      <Button
        type="dark_secondary"
        size="small"
        onClick={() => openPurchasePopup(PaymentLocation.generationWait)}
      >
        {i18n.get('Commercial_Wait_Popup_Button')}
      </Button>
      <small>{i18n.get('Commercial_Wait_Popup_Tips2')}</small>
    </section>
  )
}
