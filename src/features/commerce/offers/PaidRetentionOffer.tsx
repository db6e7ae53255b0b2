/*
 * Sets the discounted first week beside something everyday that costs as much or more, and sells
 * it. The discount is read from commercialStore once, when the dialog is mounted, and everything
 * shown or bought comes from that copy. The country picks what the price is compared with.
 * Pressing the button starts buyPlan and reports the press, while closing only pops the popup.
 * After a confirmed subscription afterSubscribe closes it.
 */
import { type ReactNode, useEffect, useState } from 'react'
import { COUNTRY_IDS } from '#/account/model/countryIds'
import { useUserStore } from '#/account/useUserStore'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { tracker } from '#/analytics/tracker'
import { describeRenewal } from '#/domain/plans/describeRenewal'
import { priceText, writePriceLike } from '#/domain/plans/store/storePriceText'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { popStack } from '#/navigation/popupStack'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BuyButton } from '../paywall/BuyButton'
import { OfferClock } from '../paywall/OfferClock'
import { RunningNumber } from '../paywall/RunningNumber'
import { useBuyPlan } from '../paywall/useBuyPlan'
import { OfferDialog } from './OfferDialog'
import styles from './PaidRetentionOffer.module.css'

/** What one would pay as much for without a second thought. Elsewhere it is a dinner, at so many times the price. */
const TREATS: Record<string, { name: string; price: number } | undefined> = {
  [COUNTRY_IDS.indonesia]: { name: 'Teh Botol Tea', price: 3000 },
  [COUNTRY_IDS.india]: { name: 'Chai Tea', price: 100 },
  [COUNTRY_IDS.philippines]: { name: 'Milk Tea', price: 70 },
}
/**
 * Multiplies the discounted price, not the original one: a week at 2.5 is set beside a dinner at
 * 50.
 */
const DINNER_FACTOR = 20

/**
 * The text key also serves as the React key of its row, so no text may appear twice.
 */
const BENEFITS: [icon: IconName, text: TextKey][] = [
  ['base-unlimited', 'Commercial_Pricing_Benifit_Unlimitedcreation'],
  ['base-enhance', 'Commercial_Pricing_Benifit_Enhance'],
  ['base-waterMark', 'Commercial_Pricing_Benifit_Watermark'],
  ['base-fast', 'Commercial_Pricing_Benifit_Quickcreation'],
]

interface PaidRetentionOfferProps {
  /** The paywall that was closed, as events name it. */
  type?: string
}

/** The cheaper first week, for who leaves a paywall without a plan. */
export function PaidRetentionOffer({ type = PaymentLocation.payRetainLowPrice }: PaidRetentionOfferProps) {
  // It ends with the purchase, and must not be gone before the view is.
  const [discount] = useState(() => commercialStore.getState().weekDiscountInfo)
  const countryId = useUserStore(state => state.userState.annex?.countryId ?? '')
  const { isBuying, buyPlan } = useBuyPlan()
  useEffect(() => tracker.exposure.retention_popup_show({ type }), [type])

  // A missing discount and one without subscription info both end up as undefined here, and the
  // dialog then renders nothing.
  const option = discount?.customizeSubscribeInfo ?? undefined
  // Hooks have to run in the same order on every render, so this return stands below the last of
  // them. A new hook belongs above it.
  if (!discount || !option) return null
  const { originalPrice, priceSize, discountPercentage } = option
  // Undefined for a country outside the table. Price and name below each fall back on their own,
  // and both must do so together: in India it is Chai Tea at 100, whatever the week costs,
  // elsewhere the dinner at 20 times the week's price.
  const treat = TREATS[countryId]

  // A function declaration is hoisted, so TypeScript doesn't carry the check for a missing
  // discount into it. That is why `discount` is asked with `?.` again.
  function buy() {
    void buyPlan({
      productInfo: discount?.discountProductInfo ?? undefined,
      option,
      isUpgrade: false,
      properties: {
        location: PaymentLocation.payRetainLowPrice,
        pricing_plan_type: PaymentLocation.payRetainLowPrice,
        has_discount_data: true,
        get_googleplay_info: true,
      },
    })
    // Reported without waiting for buyPlan, so it counts presses and not purchases. `type` names
    // the paywall that was left, whereas the purchase is filed under payRetainLowPrice.
    tracker.action.retention_popup_button_click({ type })
  }

  // The left box holds the comparison and the right one the week, whose price runs down from the
  // original to the discounted one. Each step is written through writePriceLike, so the currency
  // and its format stay the same while the number moves. The saving is rounded down: 40.8 becomes
  // 40.
  return (
    <OfferDialog onClose={() => void popStack(PopupId.PaidRetentionPopup)}>
      <h2 hidden>{i18n.get('Commercial_LowPriceUpgrade_Leaving')}</h2>
      <div className={styles.boxes}>
        <Box
          ground={brandResources.image.PaidRetention_Left_Bg}
          price={priceText(option, writePriceLike(option, treat?.price ?? priceSize * DINNER_FACTOR, true))}
          words={treat?.name ?? i18n.get('Commercial_Discount_Popup_Milk_Tea')}
        />
        <Box
          isOurs
          ground={brandResources.image.PaidRetention_Right_Bg}
          price={
            <RunningNumber
              start={originalPrice}
              end={priceSize}
              write={value => priceText(option, writePriceLike(option, value))}
            />
          }
          words={`VIP / ${i18n.get('Commercial_Pricing_Week')}`}
        />
        <SvgIcon icon="base-arrowRight" size={18} className={styles.arrow} />
      </div>
      <ul className={styles.benefits}>
        {BENEFITS.map(([icon, text]) => (
          <li key={text}>
            <SvgIcon icon={icon} size={18} />
            {i18n.get(text)}
          </li>
        ))}
      </ul>
      <BuyButton isBuying={isBuying} onClick={buy}>
        <bdi>{priceText(option)}</bdi> {i18n.get('Commercial_Pricing_Button_Subscribe')}
      </BuyButton>
      <p className={styles.saving}>
        {i18n.get('CreditsPlan_Discount_Tag', { number: Math.floor(discountPercentage) })}
      </p>
      <p className={styles.terms}>{describeRenewal(option)}</p>
      <OfferClock
        label={i18n.get('Checkin_Expiresin_Text')}
        localTargetTimeId={STORAGE_KEYS.COUNTDOWN_START_TIME}
        duration={4}
        isLoop
      />
    </OfferDialog>
  )
}

interface BoxProps {
  ground: string
  price: ReactNode
  words: string
  isOurs?: boolean
}

/**
 * `price` is a node and not a string because one box gets plain text and the other a
 * RunningNumber. `isOurs` adds the app icon and sets `data-ours` for the stylesheet.
 */
function Box({ ground, price, words, isOurs }: BoxProps) {
  return (
    <div className={styles.box} data-ours={isOurs} style={{ backgroundImage: `url(${ground})` }}>
      {isOurs && <img src={brandResources.image.APP_ICON} alt="" className={styles.appIcon} />}
      <b className={styles.price}>{price}</b>
      <span className={styles.words}>{words}</span>
    </div>
  )
}
