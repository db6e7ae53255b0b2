/*
 * Draws the half-height paywall in one of two forms, settled when it mounts. Free users read why
 * the benefit is locked and what else a plan brings; members of Standard or Plus read what Plus
 * adds and can open the comparison. `PAYWALL_BENEFITS[type]` supplies the title and explanation
 * for both, and `infoType` travels on to `SubscribeList`. The same flag picks background, tag and
 * plans, so the parts of the sheet agree.
 */
import { useEffect, useState } from 'react'
import { UserType } from '#/account/model/userType'
import { useCreditsStore } from '#/account/useCreditsStore'
import { PaymentLocation, type PaywallReason } from '#/analytics/purchases/commercialTracking'
import { PAYWALL_BENEFITS } from '#/domain/plans/paywallBenefits'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BenefitList } from './BenefitList'
import { countPaywallShow } from './countPaywallShow'
import styles from './HalfPaywall.module.css'
import { listOtherBenefits } from './listOtherBenefits'
import { PaywallSheet } from './PaywallSheet'
import { PictureAtStake } from './PictureAtStake'
import { SubscribeList } from './SubscribeList'
import { TierTag } from './TierTag'
import { useRetention } from './useRetention'

/** Runs or downloads of one app that were free, by where the paywall was opened. */
const FREE_COUNTS: Partial<Record<string, number>> = {
  [PaymentLocation.downloadLocked]: 1,
  [PaymentLocation.reach2limit]: 2,
}
/**
 * Used for each place that `FREE_COUNTS` doesn't list: `downloadLocked` gives 1, `reach2limit`
 * gives 2, any other 3.
 */
const FREE_COUNT = 3

export interface HalfPaywallProps {
  /** What was locked. */
  type: PaywallReason
  /** Where, as events name it. */
  infoType: `${PaymentLocation}`
}

/** Explains one locked benefit and sells the plan that unlocks it. */
export function HalfPaywall({ type, infoType }: HalfPaywallProps) {
  // Who buys here becomes a member while it closes.
  const [isMember] = useState(() => {
    // Read once through `getState()`, without subscribing. A subscribed value would turn the sheet
    // from the free form into the members' one as soon as the purchase is noted, in full view of
    // the user.
    const userType = useCreditsStore.getState().getUserType()
    return userType === UserType.STANDARD || userType === UserType.PLUS
  })
  // The empty list ties the count to the mount, so later renders of the open sheet don't add to
  // it. React takes what the function returns as the cleanup, so it must return nothing or a
  // function.
  useEffect(countPaywallShow, [])
  useRetention()

  const { title, plusTitle } = PAYWALL_BENEFITS[type]
  return (
    <PaywallSheet
      id={PopupId.SubscriptionHalfScreenPopupSVIP}
      ground={
        isMember ? brandResources.image.Half_Screen_Plus_Bg : brandResources.image.Half_Screen_Standard_Bg
      }
      hasMoon={isMember}
      title={
        <>
          {isMember ? plusTitle || i18n.get('Business_More_Credits') : title}{' '}
          <TierTag markup={isMember ? brandResources.svg.Plus_Tag_Svg : brandResources.svg.VIP_Tag_Svg} />
        </>
      }
    >
      <PictureAtStake />
      {isMember ? <MemberBenefits type={type} /> : <FreeBenefits type={type} infoType={infoType} />}
      <SubscribeList infoType={infoType} isPlus={isMember} />
    </PaywallSheet>
  )
}

/**
 * Only the explanation depends on where the paywall was opened; the list below it depends on the
 * locked benefit alone, which is why `type` goes to `listOtherBenefits`.
 */
function FreeBenefits({ type, infoType }: HalfPaywallProps) {
  const { explain } = PAYWALL_BENEFITS[type]
  return (
    <>
      <p className={styles.explanation}>
        {explain(FREE_COUNTS[infoType] ?? FREE_COUNT)} {i18n.get('Commercial_Members_Get_More_Benefit')}
      </p>
      <BenefitList benefits={listOtherBenefits(type)} className={styles.benefits} />
    </>
  )
}

/** Members of Standard have most of it already: to them it says what Plus adds. */
function MemberBenefits({ type }: Pick<HalfPaywallProps, 'type'>) {
  // Asks for the limit of Plus, not the user's own, because the text says what the higher plan
  // allows.
  const tasksAtOnce = useCreditsStore(state => state.getConcurrentLimitation(UserType.PLUS))
  const benefits = [
    i18n.get('Business_Half_Popup_benefit1'),
    i18n.getHtml('Business_SVIP_Benefits3', { number: tasksAtOnce }),
    i18n.get('Business_Half_Popup_benefit3'),
  ]
  // The comparison opens on top through `openStack`; this sheet isn't closed here, so it can be
  // there to return to.
  return (
    <>
      <p className={styles.explanation}>{PAYWALL_BENEFITS[type].plusExplain()}</p>
      <BenefitList benefits={benefits} className={styles.benefits} />
      <button
        type="button"
        className={styles.compare}
        onClick={() => openStack(PopupId.BenefitsComparisonPopup)}
      >
        {i18n.get('Business_Comparison_Benefits')}
        <SvgIcon icon="base-arrowRight" size={16} />
      </button>
    </>
  )
}
