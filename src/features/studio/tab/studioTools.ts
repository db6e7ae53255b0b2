/*
 * Lists the studio's tools as plain data: which there are, in what order, under which title and
 * icon, and on which screen they work. Nothing is filtered here; whoever draws the lists drops
 * entries whose screen isn't built. PAID_TOOLS refers to the same tool ids, and its order has no
 * effect on a lookup by `includes`.
 */
import { StudioTool } from '#/domain/runs/model/studioTools'
import type { TextKey } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import type { IconName } from '#/ui-kit/icons/iconNames'

export interface ShownTool {
  /**
   * Also serves as the React key, so a tool may stand only once in each list.
   */
  tool: StudioTool
  /**
   * A key into the texts, translated only when the tool is drawn.
   */
  title: TextKey
  icon: IconName
  /** The screen that does the work: a tool without one is not shown. */
  screen: PopupId
}

/** In the order in which they stand. */
export const LARGE_TOOLS: ShownTool[] = [
  {
    tool: StudioTool.FaceSwap,
    title: 'Studio_Faceswap_Title',
    icon: 'studio-facewap',
    screen: PopupId.FaceSwapFeedPopup,
  },
  {
    tool: StudioTool.VideoGenerate,
    title: 'Studio_GenerateVideo_Title',
    icon: 'studio-aiVideo',
    screen: PopupId.AiVideoFeedPopup,
  },
]

/**
 * The first three share the screen OnceStepImageEditor, so they are shown or left out together;
 * the tool id alone tells them apart when one is started.
 */
export const TOOLS: ShownTool[] = [
  {
    tool: StudioTool.CutOutPro,
    title: 'Studio_CutOutPro_Title',
    icon: 'studio-cutout',
    screen: PopupId.OnceStepImageEditor,
  },
  {
    tool: StudioTool.ClearPic,
    title: 'Studio_ClearPic_Title',
    icon: 'studio-enhance',
    screen: PopupId.OnceStepImageEditor,
  },
  {
    tool: StudioTool.OldPicColor,
    title: 'Studio_OldPicColor_Title',
    icon: 'studio-recolor',
    screen: PopupId.OnceStepImageEditor,
  },
  {
    tool: StudioTool.OrvoEmoji,
    title: 'Studio_AIEmoji_Title',
    icon: 'base-smile',
    screen: PopupId.AIEmoji,
  },
  {
    tool: StudioTool.CustomFaceSwap,
    title: 'Simple_Custom_FaceSwap',
    icon: 'base-customface',
    screen: PopupId.CustomFaceSwapPopup,
  },
  {
    tool: StudioTool.IDPhoto,
    title: 'Studio_IDPhoto_Title',
    icon: 'studio-idPhoto',
    screen: PopupId.IDPhoto,
  },
  {
    tool: StudioTool.DressUp,
    title: 'Studio_Dressup_Title',
    icon: 'base-clothing',
    screen: PopupId.DressUp,
  },
  {
    tool: StudioTool.AiBackground,
    title: 'Studio_Background_Title',
    icon: 'studio-aiBg',
    screen: PopupId.AiBackground,
  },
]

/** These ask for a plan while `atomicPaymentTest` is on. */
export const PAID_TOOLS: StudioTool[] = [
  StudioTool.CustomFaceSwap,
  StudioTool.CutOutPro,
  StudioTool.DressUp,
  StudioTool.IDPhoto,
  StudioTool.ClearPic,
]
