import type { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { HalfPaywallProps } from './HalfPaywall'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    /** `infoType`: where it was opened, as events name it. */
    [PopupId.AppPurchasePageSVIP]: { infoType?: `${PaymentLocation}` }
    [PopupId.AppPurchasePageOnboarding]: { infoType: `${PaymentLocation}` }
    [PopupId.SubscriptionHalfScreenPopupSVIP]: HalfPaywallProps
    [PopupId.BenefitsComparisonPopup]: object
  }
}

/** The picture that a plan would unlock stays in sight above the sheet. */
const PICTURE_IN_SIGHT =
  'linear-gradient(180deg, rgba(12, 10, 22, 0.5), rgba(12, 10, 22, 0.1) 14%, rgba(12, 10, 22, 0.1) 26%, rgba(12, 10, 22, 0.6) 40%)'

/** Plans that the app's store sells. */
export const paywallScreens: ScreenRows = {
  [PopupId.AppPurchasePageSVIP]: {
    load: () => import('./PurchasePage').then(m => m.PurchasePage),
    container: 'bottomSheet',
    options: {
      swipeable: false,
      radius: 0,
      style: { height: 'var(--innerHeight)', background: 'var(--night)' },
    },
    // In a browser this address shows prices.
    path: platform.isInApp ? '/purchase' : undefined,
    address: ({ infoType }) => (infoType ? `/purchase?location=${infoType}` : '/purchase'),
    opensOverOffers: true,
    statusBar: 'light',
    tracked: { exposure: 'purchase', page: 'purchase' },
  },
  [PopupId.AppPurchasePageOnboarding]: {
    load: () => import('./OnboardingPaywall').then(m => m.OnboardingPaywall),
    container: 'mask',
    options: { disableMaskClose: true, maskStyle: { background: 'white' } },
    address: () => '/purchase',
    opensOverOffers: true,
    statusBar: 'light',
  },
  [PopupId.SubscriptionHalfScreenPopupSVIP]: {
    load: () => import('./HalfPaywall').then(m => m.HalfPaywall),
    container: 'bottomSheet',
    options: {
      autoHeight: true,
      swipeable: false,
      // Before its content is there, too.
      style: { background: 'var(--night-1)' },
      maskStyle: { background: PICTURE_IN_SIGHT },
    },
    opensOverOffers: true,
    statusBar: 'light',
  },
  [PopupId.BenefitsComparisonPopup]: {
    load: () => import('./BenefitsComparison').then(m => m.BenefitsComparison),
    container: 'fullPage',
    covers: true,
    opensOverOffers: true,
    statusBar: 'light',
  },
}
