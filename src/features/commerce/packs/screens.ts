import type { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'

interface CreditPackParams {
  /** Where the offer was opened, as events name it. */
  infoType: PaymentLocation | `${PaymentLocation}`
}

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.AppCreditPackPopup]: CreditPackParams
    [PopupId.AppLittleCreditPackPopup]: CreditPackParams
  }
}

/** Credits sold in packs. */
export const creditPackScreens: ScreenRows = {
  [PopupId.AppCreditPackPopup]: {
    load: () => import('./LargePackOffer').then(m => m.LargePackOffer),
    container: 'mask',
    // A tap beside it leads to the small packs.
    options: { disableMaskClose: true },
  },
  [PopupId.AppLittleCreditPackPopup]: {
    load: () => import('./SmallPacksOffer').then(m => m.SmallPacksOffer),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false },
  },
}
