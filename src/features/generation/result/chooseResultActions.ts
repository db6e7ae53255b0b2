/*
 * Decides which buttons a result gets, and in which order. The state of its task is judged first;
 * then task type, source type, app category and user scene are tried in turn until one of them
 * settles the list of tools. The offers come in at two points: the watermark is filtered out of
 * the finished list, while upscaling is decided where a video is recognised. Nothing is stored or
 * reported here, so the same result and offers give the same list.
 */
import { getFormItemTypes } from '#/domain/apps/model/abilityName'
import { isFaceSwapCategory, isVideoCategory } from '#/domain/apps/model/appCategory'
import type { Result } from '#/domain/runs/model/readResult'
import { SourceType, TaskState, TaskType } from '#/domain/runs/model/taskTypes'
import { UserScene } from '#/foundation/api/userSceneApi'
import { VideoResolution } from '#/foundation/config/formConstants'
import { isVideoFileName } from '#/foundation/media/mediaInfo'

/**
 * The table of handlers is typed by this union, less the three names that open an album, so a new
 * name does not compile until it has a handler there.
 */
export type ResultActionType =
  | 'reCreate'
  | 'album'
  | 'filter'
  | 'background'
  | 'clearPic'
  | 'watermark'
  | 'cutout'
  | 'aiVideo'
  | 'addText'
  | 'resolution'
  | 'fhd'

/** What the user's plan leaves to be wished for. */
type ResultOffers = {
  /** The mark can be taken off. */
  hasWatermark: boolean
  /** Videos can be had in a higher resolution. */
  canUpscale: boolean
}

/**
 * These lists are shared constants and `chooseTools` returns them as they are, so they must not be
 * changed in place. The caller builds a new array from them.
 */
const PICTURE_TOOLS: ResultActionType[] = ['clearPic', 'watermark', 'aiVideo', 'cutout']
const DRESS_UP_TOOLS: ResultActionType[] = ['album', 'clearPic', 'watermark', 'aiVideo']
const ID_PHOTO_TOOLS: ResultActionType[] = ['filter', 'clearPic', 'watermark', 'aiVideo']
const EMOJI_TOOLS: ResultActionType[] = ['clearPic', 'addText', 'watermark', 'aiVideo']
const EMOJI_SHEET_TOOLS: ResultActionType[] = ['clearPic', 'addText', 'aiVideo']

/** What can be done with a result, the likeliest first. */
export function chooseResultActions(image: Result, offers: ResultOffers): ResultActionType[] {
  const { state } = image.task
  // A failed run has no picture to work on, but its inputs can still be used again.
  if (state === TaskState.FAILURE) return ['reCreate']
  if (state !== TaskState.FINISH) return []
  const tools = chooseTools(image, offers)
  // Filtering here, once, lets the lists name 'watermark' without regard to the user's plan.
  return ['reCreate', ...tools.filter(tool => tool !== 'watermark' || offers.hasWatermark)]
}

function chooseTools(image: Result, offers: ResultOffers): ResultActionType[] {
  const { task, appInfo } = image
  // Stands before the switch, so that a sharpened picture is not offered sharpening again,
  // whatever its source type says.
  if (task.type === TaskType.OPTIMIZE) return ['watermark', 'aiVideo', 'cutout']
  // There is no default: a source type that is not listed goes on to the checks of category and
  // scene below.
  switch (image.sourceType) {
    case SourceType.ENHANCE_RESOLUTION:
      return ['watermark', 'aiVideo', 'cutout']
    case SourceType.SEGMENT:
      return ['watermark']
    case SourceType.BACKGROUND:
      return ['background', ...PICTURE_TOOLS]
    case SourceType.RECOLOR:
    case SourceType.BACKGROUND_SEGMENT:
      return PICTURE_TOOLS
    case SourceType.AIVideo:
    case SourceType.Faceswap:
      return []
    case SourceType.VIDEO_ENHANCE_RESOLUTION:
      return chooseUpscale(image, offers)
  }
  const category = appInfo?.appCategory
  if (category === '1') return chooseUpscale(image, offers)
  // Videos of category '1' have left by now; the rest get no tools. The file name catches a video
  // whose category does not give it away.
  if (isVideoCategory(category) || isFaceSwapCategory(category) || isVideoFileName(image.image)) return []
  switch (image.userScene) {
    case UserScene.Emoji:
      return image.sourceType === SourceType.COMPOSITE_GENERATE ? EMOJI_SHEET_TOOLS : EMOJI_TOOLS
    case UserScene.IDPhoto:
      return ID_PHOTO_TOOLS
    case UserScene.DressUp:
      return DRESS_UP_TOOLS
  }
  // Letters don't survive being moved or cut out.
  const hasWordArt = getFormItemTypes(appInfo?.form).includes('wordArt')
  return hasWordArt ? ['clearPic', 'watermark'] : PICTURE_TOOLS
}

/**
 * Offers one step at most. HD leads to 'fhd', full HD to nothing, and a lower or unknown
 * resolution to 'resolution', where the user chooses.
 */
function chooseUpscale({ inputs }: Result, { canUpscale }: ResultOffers) {
  const { videoResolution } = inputs
  if (!canUpscale || videoResolution === VideoResolution.FHD) return []
  const next: ResultActionType = videoResolution === VideoResolution.HD ? 'fhd' : 'resolution'
  return [next]
}
