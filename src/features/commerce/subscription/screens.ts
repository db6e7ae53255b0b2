import type { BenefitType } from '#/foundation/api/records/plans'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { PaymentPagePopupProps } from './checkout/PaymentPagePopup'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    /** `location`: where the address was met, as events name it. */
    [PopupId.FullScreenSubscription]: { location?: string }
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

/** A running plan: looked at, changed, ended; and plans where none can be bought. */
export const subscriptionScreens: ScreenRows = {
  [PopupId.FullScreenSubscription]: {
    opensOverOffers: true,
    // In the app this address sells.
    path: platform.isInApp ? undefined : '/purchase',
    query: ['location'],
    tracked: { exposure: 'purchase', page: 'purchase' },
  },
  [PopupId.PaymentDisablePagePopup]: { opensOverOffers: true },
  [PopupId.PricingPageImageGallery]: { opensOverOffers: true },
}
