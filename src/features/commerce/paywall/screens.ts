import type { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import type { PlanOffer } from '#/domain/plans/offers/findAnnualOffer'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { AnnualOfferProps } from './AnnualOffer'
import type { HalfPaywallProps } from './HalfPaywall'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    /** `infoType`: where it was opened, as events name it. */
    [PopupId.AppPurchasePageSVIP]: { infoType?: `${PaymentLocation}` }
    [PopupId.AppPurchasePageOnboarding]: { infoType: `${PaymentLocation}` }
    [PopupId.SubscriptionHalfScreenPopupSVIP]: HalfPaywallProps
    [PopupId.OldUserPayGuide]: PlanOffer
    [PopupId.UpgradeToAnnualPopup]: AnnualOfferProps
    [PopupId.LeaveRetentionPopup]: object
    /** `type`: the paywall that was closed, as events name it. */
    [PopupId.PaidRetentionPopup]: { type?: string }
    [PopupId.RenewSubscribePopup]: object
    [PopupId.BenefitsComparisonPopup]: object
  }
}

/** The picture that a plan would unlock stays in sight above the sheet. */
const PICTURE_IN_SIGHT =
  'linear-gradient(180deg, rgba(12, 10, 22, 0.5), rgba(12, 10, 22, 0.1) 14%, rgba(12, 10, 22, 0.1) 26%, rgba(12, 10, 22, 0.6) 40%)'

/** Before its content is there, too. */
const DARK = { background: 'var(--night-1)' }

/** Plans that the app's store sells, and the offers around them. */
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
      style: DARK,
      maskStyle: { background: PICTURE_IN_SIGHT },
    },
    opensOverOffers: true,
    statusBar: 'light',
  },
  [PopupId.OldUserPayGuide]: {
    load: () => import('./ReturningUserOffer').then(m => m.ReturningUserOffer),
    container: 'bottomSheet',
    options: { autoHeight: true, style: DARK },
    opensOverOffers: true,
    statusBar: 'light',
  },
  [PopupId.UpgradeToAnnualPopup]: {
    load: () => import('./AnnualOffer').then(m => m.AnnualOffer),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false, style: DARK },
    opensOverOffers: true,
    statusBar: 'light',
  },
  [PopupId.LeaveRetentionPopup]: {
    load: () => import('./LeaveRetentionOffer').then(m => m.LeaveRetentionOffer),
    container: 'mask',
    options: { center: true },
    opensOverOffers: true,
    statusBar: 'light',
  },
  [PopupId.PaidRetentionPopup]: {
    load: () => import('./PaidRetentionOffer').then(m => m.PaidRetentionOffer),
    container: 'mask',
    options: { center: true },
    opensOverOffers: true,
    statusBar: 'light',
  },
  [PopupId.RenewSubscribePopup]: {
    load: () => import('./RenewalOffer').then(m => m.RenewalOffer),
    container: 'mask',
    options: { center: true, disableMaskClose: true },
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
