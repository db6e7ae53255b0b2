import { readObject } from '#/domain/apps/model/storedParam'
import { taskImageToPublication } from '#/domain/apps/model/taskImageToPublication'
import type { SwapParams, ToolBody } from '#/foundation/api/records/runs'
import { VideoResolution } from '#/foundation/config/formConstants'
import { pickFile } from '#/foundation/media/pickFile'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'
import { ACCEPTED_MIME_TYPES } from '#/ui-kit/controls/acceptedMimeTypes'
import {
  ChangeBackgroundTask,
  FaceSwapVideoTask,
  SimpleVideoTask,
  VideoEnhanceTask,
} from './model/AtomicTask'
import { GenerateTask } from './model/GenerateTask'
import { isPhotoTool } from './model/studioTools'
import type { TaskRecord } from './model/TaskRecord'
import { TaskType } from './model/taskTypes'
import { parseReVideoParam } from './model/toolParams'
import type { RunSource } from './start/AppRun'
import type { TaskImage } from './tasks/useTaskList'
import { cutOut, findUpscaleRefusal, sharpen, upscaleVideo } from './tools/resultTools'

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
export function recreate(image: TaskImage, options: RecreateOptions = {}): void {
  const task = image.relatedTask
  const popup = recreatePopup(task)
  if (popup === undefined) rerunTool(image)
  else openRecreatePopup(popup, image, options)
}

/** The way back to the form or the tool of a result may lead through a screen that does not exist yet. */
export function canRecreate(task: TaskRecord): boolean {
  const popup = recreatePopup(task)
  return popup === undefined || isScreenBuilt(popup)
}

/** Where a result is made once more; nothing for tools that need no new input. */
function recreatePopup(task: TaskRecord) {
  if (task instanceof GenerateTask) return PopupId.AppDetail
  if (task instanceof FaceSwapVideoTask) return PopupId.FaceSwapGenerate
  if (task instanceof ChangeBackgroundTask) return PopupId.AiBackground
  if (task instanceof SimpleVideoTask) return PopupId.ReVideoPopup
  if (task instanceof VideoEnhanceTask) return undefined
  const needsPhoto = task.type !== TaskType.SEGMENT && task.type !== TaskType.ENHANCE_RESOLUTION
  return needsPhoto ? PopupId.OnceStepImageEditor : undefined
}

function rerunTool(image: TaskImage) {
  const task = image.relatedTask
  const { imageId, imageParamList, videoSpecs } = readObject<ToolBody>(image.param) ?? {}
  if (task instanceof VideoEnhanceTask) {
    const resolution = videoSpecs?.resolution ?? VideoResolution.SD
    if (imageId) void upscaleVideo(imageId, resolution, findUpscaleRefusal(resolution))
    return
  }
  // What was made from a photo of the user's own names no earlier result.
  const input = imageId ? { imageId } : { imageParamList }
  void (task.type === TaskType.SEGMENT ? cutOut(image, input) : sharpen(image, input))
}

function openRecreatePopup(
  popup: NonNullable<ReturnType<typeof recreatePopup>>,
  image: TaskImage,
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
      if (video) openStack(popup, { imageId: video.imageId, imageUrl: video.images[0] ?? '' })
      return
    }
    case PopupId.AiBackground:
      pickFile(ACCEPTED_MIME_TYPES.plainImage, file => openStack(popup, { file }))
      return
    default: {
      const type = readObject<ToolBody>(image.param)?.typeName
      if (type && isPhotoTool(type))
        pickFile(ACCEPTED_MIME_TYPES.plainImage, file => openStack(popup, { file, type }))
    }
  }
}
