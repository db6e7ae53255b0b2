/*
 * Lays out the plans page: header, running plan, plan cards and FAQ. The cards take their list,
 * the billing and the loaded flag from the credits store, and ask for the list themselves while
 * that flag is down. Until a list arrives they show skeletons, or a retry once loading is over
 * without one. Which card is selected is known only to the list of cards. Buying takes no money
 * here: it selects the card and opens the popup that points to the app.
 */
import { useEffect, useState } from 'react'
import { useRegionStore } from '#/account/probeChinaNetwork'
import { useCreditsStore } from '#/account/useCreditsStore'
import { purchaseReason } from '#/analytics/purchases/purchaseReason'
import { takePaymentLocation, usePricingReport } from '#/domain/plans/usePricingReport'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { Skeleton, SkeletonBox } from '#/ui-kit/feedback/Skeleton'
import styles from './FullScreenSubscription.module.css'
import { isCurrentPlan, listWebPlans } from './model/webPlans'
import { PricingFaq } from './PricingFaq'
import { RunningPlan } from './RunningPlan'
import { isBestOffer, WebPlanCard } from './WebPlanCard'

/** Stands in the store until an answer has come, be it an empty one. */
const NEVER_LOADED = useCreditsStore.getInitialState().subscribeList_toC

/** The plans, for those who read about them in a browser. They are sold in the app. */
export function FullScreenSubscription({ location }: { location?: string }) {
  const goBack = usePopupBack(PopupId.FullScreenSubscription, '/')
  usePricingReport(() => ({
    location: takePaymentLocation(location),
    pricing_plan_type: 'pricing_free_page',
  }))
  // The effect body does nothing but return its cleanup, so the trace info is reset when the page
  // goes, not when it comes.
  useEffect(() => () => purchaseReason.noteTraceInfo(''), [])
  return (
    <main className={styles.page}>
      <Header isSticky onBack={goBack} />
      <div className={styles.body}>
        <h1 className={styles.title}>{i18n.get('Commercial_Plan_Title')}</h1>
        <p className={styles.lead}>{i18n.get('Commercial_PlanC_ShortDes')}</p>
        <RunningPlan />
        <Plans />
        <PricingFaq />
      </div>
    </main>
  )
}

function Plans() {
  const allPlans = useCreditsStore(state => state.subscribeList_toC)
  const billing = useCreditsStore(state => state.currentBilling)
  const isLoaded = useCreditsStore(state => state.subscribeInited)
  const isInChina = useRegionStore(state => state.isInChina)
  const [isAsking, setIsAsking] = useState(false)
  const [tappedId, setTappedId] = useState('')

  // Shared by the effect and the retry button. While it runs, isAsking swaps the failure back for
  // the skeletons.
  async function ask() {
    setIsAsking(true)
    await useCreditsStore.getState().fetchSubscribe()
    setIsAsking(false)
  }

  useEffect(() => {
    // Nobody has asked for them while no one is signed in.
    if (!isLoaded) void ask()
  }, [isLoaded])

  // Compared by identity, not by length: a new empty array counts as an answer and draws an empty
  // list. On the first render isLoaded may still be false, which gives skeletons, so no failure
  // flashes up before the effect has asked.
  if (allPlans === NEVER_LOADED) {
    return isLoaded && !isAsking ? <LoadFailure onRetry={ask} /> : <PlansOnTheWay />
  }
  const plans = listWebPlans(allPlans, { isInChina, isPhone: platform.isPhone })
  // Until a card is tapped, the plan billed as "Yr" is selected. A tap wins from then on, and with
  // neither of them no card is selected.
  const selectedId = tappedId || plans.find(isBestOffer)?.id
  return (
    <ul className={styles.plans}>
      {plans.map(plan => (
        <WebPlanCard
          key={plan.id}
          plan={plan}
          isCurrent={isCurrentPlan(plan, billing)}
          isMember={billing.exist}
          isSelected={plan.id === selectedId}
          onSelect={() => setTappedId(plan.id)}
          onBuy={() => {
            setTappedId(plan.id)
            openStack(PopupId.PaymentDisablePagePopup)
          }}
        />
      ))}
    </ul>
  )
}

function PlansOnTheWay() {
  return (
    <SkeletonBox className={styles.plans}>
      {[1, 2].map(plan => (
        <div key={plan} className={styles.waiting}>
          <Skeleton width="60%" />
          <Skeleton width={140} height={34} />
          <Skeleton shape="button" width="100%" height={48} />
          <Skeleton width="50%" />
          <Skeleton width="66%" />
          <Skeleton width="54%" />
          <Skeleton width="48%" />
        </div>
      ))}
    </SkeletonBox>
  )
}
