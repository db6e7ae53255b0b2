/*
 * Describes the face swap popups to the navigation: the parameters each one takes, as types, and
 * for those with a row their address, tracking names and links. Popups without a row, such as the
 * bottom sheets, have only their parameters here. The props are imported as types, so this table
 * doesn't load the components.
 */
import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { FaceChooserProps } from './FaceChooser'
import type { FaceSheetProps } from './FaceSheet'
import type { TemplateDetailProps } from './TemplateDetail'
import type { TemplateFeedProps } from './TemplateFeed'
import type { VideoGalleryProps } from './VideoGallery'

/**
 * Merges with the interface declared in that module, adding these keys to the ones other features
 * declare.
 */
declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    /**
     * Both are optional because the plain faceSwap link opens the feed with no parameters;
     * topFaceSwapIds is filled by the deep link.
     */
    [PopupId.FaceSwapFeedPopup]: { topFaceSwapIds?: string; labelId?: Id }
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
    path: '/faceswap',
    query: ['labelId'],
    tracked: { exposure: 'faceswap', page: 'faceswap_popup', run: 'faceswap' },
    links: { faceSwap: () => ({}), deepLinkFaceSwap: ({ ids }) => ({ topFaceSwapIds: ids }) },
  },
  [PopupId.FaceSwapDetailPopup]: {
    path: '/faceswap/:faceSwapId',
    links: { faceSwapDetail: ({ id }) => ({ faceSwapId: id }) },
  },
  [PopupId.FaceswapTikTokMode]: {
    // Built by hand because the parameter is called templateId here, while the address has the
    // form of the detail popup's path. Encoding keeps an id in one path segment: "a/b" becomes
    // "a%2Fb".
    address: ({ templateId }) => `/faceswap/${encodeURIComponent(templateId)}`,
    tracked: { exposure: 'faceswap', page: 'faceswap_tiktok_popup' },
  },
  [PopupId.VideoGalleryFeedPopup]: {
    path: '/videogallery/:videoGalleryId',
    tracked: { exposure: 'videoGallery', page: 'video_gallery', run: 'gallery' },
  },
}
