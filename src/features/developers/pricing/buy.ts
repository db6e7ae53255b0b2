import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { withAccount } from '../withAccount'

/** Nothing is sold on this page: a notice says how to buy. */
export const buy = () => withAccount(() => openStack(PopupId.PaymentDisablePagePopup, { isApi: true }))
