import type { BenefitType } from '#/foundation/api/records/plans'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { PaymentPagePopupProps } from './checkout/PaymentPagePopup'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.FullScreenSubscription]: object
    /** Web purchases end here. `isApi`: the plan was one of the developer API. */
    [PopupId.PaymentDisablePagePopup]: { isApi?: boolean }
    [PopupId.PricingPageImageGallery]: { type: BenefitType }
    [PopupId.CancelSubscriptionPopup]: object
    [PopupId.CancelKeepSubscriptionPopup]: { formattedDate: string; cancelPlan: () => void }
    [PopupId.PaymentPagePopup]: PaymentPagePopupProps
    [PopupId.PaymentCancelSurveyPopup]: object
    [PopupId.SubscribeSuccessPopup]: object
  }
}

const SHEET = {
  container: 'bottomSheet',
  options: { autoHeight: true, swipeable: false, style: { background: 'transparent' } },
} as const

/** A running plan: looked at, changed, ended; and plans where none can be bought. */
export const subscriptionScreens: ScreenRows = {
  [PopupId.FullScreenSubscription]: {
    load: () => import('./FullScreenSubscription').then(m => m.FullScreenSubscription),
    container: 'fullPage',
    covers: true,
    // In the app this address sells.
    path: platform.isInApp ? undefined : '/purchase',
    opensOverOffers: true,
    statusBar: 'dark',
    tracked: { exposure: 'purchase', page: 'purchase' },
  },
  [PopupId.PaymentDisablePagePopup]: {
    load: () => import('./PaymentDisablePagePopup').then(m => m.PaymentDisablePagePopup),
    container: 'mask',
    options: { center: true, disableMaskClose: true },
    opensOverOffers: true,
  },
  [PopupId.PricingPageImageGallery]: {
    load: () => import('./PricingPageImageGallery').then(m => m.PricingPageImageGallery),
    container: 'mask',
    options: { center: true },
    opensOverOffers: true,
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
