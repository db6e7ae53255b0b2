/*
 * Tells the phone layout how to load each share popup and which container holds it, importing its
 * code on demand.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

/**
 * Shared by both poster ids. The const assertion keeps 'blurMask' a literal type instead of a
 * plain string.
 */
const POSTER = {
  load: () => import('./poster/GenPosterPopup').then(m => m.GenPosterPopup),
  container: 'blurMask',
} as const

export const sharePhoneViews: PhoneViews = {
  [PopupId.Share2AppPopup]: {
    load: () => import('./sheet/Share2AppPopup').then(m => m.Share2AppPopup),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false, maskStyle: { background: 'var(--black-68)' } },
  },
  [PopupId.GenPosterPopup]: POSTER,
  [PopupId.GenPosterPopup2]: POSTER,
  [PopupId.DownloadPopup]: {
    load: () => import('./DownloadPopup').then(m => m.DownloadPopup),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
}
