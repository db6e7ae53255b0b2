/*
 * Ties the bookkeeping of a daily offer to the life of the component that shows it. On mounting,
 * it stores the current day under dayKey and sends one event that joins the offer's own data with
 * what the trackers and stores know. On unmounting, it blanks the purchase info that led there.
 */
import { useEffect } from 'react'
import type { PlanProduct } from '#/account/model/planProducts'
import { useCreditsStore } from '#/account/useCreditsStore'
import { currentLocations, trackRecorder } from '#/analytics/context/trackRecorder'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { trackPricingPopup } from '#/analytics/purchases/commercialEventCache'
import { type PaymentLocation, PricePageType } from '#/analytics/purchases/commercialTracking'
import { PRICING_PLAN_TYPES } from '#/domain/plans/planConstants'

const NO_PURCHASE_INFO = {
  app_id: '',
  ability_name: '',
  tag_id: '',
  user_scene: '',
  entry_point: '',
  short_id: '',
}

interface OfferOfTheDay {
  productInfo: PlanProduct
  location: PaymentLocation
  isUpgrade: boolean
  /** Under it the device remembers the day, so that the app offers it once a day at start. */
  dayKey: string
}

/** Notes that an offer was shown today, and reports it with all that led to it. */
export function useOfferOfTheDay({ productInfo, location, isUpgrade, dayKey }: OfferOfTheDay): void {
  // The empty list means that the values of the first drawing are reported, and later changes of
  // the props send nothing.
  useEffect(() => {
    localStorage.setItem(dayKey, new Date().toDateString())
    const isLowPriced = useCreditsStore.getState().countryGroupName === 'T3'
    // The order of the spreads counts: purchaseInfo wins over currentLocations where both have a
    // key, and the fields written out below win over both.
    trackPricingPopup({
      ...currentLocations(),
      ...trackRecorder.purchaseInfo,
      trace_info: trackRecorder.trace_info || '',
      location,
      price_page_type: isLowPriced ? PricePageType.lowPriceType : PricePageType.highPriceType,
      show_free_trial: 'no_free',
      pricing_plan_type: PRICING_PLAN_TYPES.page,
      is_upgrade: isUpgrade,
      get_googleplay_info: window.subscriptionInfoList !== undefined,
      is_renewal: commercialStore.getState().updateSubscribeInfo !== undefined,
      product_type: productInfo.level,
      app_source: '',
    })
    return () => {
      // Waits for the unmount, so that the info is still there while the offer is open. The copy
      // keeps later writes to its fields out of the constant.
      trackRecorder.purchaseInfo = { ...NO_PURCHASE_INFO }
    }
  }, [])
}
