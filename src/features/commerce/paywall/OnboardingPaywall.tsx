/*
 * Shows a full-page offer with benefits, a discount tag, a clock and one subscribe button.
 * `useSubscribeListState` supplies the plans; the weekly discount is preferred, and the currently
 * selected plan steps in without it. The resulting `option` feeds the tag, the price on the button
 * and the renewal terms, while `productInfo` says what is bought. Until an option is there, the
 * button shows its text without a price and the tag is absent.
 */
import { useEffect } from 'react'
import { UserType } from '#/account/model/userType'
import { useCreditsStore } from '#/account/useCreditsStore'
import { describeRenewal } from '#/domain/plans/describeRenewal'
import { priceText } from '#/domain/plans/store/storePriceText'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { usePopupBack } from '#/navigation/usePopupBack'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { Tag } from '#/ui-kit/feedback/Tag'
import { BenefitList } from './BenefitList'
import { countPaywallShow } from './countPaywallShow'
import { OfferClock } from './OfferClock'
import styles from './OnboardingPaywall.module.css'
import { PolicyLinks } from './PolicyLinks'
import { SubscribeButton } from './SubscribeButton'
import { TierTag } from './TierTag'
import { useRetention } from './useRetention'
import { useSubscribeListState } from './useSubscribeListState'

/** Events have always spelt it so. */
const RETENTION_TYPE = 'onbord_first'
/**
 * Put into the text of the first benefit as its number.
 */
const APP_COUNT = 100

/**
 * A function, not a constant, because the limit comes from the store and the texts should be
 * looked up at render.
 */
function getBenefits(tasksAtOnce: number) {
  return [
    i18n.get('Commercial_Pricing_Benifit_Count_filters', { number: APP_COUNT }),
    i18n.getHtml('Business_SVIP_Benefits3', { number: tasksAtOnce }),
    i18n.get('Business_SVIP_Benefits4'),
    i18n.get('CreditsPlan_PriceDialog_Enhancement_Title'),
    i18n.get('Commercial_Pricing_Benifit_Watermark'),
  ]
}

/** The first paywall that a new user meets, once: the weekly plan at its introductory price. */
export function OnboardingPaywall({ infoType }: { infoType: string }) {
  // The limit of Standard, in line with the title and tag of this page and with Plus being
  // switched off in the list below.
  const tasksAtOnce = useCreditsStore(state => state.getConcurrentLimitation(UserType.STANDARD))
  const list = useSubscribeListState({ infoType, isShowPlusSubscribe: false })
  // What is shown and what is bought must belong together, so this line and the next prefer the
  // same source. Change the order of one and the button could name the price of one plan and sell
  // another.
  const option = list.weekDiscountInfo?.customizeSubscribeInfo ?? list.currentSubscribe
  const productInfo = list.weekDiscountInfo?.discountProductInfo ?? list.selectedProductInfo
  const close = usePopupBack(PopupId.AppPurchasePageOnboarding, '/')
  useEffect(countPaywallShow, [])
  // `HalfPaywall` calls this hook without arguments; here it gets its own type, by which events
  // can tell this paywall apart, and a callback for leaving.
  useRetention({
    type: RETENTION_TYPE,
    // The mark that this page was shown is written in the callback, not on mount, so opening the
    // page doesn't set it by itself. It lives in `localStorage` and so outlasts a reload.
    onLeave: () => localStorage.setItem(STORAGE_KEYS.ONBOARDING_PURCHASE_SHOW, 'true'),
  })

  // The discount is rounded down, so the tag never promises more than the plan gives: 33.9 percent
  // reads as 33.
  return (
    <div
      className={styles.page}
      style={{ backgroundImage: `url(${brandResources.image.PurchasePageOnboarding_Background})` }}
    >
      <HeaderButton
        icon="base-close"
        className={styles.close}
        aria-label={i18n.get('Common_Close_Action')}
        onClick={close}
      />
      <div className={styles.bottom}>
        <h1 className={styles.title}>
          {i18n.getHtml('Commercial_VersionName_Standard_Title')}{' '}
          <TierTag markup={brandResources.svg.VIP_Tag_Svg} />
        </h1>
        <p className={styles.lead}>{i18n.get('Business_Onboarding_Purchase_Info_A')}</p>
        <BenefitList benefits={getBenefits(tasksAtOnce)} />
        <div className={styles.offer}>
          {option?.hasDiscount && (
            <Tag>
              {i18n.get('CreditsPlan_Discount_Tag', { number: Math.floor(option.discountPercentage) })}
            </Tag>
          )}
          <OfferClock
            label={i18n.get('Checkin_Expiresin_Text')}
            localTargetTimeId={STORAGE_KEYS.COUNTDOWN_START_TIME}
            duration={4}
            isLoop
          />
        </div>
        <SubscribeButton productInfo={productInfo} option={option}>
          {i18n.get('Commercial_PlanB_UseInfo_Subscribe_Now_Button')}
          {option && (
            <>
              : <bdi>{priceText(option)}</bdi>
            </>
          )}
        </SubscribeButton>
        <p className={styles.terms}>{describeRenewal(option)}</p>
        <PolicyLinks />
      </div>
    </div>
  )
}
