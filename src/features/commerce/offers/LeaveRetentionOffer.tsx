/*
 * Makes a last offer of the yearly renewal in a dialog and reports how it is answered. The plan,
 * its price and the purchase come from useRenewalPlan, which RenewalOffer uses as well. Until the
 * price is there, the dialog is shown without the saving and with its button disabled.
 */
import { useEffect } from 'react'
import { tracker } from '#/analytics/tracker'
import { describeRenewal } from '#/domain/plans/describeRenewal'
import { priceText, writePriceLike } from '#/domain/plans/store/storePriceText'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { BuyButton } from '../paywall/BuyButton'
import { OfferDialog } from './OfferDialog'
import styles from './RenewalOffer.module.css'
import { RenewalPrice } from './RenewalPrice'
import { useRenewalPlan } from './useRenewalPlan'

const TYPE = 'renewal_retention'

/** The renewal once more, for former members who leave the plans without one. */
export function LeaveRetentionOffer() {
  const { option, isBuying, renew } = useRenewalPlan()
  // The empty list of dependencies keeps this to one report per opening, even when the price
  // arrives later and renders the dialog again.
  useEffect(() => tracker.exposure.retention_popup_show({ type: TYPE }), [])

  function close() {
    tracker.action.retention_popup_click({ button: 'give_up_button' })
    void popStack(PopupId.LeaveRetentionPopup)
  }

  function press() {
    tracker.action.retention_popup_click({ button: 'save_button' })
    void renew()
  }

  // The saving is the difference of the two prices: 60 before and 36 now gives 24, written in the
  // option's own price format and followed by "/12". The percentage is rounded down, so 33.9 is
  // shown as 33% and never promises too much.
  return (
    <OfferDialog onClose={close}>
      <h2 className={styles.title}>{i18n.get('Commercial_LowPriceUpgrade_Leaving')}</h2>
      {option?.hasDiscount && (
        <p className={styles.text}>
          {i18n.get('Commercial_LowPriceUpgrade_Leaving_Tips', {
            percent: `${Math.floor(option.discountPercentage)}%`,
            price: `${priceText(option, writePriceLike(option, option.originalPrice - option.priceSize))}/12`,
          })}
        </p>
      )}
      <RenewalPrice option={option} />
      <BuyButton isBuying={isBuying} disabled={!option} onClick={press}>
        {i18n.get('Commercial_LowPriceUpgrade_Confirm')}
      </BuyButton>
      <p className={styles.terms}>{describeRenewal(option)}</p>
    </OfferDialog>
  )
}
