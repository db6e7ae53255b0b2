import { useEffect } from 'react'
import type { PlanProduct } from '#/account/model/planProducts'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import type { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { PRICING_PLAN_TYPE } from '#/domain/plans/planConstants'
import { usePricingReport } from '#/domain/plans/usePricingReport'

interface OfferOfTheDay {
  productInfo: PlanProduct
  location: PaymentLocation
  isUpgrade: boolean
  /** Under it the device remembers the day, so that the app offers it once a day at start. */
  dayKey: string
}

/** Notes that an offer was shown today, and reports it. */
export function useOfferOfTheDay({ productInfo, location, isUpgrade, dayKey }: OfferOfTheDay): void {
  useEffect(() => localStorage.setItem(dayKey, new Date().toDateString()), [dayKey])
  usePricingReport(() => ({
    location,
    show_free_trial: 'no_free',
    pricing_plan_type: PRICING_PLAN_TYPE,
    is_upgrade: isUpgrade,
    get_googleplay_info: window.subscriptionInfoList !== undefined,
    is_renewal: commercialStore.getState().updateSubscribeInfo !== undefined,
    product_type: productInfo.level,
  }))
}
