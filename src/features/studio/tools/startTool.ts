import { isPhotoTool, StudioTool } from '#/domain/runs/model/studioTools'
import { pickToolPhoto } from '#/domain/runs/tools/pickToolPhoto'
import { isToolUsed } from '#/domain/runs/tools/usedTools'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { pickOwnVideo } from '../faceswap/pickOwnVideo'
import { reportToolIntention } from './reportToolIntention'

/** The tools that have a page of their own. */
const PAGES: { [tool: string]: (() => void) | undefined } = {
  [StudioTool.FaceSwap]: () => openStack(PopupId.FaceSwapFeedPopup, {}),
  [StudioTool.VideoGenerate]: () => openStack(PopupId.AiVideoFeedPopup),
  [StudioTool.OrvoEmoji]: () => openStack(PopupId.AIEmoji, { source: 'studio_emoji_icon' }),
  [StudioTool.IDPhoto]: () => openStack(PopupId.IDPhoto, { source: 'studio_idPhoto_icon' }),
  [StudioTool.DressUp]: () => openStack(PopupId.DressUp, { source: 'studio_dressup_icon' }),
}

/** Opens a tool. Who has used it before goes straight to their photos, which browsers show for a fresh touch only. */
export function startTool(tool: string): void {
  const isKnown = isToolUsed(tool) && navigator.userActivation?.isActive !== false
  const openPage = PAGES[tool]
  if (openPage) openPage()
  else if (tool === StudioTool.CustomFaceSwap)
    isKnown ? pickOwnVideo() : openStack(PopupId.CustomFaceSwapPopup)
  else if (isPhotoTool(tool) && isKnown) {
    reportToolIntention(tool)
    pickToolPhoto(tool)
  } else openStack(PopupId.AtomicIntroduce, { type: tool })
}
