/*
 * Shows members a sheet for moving to the yearly plan, worded and tracked by the occasion that
 * opened it. The product and its price option come in as props, so nothing is looked up here and
 * there is no waiting state. Showing it stores the day and sends one report through
 * useOfferOfTheDay, and pressing the button hands the same product and location to buyPlan. The
 * sheet does not close itself after a purchase: afterSubscribe has this popup in its list.
 */
import { useStore } from 'zustand'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { describeRenewal } from '#/domain/plans/describeRenewal'
import type { PlanOffer } from '#/domain/plans/offers/findAnnualOffer'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { ANNUAL_COUNTDOWN } from '../paywall/AnnualBonus'
import { BuyButton } from '../paywall/BuyButton'
import { OfferClock } from '../paywall/OfferClock'
import { PaywallSheet } from '../paywall/PaywallSheet'
import { PolicyLinks } from '../paywall/PolicyLinks'
import { PriceAmount } from '../paywall/PriceAmount'
import { RunningNumber } from '../paywall/RunningNumber'
import { TierTag } from '../paywall/TierTag'
import { useBuyPlan } from '../paywall/useBuyPlan'
import { MorePlans } from './MorePlans'
import styles from './startOffers.module.css'
import { useOfferOfTheDay } from './useOfferOfTheDay'

/** What led to it: the app was started, or the credits have run out. */
const OCCASIONS = {
  homeOpen: {
    title: 'Commercial_Upgrade_Annual_Title1',
    location: PaymentLocation.Upgrade_To_Annual_Home_Open,
    moreLocation: PaymentLocation.Upgrade_To_Annual_Home_Open_More,
  },
  zeroCredit: {
    title: 'Commercial_Upgrade_Annual_Title2',
    location: PaymentLocation.Upgrade_To_Annual_Zero_Credit,
    moreLocation: PaymentLocation.Upgrade_To_Annual_Zero_Credit_More,
  },
} as const

/**
 * `productInfo` and `option` come from PlanOffer, so whoever opens the popup must have found the
 * plan first. Only the occasion may be left out.
 */
export interface AnnualOfferProps extends PlanOffer {
  type?: keyof typeof OCCASIONS
}

/** Offers members a year of Plus, with credits on top. */
export function AnnualOffer({ type = 'homeOpen', productInfo, option }: AnnualOfferProps) {
  // Title and both event names are taken from one entry, so they can't describe different
  // occasions. Without a `type` it is the entry for the start of the app.
  const { title, location, moreLocation } = OCCASIONS[type]
  const creditCount = useStore(commercialStore, state => state.upgradeToAnnualGuide.creditCount)
  const { isBuying, buyPlan } = useBuyPlan()
  // The purchase below must carry the same `location` and `isUpgrade`, or the showing and the
  // purchase can't be matched in events.
  useOfferOfTheDay({
    productInfo,
    location,
    isUpgrade: true,
    dayKey: STORAGE_KEYS.UPGRADE_TO_ANNUAL_POPUP_DATE,
  })
  // The credits run up from 1, and toFixed() rounds the steps between to whole numbers: with a
  // count of 500, a step of 249.6 reads "+250" and the end "+500". MorePlans gets its own
  // location, which keeps purchases made by that detour apart from those made here.
  return (
    <PaywallSheet
      id={PopupId.UpgradeToAnnualPopup}
      hasMoon
      title={
        <>
          {i18n.get(title)} <TierTag markup={brandResources.svg.Plus_Tag_Svg} />
        </>
      }
      ground={brandResources.image.Half_Screen_Plus_Bg}
    >
      <section className={styles.block}>
        <p>{i18n.get('Commercial_Upgrade_Annual_Desc')}</p>
        <p className={styles.credits}>
          <img src={brandResources.image.Power_24px} alt="" />
          <RunningNumber start={1} end={creditCount} write={value => `+${value.toFixed()}`} />
        </p>
        <p className={styles.per}>
          <PriceAmount option={option} /> / {i18n.get('Commercial_Pricing_Year')}
        </p>
        <OfferClock label={i18n.get('Commercial_Upgrade_Annual_Tag_Desc')} {...ANNUAL_COUNTDOWN} />
      </section>
      <p className={styles.terms}>{describeRenewal(option)}</p>
      <BuyButton
        isBuying={isBuying}
        onClick={() =>
          buyPlan({ productInfo, option, isUpgrade: true, properties: { location, upgrade: 'upgrade' } })
        }
      >
        {i18n.get('Commercial_Upgrade_Annual_Button')}
      </BuyButton>
      <MorePlans location={moreLocation} />
      <PolicyLinks />
    </PaywallSheet>
  )
}
