import { useEffect } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import type { CommercialProperties } from '#/analytics/events/CommercialEvents'
import { trackPricingPopup } from '#/analytics/purchases/commercialEventCache'
import { PaymentLocation, PricePageType } from '#/analytics/purchases/commercialTracking'
import { purchaseReason } from '#/analytics/purchases/purchaseReason'
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'

/** What led to the prices: what the paywall was told, else what was noted before. Used up with it. */
export function takePaymentLocation(infoType = ''): string {
  const stored = encryptedSessionStorage.getItem<string>(SESSION_KEYS.PAYMENT_LOCATION)
  encryptedSessionStorage.removeItem(SESSION_KEYS.PAYMENT_LOCATION)
  return infoType || stored || PaymentLocation.generate
}

/** Reports that prices are seen, with all that led to them. What was known of that purchase goes with the view. */
export function usePricingReport(describeView: () => CommercialProperties): void {
  useEffect(() => {
    const isLowPriced = useCreditsStore.getState().countryGroupName === 'T3'
    trackPricingPopup({
      ...purchaseReason.getLocations(),
      ...purchaseReason.get(),
      trace_info: purchaseReason.getTraceInfo(),
      price_page_type: isLowPriced ? PricePageType.lowPriceType : PricePageType.highPriceType,
      app_source: '',
      ...describeView(),
    })
    return purchaseReason.forget
  }, [])
}
