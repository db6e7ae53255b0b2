/*
 * Maps the popup ids of the subscription screens to the way a phone shows them: which component to
 * load and which container holds it. Every component sits behind a dynamic import, so its code is
 * fetched when `load` is called and not together with this table.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

/**
 * Spread into the survey and success entries, so a change here alters both. `as const` keeps
 * 'bottomSheet' a literal type instead of a plain string.
 */
const SHEET = {
  container: 'bottomSheet',
  options: { autoHeight: true, swipeable: false, style: { background: 'transparent' } },
} as const

/** A running plan: looked at, changed, ended; and plans where none can be bought. */
export const subscriptionPhoneViews: PhoneViews = {
  [PopupId.FullScreenSubscription]: {
    load: () => import('./FullScreenSubscription').then(m => m.FullScreenSubscription),
    container: 'fullPage',
    covers: true,
    statusBar: 'dark',
  },
  [PopupId.PaymentDisablePagePopup]: {
    // The mask does not close this one, unlike the other two centred masks that leave the option
    // out.
    load: () => import('./PaymentDisablePagePopup').then(m => m.PaymentDisablePagePopup),
    container: 'mask',
    options: { center: true, disableMaskClose: true },
  },
  [PopupId.PricingPageImageGallery]: {
    load: () => import('./PricingPageImageGallery').then(m => m.PricingPageImageGallery),
    container: 'mask',
    options: { center: true },
  },
  [PopupId.CancelSubscriptionPopup]: {
    load: () => import('./CancelSubscriptionPopup').then(m => m.CancelSubscriptionPopup),
    container: 'mask',
    options: { center: true },
  },
  [PopupId.CancelKeepSubscriptionPopup]: {
    load: () => import('./CancelKeepSubscriptionPopup').then(m => m.CancelKeepSubscriptionPopup),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
  [PopupId.PaymentPagePopup]: {
    // Set apart from `SHEET` because it takes no transparent background.
    load: () => import('./checkout/PaymentPagePopup').then(m => m.PaymentPagePopup),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false },
  },
  [PopupId.PaymentCancelSurveyPopup]: {
    load: () => import('./PaymentCancelSurveyPopup').then(m => m.PaymentCancelSurveyPopup),
    ...SHEET,
  },
  [PopupId.SubscribeSuccessPopup]: {
    load: () => import('./SubscribeSuccessPopup').then(m => m.SubscribeSuccessPopup),
    ...SHEET,
  },
}
