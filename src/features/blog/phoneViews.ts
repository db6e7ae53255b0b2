/*
 * Shows the blog on phones as a full page and its categories as a sheet of automatic height, each
 * imported on demand.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

export const blogPhoneViews: PhoneViews = {
  [PopupId.BlogPage]: {
    load: () => import('./BlogPage').then(m => m.BlogPage),
    container: 'fullPage',
  },
  [PopupId.BlogCategoryPopup]: {
    load: () => import('./BlogCategoryPopup').then(m => m.BlogCategoryPopup),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false },
  },
}
