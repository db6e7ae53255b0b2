/*
 * Maps the studio's popup ids to the code that draws them and to the frame they stand in: a full
 * page, a bare mask or a bottom sheet. The components are imported dynamically, so registering a
 * popup here does not pull its code into the first load. Each load() picks a named export, which
 * must keep its name in the module it comes from.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

/** What the studio makes of pictures and films. */
export const studioPhoneViews: PhoneViews = {
  [PopupId.AIEmoji]: {
    load: () => import('./emoji/EmojiStudio').then(m => m.EmojiStudio),
    container: 'fullPage',
    statusBar: 'dark',
  },
  [PopupId.EmojiResult]: {
    // TextSheet opens this above itself once a new emoji is saved, and asks for its own removal
    // through closeOnceCovered.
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
    statusBar: 'dark',
  },
  [PopupId.DressUp]: {
    load: () => import('./scenes/DressUp').then(m => m.DressUp),
    container: 'fullPage',
    statusBar: 'dark',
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
    // A press beside the content does not close it, and the clear mask leaves the page below in
    // sight.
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
    // Presses on the mask are ignored, so the ways out go through the sheet, which asks before
    // lines of text are lost.
    load: () => import('./photo/TextSheet').then(m => m.TextSheet),
    container: 'mask',
    options: { disableMaskClose: true },
    statusBar: 'light',
  },
  [PopupId.TextNodeEditor]: {
    // Opens above TextSheet. The clear mask matters here: the line on the picture changes with
    // each keystroke and has to stay visible meanwhile.
    load: () => import('./photo/TextNodeEditor').then(m => m.TextNodeEditor),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false, radius: 0, maskStyle: { background: 'transparent' } },
  },
  [PopupId.CropPopup]: {
    // Like the text sheet, it is left through its own title bar and not by a press on the mask.
    load: () => import('./photo/CropSheet').then(m => m.CropSheet),
    container: 'mask',
    options: { disableMaskClose: true },
    statusBar: 'light',
  },
}
