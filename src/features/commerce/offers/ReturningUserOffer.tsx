/*
 * Shows a sheet with a lower first payment to somebody without a plan. Product and price option
 * are passed in ready to use. Mounting it stores today's date and reports the offer, and the
 * button passes the same product to buyPlan as a new subscription, not an upgrade. From there one
 * can also go on to all plans, under a separate event name.
 */
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { describeRenewal } from '#/domain/plans/describeRenewal'
import type { PlanOffer } from '#/domain/plans/offers/findAnnualOffer'
import { priceText } from '#/domain/plans/store/storePriceText'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { BuyButton } from '../paywall/BuyButton'
import { OfferClock } from '../paywall/OfferClock'
import { PaywallSheet } from '../paywall/PaywallSheet'
import { PolicyLinks } from '../paywall/PolicyLinks'
import { PriceAmount } from '../paywall/PriceAmount'
import { useBuyPlan } from '../paywall/useBuyPlan'
import { MorePlans } from './MorePlans'
import styles from './startOffers.module.css'
import { useOfferOfTheDay } from './useOfferOfTheDay'

/**
 * Handed to OfferClock as its duration. The countdown has its own storage key, apart from the one
 * that holds the day the offer was shown.
 */
const HOURS = 4
/**
 * Shared by the report of the showing and by the purchase, so that both are found under one name
 * in events.
 */
const LOCATION = PaymentLocation.Old_User_Pay_Guide

/** Welcomes back somebody who never had a plan, with a lower price for the first payment. */
export function ReturningUserOffer({ productInfo, option }: PlanOffer) {
  const { isBuying, buyPlan } = useBuyPlan()
  useOfferOfTheDay({
    productInfo,
    location: LOCATION,
    isUpgrade: false,
    dayKey: STORAGE_KEYS.Old_USER_PAY_GUIDE_POPUP_DATE,
  })
  // `upgrade` says in events what `isUpgrade: false` says to buyPlan and to the report above. If
  // one changes, the others have to follow.
  const properties = { location: LOCATION, upgrade: 'not_upgrade', is_renewal: false }
  return (
    <PaywallSheet
      id={PopupId.OldUserPayGuide}
      title={i18n.get('OldUser_Popup_Welcome')}
      ground={brandResources.image.OldUserPayGuide_Bg}
    >
      <p className={styles.lead}>{i18n.get('OldUser_Popup_Desc')}</p>
      <section className={styles.block}>
        <PriceAmount option={option} />
        <p>{i18n.get('OldUser_Popup_Weekly')}</p>
        <OfferClock
          label={i18n.get('Business_Subscription_Valid_Until')}
          localTargetTimeId={STORAGE_KEYS.Old_USER_PAY_GUIDE_COUNTDOWN}
          duration={HOURS}
          isLoop
        />
      </section>
      <p className={styles.terms}>{describeRenewal(option)}</p>
      <BuyButton
        isBuying={isBuying}
        onClick={() => buyPlan({ productInfo, option, isUpgrade: false, properties })}
      >
        {i18n.get('OldUser_Popup_Subscription_Button', { price: priceText(option) })}
      </BuyButton>
      <MorePlans location={PaymentLocation.Old_User_Pay_Guide_More_Packgae} />
      <PolicyLinks />
    </PaywallSheet>
  )
}
