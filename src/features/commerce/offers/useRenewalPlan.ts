/*
 * Finds the discounted yearly plan, works out its price from what the store has sent, and returns
 * it with a function that buys it. Both renewal dialogs build on it.
 */
import { useStore } from 'zustand'
import { useCreditsStore } from '#/account/useCreditsStore'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { getPlaySubscriptionOptions } from '#/domain/plans/store/priceOptions'
import { usePlaySubscriptions } from '#/domain/plans/store/storeProducts'
import { useBuyPlan } from '../paywall/useBuyPlan'

/** The year at a lower price that former members are offered. Nothing is bought while its price isn't known. */
export function useRenewalPlan() {
  const key = useStore(commercialStore, state => state.updateSubscribeInfo?.yearSubscribeKey)
  const regularKey = useStore(commercialStore, state => state.subscribeForSVIP.standardYearSubscribeKey)
  const plans = useCreditsStore(state => state.subscribeList_svip)
  const sold = usePlaySubscriptions()
  const { isBuying, buyPlan } = useBuyPlan()

  const findPlan = (wanted: string | undefined) => plans.find(({ channelKey }) => channelKey === wanted)
  const productInfo = findPlan(key)
  // Only the first option is used. An empty list leaves `option` undefined, which is what disables
  // the buttons of the dialogs. The regular yearly plan goes in as the second plan.
  const [option] = getPlaySubscriptionOptions(productInfo, findPlan(regularKey), sold)

  // Whether a subscription exists is read when the button is pressed, not when the dialog was
  // rendered, so a change in between still counts.
  const renew = () =>
    buyPlan({
      productInfo,
      option,
      isUpgrade: useCreditsStore.getState().currentBilling.exist,
      properties: {
        location: PaymentLocation.RenewRetention,
        pricing_plan_type: PaymentLocation.RenewRetention,
        has_discount_data: false,
        get_googleplay_info: true,
        is_renewal: true,
      },
    })

  return { option, isBuying, renew }
}
