import type { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { createHandle } from '#/foundation/util/createHandle'

/** The paywall, for everything below the features. */
export const paywall = createHandle<{
  open: (location: `${PaymentLocation}`) => void
}>('paywall')
