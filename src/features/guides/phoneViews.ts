/*
 * Tells the phone layout how to load each guide and which container holds it. The code of a popup
 * is imported only when its load function is called. Small notices share one centred dialog setup,
 * while two guides come as bottom sheets.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

/**
 * Spread into the rows below, so a change here reaches all of them at once. The const assertion
 * keeps 'mask' a literal type instead of a plain string.
 */
const DIALOG = { container: 'mask', options: { center: true } } as const

/** Guides and notices that belong to no single feature. */
export const guidePhoneViews: PhoneViews = {
  [PopupId.FullScreenLoading]: {
    load: () => import('./FullScreenLoading').then(m => m.FullScreenLoading),
    ...DIALOG,
  },
  [PopupId.AppUpdatePopup]: {
    load: () => import('./AppUpdatePopup').then(m => m.AppUpdatePopup),
    ...DIALOG,
  },
  [PopupId.GuidePopup]: {
    load: () => import('./GuidePopup').then(m => m.GuidePopup),
    ...DIALOG,
  },
  [PopupId.Guide2UploadFace]: {
    load: () => import('./Guide2UploadFace').then(m => m.Guide2UploadFace),
    ...DIALOG,
  },
  [PopupId.R18ConfirmPopup]: {
    // Written out instead of using DIALOG, because a tap on the mask must not pass for an answer.
    load: () => import('./R18ConfirmPopup').then(m => m.R18ConfirmPopup),
    container: 'mask',
    options: { center: true, disableMaskClose: true },
  },
  [PopupId.AiVideoGuidePopup]: {
    // The sheet is as high as its content and can't be swiped away.
    load: () => import('./AiVideoGuidePopup').then(m => m.AiVideoGuidePopup),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false, maskStyle: { background: 'transparent' } },
  },
  [PopupId.ViewLaterGuidePopup]: {
    load: () => import('./ViewLaterGuidePopup').then(m => m.ViewLaterGuidePopup),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false, style: { background: 'transparent' } },
  },
  [PopupId.RatingGuidePopup]: {
    load: () => import('./rating/RatingGuidePopup').then(m => m.RatingGuidePopup),
    ...DIALOG,
  },
  [PopupId.FiveRatingGuidePopup]: {
    load: () => import('./rating/FiveRatingGuidePopup').then(m => m.FiveRatingGuidePopup),
    ...DIALOG,
  },
}
