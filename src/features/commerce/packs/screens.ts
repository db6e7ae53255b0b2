import type { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { PopupId } from '#/foundation/popupIds'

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
