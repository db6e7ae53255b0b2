/*
 * Tells the phone's popup system how to show each paywall: what to load, in which container, and
 * with which options and status bar. Each component comes through a dynamic import, so its code is
 * fetched only when load is called.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

/** The picture that a plan would unlock stays in sight above the sheet. */
const PICTURE_IN_SIGHT =
  'linear-gradient(180deg, rgba(12, 10, 22, 0.5), rgba(12, 10, 22, 0.1) 14%, rgba(12, 10, 22, 0.1) 26%, rgba(12, 10, 22, 0.6) 40%)'

/** Plans that the app's store sells. */
export const paywallPhoneViews: PhoneViews = {
  [PopupId.AppPurchasePageSVIP]: {
    // Although its container is a bottom sheet, it takes the whole inner height and has square
    // corners, so it fills the screen.
    load: () => import('./PurchasePage').then(m => m.PurchasePage),
    container: 'bottomSheet',
    options: {
      swipeable: false,
      radius: 0,
      style: { height: 'var(--innerHeight)', background: 'var(--night)' },
    },
    statusBar: 'light',
  },
  [PopupId.AppPurchasePageOnboarding]: {
    load: () => import('./OnboardingPaywall').then(m => m.OnboardingPaywall),
    container: 'mask',
    options: { disableMaskClose: true, maskStyle: { background: 'white' } },
    statusBar: 'light',
  },
  [PopupId.SubscriptionHalfScreenPopupSVIP]: {
    // Its height follows its content, unlike that of the purchase page, which leaves room above it
    // for the picture.
    load: () => import('./HalfPaywall').then(m => m.HalfPaywall),
    container: 'bottomSheet',
    options: {
      autoHeight: true,
      swipeable: false,
      // Before its content is there, too.
      style: { background: 'var(--night-1)' },
      maskStyle: { background: PICTURE_IN_SIGHT },
    },
    statusBar: 'light',
  },
  [PopupId.BenefitsComparisonPopup]: {
    load: () => import('./BenefitsComparison').then(m => m.BenefitsComparison),
    container: 'fullPage',
    covers: true,
    statusBar: 'light',
  },
}
