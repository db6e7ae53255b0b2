/*
 * Ties popup ids to the way the phone shows them: a function that loads the component, the
 * container around it and, for some, options and a status bar style. The component modules are
 * imported inside load, so reading this table pulls in none of them; an import starts when load is
 * called.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

/** Films to put a face in. */
export const faceSwapPhoneViews: PhoneViews = {
  [PopupId.FaceSwapFeedPopup]: {
    // import() resolves to the whole module, so the component has to be picked out by its export
    // name.
    load: () => import('./FaceSwapFeed').then(m => m.FaceSwapFeed),
    container: 'fullPage',
    covers: true,
    statusBar: 'dark',
  },
  [PopupId.FaceSwapDetailPopup]: {
    load: () => import('./TemplateDetail').then(m => m.TemplateDetail),
    container: 'fullPage',
    covers: true,
    statusBar: 'light',
  },
  [PopupId.FaceswapTikTokMode]: {
    load: () => import('./TemplateFeed').then(m => m.TemplateFeed),
    container: 'fullPage',
    covers: true,
    statusBar: 'light',
  },
  [PopupId.FaceSwapGenerate]: {
    load: () => import('./FaceSheet').then(m => m.FaceSwapGenerate),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
  [PopupId.FaceSwapDetailBottomTestAPopup]: {
    // Comes from the same module as the sheet above, so whichever of the two loads second reuses
    // the module that is already there.
    load: () => import('./FaceSheet').then(m => m.FaceSwapDetailBottomTestAPopup),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
  [PopupId.FaceChooser]: {
    load: () => import('./FaceChooser').then(m => m.FaceChooser),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
  [PopupId.CustomFaceSwapPopup]: {
    load: () => import('./OwnVideoIntro').then(m => m.OwnVideoIntro),
    container: 'fullPage',
    statusBar: 'light',
  },
  [PopupId.FullScreenUploadLoading]: {
    // Closing this popup by any route aborts the upload that pickOwnVideo has running, hence no
    // closing by a touch on the mask.
    load: () => import('./UploadWait').then(m => m.UploadWait),
    container: 'mask',
    options: { center: true, disableMaskClose: true },
    statusBar: 'light',
  },
  [PopupId.VideoGalleryFeedPopup]: {
    load: () => import('./VideoGallery').then(m => m.VideoGallery),
    container: 'fullPage',
    covers: true,
    statusBar: 'dark',
  },
}
