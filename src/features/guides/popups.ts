/*
 * Describes how guides are loaded and contained for the popup stack. Most rows come from one
 * helper for centred dialogs; the rest spell out their own options. The seven popups here have the
 * same containers and options as in guidePhoneViews, so a change to one table usually concerns the
 * other.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PopupRow, PopupRows } from '#/navigation/popupRow'

/**
 * Only the loader varies between plain dialogs.
 */
const dialog = (load: PopupRow['load']): PopupRow => ({ load, container: 'mask', options: { center: true } })

/** Guides and notices that belong to no single feature. */
export const guidePopups: PopupRows = {
  [PopupId.FullScreenLoading]: dialog(() => import('./FullScreenLoading').then(m => m.FullScreenLoading)),
  [PopupId.AppUpdatePopup]: dialog(() => import('./AppUpdatePopup').then(m => m.AppUpdatePopup)),
  [PopupId.GuidePopup]: dialog(() => import('./GuidePopup').then(m => m.GuidePopup)),
  [PopupId.Guide2UploadFace]: dialog(() => import('./Guide2UploadFace').then(m => m.Guide2UploadFace)),
  [PopupId.R18ConfirmPopup]: {
    // The helper has no way to keep the mask from closing the popup, hence the full row.
    load: () => import('./R18ConfirmPopup').then(m => m.R18ConfirmPopup),
    container: 'mask',
    options: { center: true, disableMaskClose: true },
  },
  [PopupId.AiVideoGuidePopup]: {
    load: () => import('./AiVideoGuidePopup').then(m => m.AiVideoGuidePopup),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false, maskStyle: { background: 'transparent' } },
  },
  [PopupId.ViewLaterGuidePopup]: {
    load: () => import('./ViewLaterGuidePopup').then(m => m.ViewLaterGuidePopup),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false, style: { background: 'transparent' } },
  },
}
