/*
 * Sends one pricing event when the view mounts, put together from the current locations, the
 * recorded purchase and the trace. The stored payment location is used up by that event, and the
 * recorder's purchase details are reset on unmount.
 */
import { useEffect } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import { currentLocations, trackRecorder } from '#/analytics/context/trackRecorder'
import { trackPricingPopup } from '#/analytics/purchases/commercialEventCache'
import { PricePageType } from '#/analytics/purchases/commercialTracking'
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'
import { getUrlParam } from '#/foundation/util/urlQuery'

const NO_PURCHASE = {
  app_id: '',
  short_id: '',
  ability_name: '',
  tag_id: '',
  user_scene: '',
  entry_point: '',
}

/** Reports that the prices are seen, and what led to them. What was known of that purchase goes with the page. */
export function usePricingReport(): void {
  useEffect(() => {
    const { countryGroupName } = useCreditsStore.getState()
    // Later entries win: the purchase info overrides the current locations, and the fields named
    // below override both. For `location` the address comes first, then the session, then
    // 'generate'.
    trackPricingPopup({
      ...currentLocations(),
      ...trackRecorder.purchaseInfo,
      trace_info: trackRecorder.trace_info,
      location:
        getUrlParam('location') ||
        encryptedSessionStorage.getItem(SESSION_KEYS.PAYMENT_LOCATION) ||
        'generate',
      price_page_type: countryGroupName === 'T3' ? PricePageType.lowPriceType : PricePageType.highPriceType,
      pricing_plan_type: 'pricing_free_page',
      app_source: '',
    })
    encryptedSessionStorage.setItem(SESSION_KEYS.PAYMENT_LOCATION, '')
    return () => {
      // A fresh copy, so that later writes to the recorder cannot change the constant.
      trackRecorder.purchaseInfo = { ...NO_PURCHASE }
      trackRecorder.trace_info = ''
    }
  }, [])
}
