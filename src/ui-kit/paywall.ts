import type { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { PopupId } from '#/foundation/popupIds'
import { createHandle } from '#/foundation/util/createHandle'

/** The paywall, for everything below the features. */
export const paywall = createHandle<{
  open: (location: `${PaymentLocation}`) => void
}>('paywall')

/** The screens that sell plans or credits. */
export const PAYWALLS = [
  PopupId.AppPurchasePageSVIP,
  PopupId.SubscriptionHalfScreenPopupSVIP,
  PopupId.AppPurchasePageOnboarding,
  PopupId.FullScreenSubscription,
  PopupId.OldUserPayGuide,
  PopupId.UpgradeToAnnualPopup,
  PopupId.AppCreditPackPopup,
  PopupId.AppLittleCreditPackPopup,
]
