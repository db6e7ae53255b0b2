import { hasCredits } from '#/account/hasCredits'
import { type PhotoTool, StudioTool } from '#/domain/runs/model/studioTools'
import {
  checkInstall,
  checkLogin,
  checkOpenTasks,
  currentPress,
  NO_CREDITS,
  type Refusal,
  refusePress,
} from '#/domain/runs/start/refuseRun'
import { pickFile } from '#/foundation/media/pickFile'
import { PopupId } from '#/foundation/popupIds'
import { isPopupOpen, openStack } from '#/navigation/popupStack'
import { ACCEPTED_MIME_TYPES } from '#/ui-kit/controls/acceptedMimeTypes'
import { markToolUsed } from './usedTools'

/**
 * Lets the user choose a photo for a tool. What would keep the tool from running is said before, not after, and what
 * can be bought leads on to the photos by itself.
 */
export function pickToolPhoto(tool: PhotoTool, onPick = (file: File) => openTool(tool, file)): void {
  const refusal = findRefusal()
  if (refusal) {
    const { tell, isForSale } = refusal
    refusePress(currentPress(), tell, isForSale ? () => goOn(tool, onPick) : undefined)
    return
  }
  markToolUsed(tool)
  pickFile(ACCEPTED_MIME_TYPES.plainImage, onPick)
}

/** Starts the tool on a photo, on a screen of its own. */
export function openTool(tool: PhotoTool, file: File): void {
  if (tool === StudioTool.AiBackground || tool === StudioTool.AiBackgroundSegment)
    openStack(PopupId.AiBackground, { file })
  else openStack(PopupId.OnceStepImageEditor, { file, type: tool })
}

const findRefusal = (): Refusal | undefined =>
  checkInstall() ?? checkLogin('none') ?? (hasCredits() ? checkOpenTasks() : NO_CREDITS)

/** Browsers open the photos only for a fresh touch. Without one, the tool's own page has the button for it. */
function goOn(tool: PhotoTool, onPick: (file: File) => void): void {
  if (navigator.userActivation?.isActive !== false) pickToolPhoto(tool, onPick)
  else if (!isPopupOpen(PopupId.AtomicIntroduce) && !isPopupOpen(PopupId.OnceStepImageEditor))
    openStack(PopupId.AtomicIntroduce, { type: tool })
}
