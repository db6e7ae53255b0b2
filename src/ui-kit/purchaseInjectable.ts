import type { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { createHandle } from '#/foundation/util/createHandle'

/** The paywall, for everything below the features. */
export const purchaseInjectable = createHandle<{
  openPurchasePopup: (location: `${PaymentLocation}`) => void
}>('purchaseInjectable')
