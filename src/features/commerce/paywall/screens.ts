/*
 * Declares the paywall popups to the navigation: the parameters that each one takes, and a row for
 * each with its address and tracking. The parameters are types alone, while the rows exist at run
 * time.
 */
import type { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { HalfPaywallProps } from './HalfPaywall'

/**
 * Merges into the interface of that module, where PurchasePage looks up its props by popup id.
 */
declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    /** Where it was opened, as events name it; an address says `location`. */
    [PopupId.AppPurchasePageSVIP]: { infoType?: `${PaymentLocation}`; location?: `${PaymentLocation}` }
    [PopupId.AppPurchasePageOnboarding]: { infoType: `${PaymentLocation}` }
    [PopupId.SubscriptionHalfScreenPopupSVIP]: HalfPaywallProps
    [PopupId.BenefitsComparisonPopup]: object
  }
}

/** Plans that the app's store sells. */
export const paywallScreens: ScreenRows = {
  [PopupId.AppPurchasePageSVIP]: {
    opensOverOffers: true,
    // In a browser this address shows prices.
    path: platform.isInApp ? '/purchase' : undefined,
    // What goes out as infoType comes back from the address as `location`, which is why
    // PurchasePage falls back to `location` for its list.
    address: ({ infoType }) => (infoType ? `/purchase?location=${infoType}` : '/purchase'),
    query: ['location'],
    tracked: { exposure: 'purchase', page: 'purchase' },
  },
  [PopupId.AppPurchasePageOnboarding]: {
    opensOverOffers: true,
    address: () => '/purchase',
  },
  [PopupId.SubscriptionHalfScreenPopupSVIP]: { opensOverOffers: true },
  [PopupId.BenefitsComparisonPopup]: { opensOverOffers: true },
}
