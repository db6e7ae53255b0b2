/*
 * Draws the full paywall: the benefits of one tier above the plans of that tier. The tier in view
 * comes from the user's type until somebody taps the switch, and the benefits, the switch and
 * SubscribeList all follow it. On mounting, the page is counted as shown, and a visit from one
 * location also schedules a renewal popup. Leaving is guarded by useRetention, which may put one
 * more offer before the page closes and then calls closeOffers.
 */
import { useEffect, useState } from 'react'
import { UserType } from '#/account/model/userType'
import { useCreditsStore, useUserType } from '#/account/useCreditsStore'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { openStack, popStack } from '#/navigation/popupStack'
import type { ScreenParams } from '#/navigation/ScreenParams'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { SegmentSwitch } from '#/ui-kit/controls/SegmentSwitch'
import { BenefitList } from './BenefitList'
import { countPaywallShow } from './countPaywallShow'
import styles from './PurchasePage.module.css'
import { SubscribeList } from './SubscribeList'
import { useRetention } from './useRetention'
import { getVipBenefitRows, TIER_NAMES, VIP_TIERS, type VipTier } from './vipBenefits'

const STRONG_BENEFITS = 3
const RENEWAL_DELAY_MS = 1000

/** Where the host sells packs of credits, members get those and no Plus. */
const canSwitchPlans = (userType: UserType) =>
  !platform.bridgeCapabilities.isCreditPackAvailable && [UserType.STANDARD, UserType.PLUS].includes(userType)

/** Offers that have led here are declined with the plans. */
function closeOffers(): void {
  // Neither result is awaited: useRetention allows the closing right after this returns, so the
  // page doesn't wait for the offers to go.
  void popStack(PopupId.OldUserPayGuide)
  void popStack(PopupId.UpgradeToAnnualPopup)
}

/** All that a plan brings, and the plans that the app's store sells. */
export function PurchasePage({ infoType, location }: ScreenParams[PopupId.AppPurchasePageSVIP]) {
  const { userType } = useUserType()
  const hasTiers = canSwitchPlans(userType)
  const [chosenTier, setChosenTier] = useState<VipTier>()
  // Derived anew with each drawing, so the default moves along if the user's type arrives late:
  // with hasTiers it is PLUS, otherwise STANDARD. Once a tier is tapped, chosenTier wins and a
  // later change of type doesn't reset it.
  const tier = chosenTier ?? (hasTiers ? UserType.PLUS : UserType.STANDARD)
  // Asked for the tier in view, not for the user's own, so that the benefits change with the
  // switch.
  const tasksAtOnce = useCreditsStore(state => state.getConcurrentLimitation(tier))
  const close = usePopupBack(PopupId.AppPurchasePageSVIP, '/')
  // The empty list keeps a change of tier from counting the paywall again.
  useEffect(countPaywallShow, [])
  useRetention({ hasRenewalOffer: true, onLeave: closeOffers })

  useEffect(() => {
    // The popup comes one second after mounting. The cleanup clears the timer, so a page that
    // closes within that second opens no popup afterwards.
    if (infoType !== PaymentLocation.FirstScreenRenewalRecovery) return
    const timer = setTimeout(() => openStack(PopupId.RenewSubscribePopup), RENEWAL_DELAY_MS)
    return () => clearTimeout(timer)
  }, [infoType])

  return (
    <main className={styles.page} data-tone="night" data-tier={tier}>
      <div
        className={styles.art}
        style={{ backgroundImage: `url(${brandResources.image.AppPurchasePageSVIP_Background})` }}
      />
      <Header
        backIcon="base-close"
        onBack={close}
        end={
          hasTiers && (
            <HeaderButton
              icon="base-more"
              aria-label={i18n.get('Business_Member_Benefits')}
              onClick={() => openStack(PopupId.BenefitsComparisonPopup)}
            />
          )
        }
      />
      <div className={styles.bottom}>
        <section className={styles.benefits}>
          <h1 className={styles.title}>{`${TIER_NAMES[tier]} VIP ${i18n.get('Business_Benefits_Upper')}`}</h1>
          <BenefitList benefits={getVipBenefitRows(tier, tasksAtOnce)} strongCount={STRONG_BENEFITS} />
        </section>
        {hasTiers && (
          <SegmentSwitch
            items={VIP_TIERS.map(key => ({ key, label: TIER_NAMES[key] }))}
            activeKey={tier}
            onChange={setChosenTier}
            aria-label={i18n.get('Business_Member_Benefits')}
            className={styles.tiers}
          />
        )}
        <SubscribeList infoType={infoType ?? location} isPlus={tier === UserType.PLUS} />
      </div>
    </main>
  )
}
