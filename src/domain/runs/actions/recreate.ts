import { readObject } from '#/domain/apps/model/storedParam'
import { taskImageToPublication } from '#/domain/apps/model/taskImageToPublication'
import { isAppKind, type Result } from '#/domain/runs/model/readResult'
import { isPhotoTool, StudioTool } from '#/domain/runs/model/studioTools'
import { TaskType } from '#/domain/runs/model/taskTypes'
import { parseReVideoParam } from '#/domain/runs/model/toolParams'
import type { RunSource } from '#/domain/runs/start/AppRun'
import { pickToolPhoto } from '#/domain/runs/tools/pickToolPhoto'
import { cutOut, findUpscaleRefusal, sharpen, upscaleVideo } from '#/domain/runs/tools/runToolOnResult'
import type { SwapParams, ToolBody } from '#/foundation/api/records/runs'
import { VideoResolution } from '#/foundation/config/formConstants'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'

interface RecreateOptions {
  /** What asks for it; the run form leads back there. */
  source?: RunSource
  /** Fills the form with what this result was made from. */
  hasInitParam?: boolean
  /** Puts the user's own latest photo and avatar in place of the result's. */
  needReplaceParam?: boolean
}

/**
 * Makes a result once more. Runs of apps go through their form, so nothing is paid for unasked; only the tools that ask
 * for nothing start at once.
 */
export function recreate(image: Result, options: RecreateOptions = {}): void {
  const popup = recreatePopup(image)
  if (popup === undefined) rerunTool(image)
  else openRecreatePopup(popup, image, options)
}

/** The way back to the form or the tool of a result may lead through a screen that does not exist yet. */
export function canRecreate(image: Result): boolean {
  const popup = recreatePopup(image)
  return popup === undefined || isScreenBuilt(popup)
}

/** Where a result is made once more; nothing for tools that need no new input. */
function recreatePopup({ kind }: Result) {
  if (isAppKind(kind)) return PopupId.AppDetail
  switch (kind) {
    case TaskType.VIDEO_SWAP_GENERATE:
      return PopupId.FaceSwapGenerate
    case TaskType.CHANGE_BACKGROUND:
    case TaskType.CHANGE_BACKGROUND_SEGMENT:
      return PopupId.AiBackground
    case TaskType.SIMPLE_GENERATE_VIDEO:
      return PopupId.ReVideoPopup
    case TaskType.VIDEO_ENHANCE_RESOLUTION:
    case TaskType.SEGMENT:
    case TaskType.ENHANCE_RESOLUTION:
      return undefined
    default:
      return PopupId.OnceStepImageEditor
  }
}

function rerunTool(image: Result) {
  const { imageId, imageParamList, videoSpecs } = readObject<ToolBody>(image.param) ?? {}
  if (image.kind === TaskType.VIDEO_ENHANCE_RESOLUTION) {
    const resolution = videoSpecs?.resolution ?? VideoResolution.SD
    if (imageId)
      void upscaleVideo({ id: imageId, traceId: image.traceId }, resolution, findUpscaleRefusal(resolution))
    return
  }
  // What was made from a photo of the user's own names no earlier result.
  const input = imageId ? { imageId } : { imageParamList }
  void (image.kind === TaskType.SEGMENT ? cutOut(image, input) : sharpen(image, input))
}

function openRecreatePopup(
  popup: NonNullable<ReturnType<typeof recreatePopup>>,
  image: Result,
  options: RecreateOptions,
) {
  switch (popup) {
    case PopupId.AppDetail: {
      const { source, hasInitParam, needReplaceParam } = options
      const data = taskImageToPublication(image)
      openStack(popup, { data, source, initParam: hasInitParam ? image.param : undefined, needReplaceParam })
      return
    }
    case PopupId.FaceSwapGenerate: {
      const { templateId = '', ...param } = readObject<SwapParams>(image.param) ?? {}
      openStack(popup, { templateId, source: 'task', initParam: { templateId, ...param }, ...param })
      return
    }
    case PopupId.ReVideoPopup: {
      const video = parseReVideoParam(image.param)
      const { traceId } = image
      if (video) openStack(popup, { imageId: video.imageId, traceId, imageUrl: video.images[0] ?? '' })
      return
    }
    case PopupId.AiBackground:
      pickToolPhoto(StudioTool.AiBackground)
      return
    default: {
      const type = readObject<ToolBody>(image.param)?.typeName
      if (type && isPhotoTool(type)) pickToolPhoto(type)
    }
  }
}
