import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { FaceChooserProps } from './FaceChooser'
import type { FaceSheetProps } from './FaceSheet'
import type { TemplateDetailProps } from './TemplateDetail'
import type { TemplateFeedProps } from './TemplateFeed'
import type { VideoGalleryProps } from './VideoGallery'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.FaceSwapFeedPopup]: { topFaceSwapIds?: string }
    [PopupId.FaceSwapDetailPopup]: TemplateDetailProps
    [PopupId.FaceswapTikTokMode]: TemplateFeedProps
    [PopupId.FaceSwapGenerate]: FaceSheetProps
    [PopupId.FaceSwapDetailBottomTestAPopup]: FaceSheetProps
    [PopupId.FaceChooser]: FaceChooserProps
    [PopupId.CustomFaceSwapPopup]: object
    [PopupId.FullScreenUploadLoading]: object
    [PopupId.VideoGalleryFeedPopup]: VideoGalleryProps
  }
}

/** Films to put a face in. */
export const faceSwapScreens: ScreenRows = {
  [PopupId.FaceSwapFeedPopup]: {
    load: () => import('./FaceSwapFeed').then(m => m.FaceSwapFeed),
    container: 'fullPage',
    covers: true,
    path: '/faceswap',
    statusBar: 'dark',
    tracked: { exposure: 'faceswap', page: 'faceswap_popup', run: 'faceswap' },
    links: { faceSwap: () => ({}), deepLinkFaceSwap: ({ ids }) => ({ topFaceSwapIds: ids }) },
  },
  [PopupId.FaceSwapDetailPopup]: {
    load: () => import('./TemplateDetail').then(m => m.TemplateDetail),
    container: 'fullPage',
    covers: true,
    statusBar: 'light',
    path: '/faceswap/:faceSwapId',
    links: { faceSwapDetail: ({ id }) => ({ faceSwapId: id }) },
  },
  [PopupId.FaceswapTikTokMode]: {
    load: () => import('./TemplateFeed').then(m => m.TemplateFeed),
    container: 'fullPage',
    covers: true,
    address: ({ templateId }) => `/faceswap/${encodeURIComponent(templateId)}`,
    statusBar: 'light',
    tracked: { exposure: 'faceswap', page: 'faceswap_tiktok_popup' },
  },
  [PopupId.FaceSwapGenerate]: {
    load: () => import('./FaceSheet').then(m => m.FaceSwapGenerate),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
  [PopupId.FaceSwapDetailBottomTestAPopup]: {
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
    load: () => import('./UploadWait').then(m => m.UploadWait),
    container: 'mask',
    options: { center: true, disableMaskClose: true },
    statusBar: 'light',
  },
  [PopupId.VideoGalleryFeedPopup]: {
    load: () => import('./VideoGallery').then(m => m.VideoGallery),
    container: 'fullPage',
    covers: true,
    path: '/videogallery/:videoGalleryId',
    statusBar: 'dark',
    tracked: { exposure: 'videoGallery', page: 'video_gallery', run: 'gallery' },
  },
}
