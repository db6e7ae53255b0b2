/*
 * Tells the phone layout how to show search: the page's code is imported when `load` runs, and the
 * mask carries the page's background colour.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

export const searchPhoneViews: PhoneViews = {
  [PopupId.SearchWrapper]: {
    load: () => import('./SearchPage').then(m => m.SearchPage),
    container: 'mask',
    options: { disableMaskClose: true, maskStyle: { background: 'var(--theme-color-background)' } },
    covers: true,
    statusBar: 'dark',
  },
}
