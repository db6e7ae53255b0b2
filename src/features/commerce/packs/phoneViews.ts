import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

/** Credits sold in packs. */
export const creditPackPhoneViews: PhoneViews = {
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
