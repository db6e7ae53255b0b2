import type { PlanProduct } from '#/account/model/planProducts'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'

interface OfferParams {
  /** The occasion, as events name it. */
  type?: string
  priceData: { currency: string; priceSize: number; originalPrice: number }
  productInfo: PlanProduct
}

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.AppPurchasePageSVIP]: object
    /** `onGoOn` runs once it has closed: the app that was chosen is tried all the same. */
    [PopupId.AppPurchasePageOnboarding]: { infoType: string; onGoOn?: () => void }
    [PopupId.SubscriptionHalfScreenPopupSVIP]: object
    [PopupId.OldUserPayGuide]: OfferParams
    [PopupId.UpgradeToAnnualPopup]: OfferParams
    [PopupId.LeaveRetentionPopup]: object
    [PopupId.PaidRetentionPopup]: object
    [PopupId.RenewSubscribePopup]: object
    [PopupId.BenefitsComparisonPopup]: object
  }
}

/** Plans that the app's store sells, and the offers around them. */
export const paywallScreens: ScreenRows = {
  [PopupId.AppPurchasePageSVIP]: {
    // In a browser this address shows prices.
    path: platform.isInApp ? '/purchase' : undefined,
    opensOverOffers: true,
    statusBar: 'light',
    tracked: { exposure: 'purchase', page: 'purchase' },
  },
  [PopupId.AppPurchasePageOnboarding]: { opensOverOffers: true, statusBar: 'light' },
  [PopupId.SubscriptionHalfScreenPopupSVIP]: { opensOverOffers: true },
  [PopupId.OldUserPayGuide]: { opensOverOffers: true },
  [PopupId.UpgradeToAnnualPopup]: { opensOverOffers: true },
  [PopupId.LeaveRetentionPopup]: { opensOverOffers: true },
  [PopupId.PaidRetentionPopup]: { opensOverOffers: true },
  [PopupId.RenewSubscribePopup]: { opensOverOffers: true },
  [PopupId.BenefitsComparisonPopup]: { opensOverOffers: true },
}
