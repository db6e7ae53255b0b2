/*
 * Tells the navigation which parameters the studio's popups take and which of them have addresses.
 * The first half is purely types and adds to an interface declared elsewhere, so opening a popup
 * can be checked against the props of its component. The second half exists at run time and gives
 * rows to the three scene pages, with their paths, their query names and the links that lead to
 * them.
 */
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { BackgroundEditorProps } from './background/BackgroundEditor'
import type { BackgroundResultProps } from './background/BackgroundResult'
import type { CustomizeBackgroundProps } from './background/CustomizeBackground'
import type { StrengthSheetProps } from './background/StrengthSheet'
import type { EmojiAppResultProps } from './emoji/EmojiAppResult'
import type { EmojiResultProps } from './emoji/EmojiResult'
import type { CropSheetProps } from './photo/CropSheet'
import type { TextNodeEditorProps } from './photo/TextNodeEditor'
import type { TextSheetProps } from './photo/TextSheet'
import type { ScenePageParams } from './scenes/ScenePage'
import type { OneStepToolProps } from './tools/OneStepTool'
import type { ToolErrorProps } from './tools/ToolError'

/**
 * Declaration merging: these members join those that other modules add to `ScreenParams`. A popup
 * that gets new props needs its entry here changed too, or its callers are checked against the old
 * ones.
 */
declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.AIEmoji]: ScenePageParams
    [PopupId.EmojiResult]: EmojiResultProps
    [PopupId.EmojiAppResult]: EmojiAppResultProps
    [PopupId.IDPhoto]: ScenePageParams
    [PopupId.DressUp]: ScenePageParams
    [PopupId.AiBackground]: BackgroundEditorProps
    [PopupId.AiBackgroundResult]: BackgroundResultProps
    [PopupId.Slider]: StrengthSheetProps
    [PopupId.CustomizeBackground]: CustomizeBackgroundProps
    /**
     * Takes no named parameters, so an empty object is enough.
     */
    [PopupId.CustomizeBgGuide]: object
    [PopupId.AtomicIntroduce]: { type: string }
    [PopupId.AtomicError]: ToolErrorProps
    [PopupId.OnceStepImageEditor]: OneStepToolProps
    [PopupId.EditTextPopup]: TextSheetProps
    [PopupId.TextNodeEditor]: TextNodeEditorProps
    [PopupId.CropPopup]: CropSheetProps
  }
}

/**
 * Three links return this same object, so it must not be modified by whoever receives it.
 * `DressUp` reports `source` in its page event, which tells a visit by the banner from one by
 * 'discover_ad_dressup'.
 */
const BANNER = { source: 'studio_tab_banner' }

/** What the studio makes of pictures and films. */
export const studioScreens: ScreenRows = {
  [PopupId.AIEmoji]: {
    path: '/emoji',
    query: ['labelId'],
    links: { emoji: () => BANNER },
  },
  [PopupId.IDPhoto]: {
    path: '/idPhoto',
    query: ['labelId'],
    links: { idPhoto: () => BANNER },
  },
  [PopupId.DressUp]: {
    path: '/dressUp',
    query: ['labelId'],
    links: { dressUp: () => BANNER, discoverDressUp: () => ({ source: 'discover_ad_dressup' }) },
  },
}
