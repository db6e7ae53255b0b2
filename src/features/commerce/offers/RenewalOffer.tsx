/*
 * Offers the yearly renewal in a dialog with a countdown, and reports the showing and either
 * answer. useRenewalPlan supplies the price and the purchase. The option may be undefined at
 * first, and the button stays disabled until it is there.
 */
import { useEffect } from 'react'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { tracker } from '#/analytics/tracker'
import { describeRenewal } from '#/domain/plans/describeRenewal'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { popStack } from '#/navigation/popupStack'
import { BuyButton } from '../paywall/BuyButton'
import { OfferClock } from '../paywall/OfferClock'
import { OfferDialog } from './OfferDialog'
import styles from './RenewalOffer.module.css'
import { RenewalPrice } from './RenewalPrice'
import { useRenewalPlan } from './useRenewalPlan'

const HOURS = 2

/**
 * Anything other than 'first_start' counts as a finished image task, and so does a store without
 * updateSubscribeInfo.
 */
function reportShow(): void {
  const isAtStart = commercialStore.getState().updateSubscribeInfo?.discountTriggerTime === 'first_start'
  tracker.exposure.renewal_retention_popup_show({
    scenario: isAtStart ? 'home_page' : 'image_task_completed',
  })
}

/** Offers former members their plan again, for a year at a lower price. */
export function RenewalOffer() {
  const { option, isBuying, renew } = useRenewalPlan()
  // Runs once after mounting and reads the store at that moment, so later changes to the trigger
  // don't send a second report.
  useEffect(reportShow, [])

  function close() {
    tracker.action.renewal_retention_popup_click({ button: 'close_button' })
    void popStack(PopupId.RenewSubscribePopup)
  }

  // The dialog stays open while the store is at work. It is closed by afterSubscribe once the
  // subscription has arrived, so giving up the purchase leaves the offer standing.
  function press() {
    tracker.action.renewal_retention_popup_click({ button: 'start_button' })
    void renew()
  }

  return (
    <OfferDialog onClose={close}>
      <h2 className={styles.title}>{i18n.get('OldUser_Popup_Welcome')}</h2>
      <OfferClock
        label={i18n.get('Business_Subscription_Valid_Until')}
        localTargetTimeId={STORAGE_KEYS.RENEW_RETENTION_TIME}
        duration={HOURS}
      />
      <RenewalPrice option={option} />
      <BuyButton isBuying={isBuying} disabled={!option} onClick={press}>
        {i18n.get('renewal_popup_botton')}
      </BuyButton>
      <p className={styles.terms}>{describeRenewal(option)}</p>
    </OfferDialog>
  )
}
