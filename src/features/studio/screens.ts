import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { BackgroundResultProps } from './background/BackgroundResult'
import type { CustomizeBackgroundProps } from './background/CustomizeBackground'
import type { StrengthSheetProps } from './background/StrengthSheet'
import type { EmojiAppResultProps } from './emoji/EmojiAppResult'
import type { EmojiResultProps } from './emoji/EmojiResult'
import type { CropSheetProps } from './photo/CropSheet'
import type { TextNodeEditorProps } from './photo/TextNodeEditor'
import type { TextSheetProps } from './photo/TextSheet'
import type { OneStepToolProps } from './tools/OneStepTool'
import type { ToolErrorProps } from './tools/ToolError'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.AIEmoji]: { source?: string }
    [PopupId.EmojiResult]: EmojiResultProps
    [PopupId.EmojiAppResult]: EmojiAppResultProps
    [PopupId.IDPhoto]: { source?: string }
    [PopupId.DressUp]: { source?: string }
    [PopupId.AiBackground]: { file: File }
    [PopupId.AiBackgroundResult]: BackgroundResultProps
    [PopupId.Slider]: StrengthSheetProps
    [PopupId.CustomizeBackground]: CustomizeBackgroundProps
    [PopupId.CustomizeBgGuide]: object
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
  [PopupId.CustomizeBgGuide]: {
    load: () => import('./background/CustomizeBgGuide').then(m => m.CustomizeBgGuide),
    container: 'mask',
    options: { center: true },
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
