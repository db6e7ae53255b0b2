import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { BackgroundResultProps } from './background/BackgroundResult'
import type { CustomizeBackgroundProps } from './background/CustomizeBackground'
import type { StrengthSheetProps } from './background/StrengthSheet'
import type { EmojiAppResultProps } from './emoji/EmojiAppResult'
import type { EmojiResultProps } from './emoji/EmojiResult'
import type { FaceChooserProps } from './faceswap/FaceChooser'
import type { FaceSheetProps } from './faceswap/FaceSheet'
import type { TemplateDetailProps } from './faceswap/TemplateDetail'
import type { TemplateFeedProps } from './faceswap/TemplateFeed'
import type { VideoGalleryProps } from './faceswap/VideoGallery'
import type { CropSheetProps } from './photo/CropSheet'
import type { TextNodeEditorProps } from './photo/TextNodeEditor'
import type { TextSheetProps } from './photo/TextSheet'
import type { OneStepToolProps } from './tools/OneStepTool'
import type { ToolErrorProps } from './tools/ToolError'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.FaceSwapFeedPopup]: { topFaceSwapIds?: string }
    [PopupId.FaceSwapDetailPopup]: TemplateDetailProps
    [PopupId.FaceswapTikTokMode]: TemplateFeedProps
    [PopupId.FaceSwapGenerate]: FaceSheetProps
    [PopupId.FaceChooser]: FaceChooserProps
    [PopupId.CustomFaceSwapPopup]: object
    [PopupId.FullScreenUploadLoading]: object
    [PopupId.VideoGalleryFeedPopup]: VideoGalleryProps
    [PopupId.AIEmoji]: { source?: string }
    [PopupId.EmojiResult]: EmojiResultProps
    [PopupId.EmojiAppResult]: EmojiAppResultProps
    [PopupId.IDPhoto]: { source?: string }
    [PopupId.DressUp]: { source?: string }
    [PopupId.AiBackground]: { file: File }
    [PopupId.AiBackgroundResult]: BackgroundResultProps
    [PopupId.Slider]: StrengthSheetProps
    [PopupId.CustomizeBackground]: CustomizeBackgroundProps
    [PopupId.AtomicIntroduce]: { type: string }
    [PopupId.AtomicError]: ToolErrorProps
    [PopupId.OnceStepImageEditor]: OneStepToolProps
    [PopupId.EditTextPopup]: TextSheetProps
    [PopupId.TextNodeEditor]: TextNodeEditorProps
    [PopupId.CropPopup]: CropSheetProps
  }
}

const BANNER = { source: 'studio_tab_banner' }

/** What the studio makes of pictures and films. */
export const studioScreens: ScreenRows = {
  [PopupId.FaceSwapFeedPopup]: {
    load: () => import('./faceswap/FaceSwapFeed').then(m => m.FaceSwapFeed),
    container: 'fullPage',
    covers: true,
    path: '/faceswap',
    statusBar: 'dark',
    tracked: { exposure: 'faceswap', page: 'faceswap_popup', run: 'faceswap' },
    links: { faceSwap: () => ({}), deepLinkFaceSwap: ({ ids }) => ({ topFaceSwapIds: ids }) },
  },
  [PopupId.FaceSwapDetailPopup]: {
    load: () => import('./faceswap/TemplateDetail').then(m => m.TemplateDetail),
    container: 'fullPage',
    covers: true,
    statusBar: 'light',
    path: '/faceswap/:faceSwapId',
    links: { faceSwapDetail: ({ id }) => ({ faceSwapId: id }) },
  },
  [PopupId.FaceswapTikTokMode]: {
    load: () => import('./faceswap/TemplateFeed').then(m => m.TemplateFeed),
    container: 'fullPage',
    covers: true,
    address: ({ templateId }) => `/faceswap/${encodeURIComponent(templateId)}`,
    statusBar: 'light',
    tracked: { exposure: 'faceswap', page: 'faceswap_tiktok_popup' },
  },
  [PopupId.FaceSwapGenerate]: {
    load: () => import('./faceswap/FaceSheet').then(m => m.FaceSheet),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
  [PopupId.FaceChooser]: {
    load: () => import('./faceswap/FaceChooser').then(m => m.FaceChooser),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
  [PopupId.CustomFaceSwapPopup]: {
    load: () => import('./faceswap/OwnVideoIntro').then(m => m.OwnVideoIntro),
    container: 'fullPage',
    statusBar: 'light',
  },
  [PopupId.FullScreenUploadLoading]: {
    load: () => import('./faceswap/UploadWait').then(m => m.UploadWait),
    container: 'mask',
    options: { center: true, disableMaskClose: true },
    statusBar: 'light',
  },
  [PopupId.VideoGalleryFeedPopup]: {
    load: () => import('./faceswap/VideoGallery').then(m => m.VideoGallery),
    container: 'fullPage',
    covers: true,
    path: '/videogallery/:videoGalleryId',
    statusBar: 'dark',
    tracked: { exposure: 'videoGallery', page: 'video_gallery', run: 'gallery' },
  },
  [PopupId.AIEmoji]: {
    load: () => import('./emoji/EmojiStudio').then(m => m.EmojiStudio),
    container: 'fullPage',
    path: '/emoji',
    statusBar: 'dark',
    links: { emoji: () => BANNER },
  },
  [PopupId.EmojiResult]: {
    load: () => import('./emoji/EmojiResult').then(m => m.EmojiResult),
    container: 'fullPage',
    covers: true,
    statusBar: 'light',
  },
  [PopupId.EmojiAppResult]: {
    load: () => import('./emoji/EmojiAppResult').then(m => m.EmojiAppResult),
    container: 'fullPage',
    statusBar: 'light',
  },
  [PopupId.IDPhoto]: {
    load: () => import('./scenes/IDPhoto').then(m => m.IDPhoto),
    container: 'fullPage',
    path: '/idPhoto',
    statusBar: 'dark',
    links: { idPhoto: () => BANNER },
  },
  [PopupId.DressUp]: {
    load: () => import('./scenes/DressUp').then(m => m.DressUp),
    container: 'fullPage',
    statusBar: 'dark',
    path: '/dressUp',
    links: { dressUp: () => BANNER, discoverDressUp: () => ({ source: 'discover_ad_dressup' }) },
  },
  [PopupId.AiBackground]: {
    load: () => import('./background/BackgroundEditor').then(m => m.BackgroundEditor),
    container: 'fullPage',
    covers: true,
    statusBar: 'dark',
  },
  [PopupId.AiBackgroundResult]: {
    load: () => import('./background/BackgroundResult').then(m => m.BackgroundResult),
    container: 'fullPage',
    covers: true,
    statusBar: 'light',
  },
  [PopupId.CustomizeBackground]: {
    load: () => import('./background/CustomizeBackground').then(m => m.CustomizeBackground),
    container: 'mask',
    options: { disableMaskClose: true, maskStyle: { background: 'transparent' } },
  },
  [PopupId.Slider]: {
    load: () => import('./background/StrengthSheet').then(m => m.StrengthSheet),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false },
  },
  [PopupId.AtomicIntroduce]: {
    load: () => import('./tools/ToolIntro').then(m => m.ToolIntro),
    container: 'fullPage',
    statusBar: 'light',
  },
  [PopupId.AtomicError]: {
    load: () => import('./tools/ToolError').then(m => m.ToolError),
    container: 'fullPage',
    statusBar: 'dark',
  },
  [PopupId.OnceStepImageEditor]: {
    load: () => import('./tools/OneStepTool').then(m => m.OneStepTool),
    container: 'fullPage',
    statusBar: 'light',
  },
  [PopupId.EditTextPopup]: {
    load: () => import('./photo/TextSheet').then(m => m.TextSheet),
    container: 'mask',
    options: { disableMaskClose: true },
    statusBar: 'light',
  },
  [PopupId.TextNodeEditor]: {
    load: () => import('./photo/TextNodeEditor').then(m => m.TextNodeEditor),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false, radius: 0, maskStyle: { background: 'transparent' } },
  },
  [PopupId.CropPopup]: {
    load: () => import('./photo/CropSheet').then(m => m.CropSheet),
    container: 'mask',
    options: { disableMaskClose: true },
    statusBar: 'light',
  },
}
