import { isFaceSwapCategory, isVideoCategory } from '#/domain/apps/model/appCategory'
import { nodeToFormItems } from '#/domain/apps/model/appGraph'
import { isNodeApp } from '#/domain/apps/model/appKind'
import { nodeParamToForm } from '#/domain/apps/model/nodeParams'
import { parseSizeTag } from '#/domain/apps/model/resultSize'
import { readObject } from '#/domain/apps/model/storedParam'
import type { Id } from '#/foundation/api/records/common'
import type { StoredFile } from '#/foundation/api/records/files'
import type { SwapParams } from '#/foundation/api/records/runs'
import type { ResultImage, Task } from '#/foundation/api/records/tasks'
import { appImageUrl, joinStaticBase, videoTemplateUrl } from '#/foundation/media/assetUrls'
import { isVideoUrl } from '#/foundation/media/mediaInfo'
import { listInputs, parseInputs, type RunInput, type RunInputs, type StoredCreation } from './runInputs'
import { taskTypeToTool } from './studioTools'
import { type SourceType, sourceTypeTaskType, TaskState, TaskType } from './taskTypes'
import {
  parseAtomicParam,
  parseChangeBackgroundParam,
  parseFaceSwapParam,
  parseVideoEnhanceParam,
  videoEnhanceEntries,
} from './toolParams'

/** What is known of a run apart from its results. */
export type TaskFacts = Omit<Task, 'images' | 'type' | 'state'> & {
  type: TaskType
  state: TaskState
  isSuccess: boolean
  /** It has ended, well or not. */
  isDone: boolean
  isPending: boolean
}

/** One of the two files of an enhanced picture. */
type PairFile = { id: Id; url: string }

type Files = {
  /** The file itself, picture or video. This and the addresses below are empty until there is something to see. */
  url: string
  /** The picture to show: of a video, its cover. */
  stillUrl: string
  watermarkUrl: string
}

type ResultFacts = Files & {
  /** What is still being made goes by its task. */
  id: Id
  task: TaskFacts
  /** What made it; in a task of several kinds, this one. */
  kind: TaskType
  /** The app, the tool or the template that made it, as events and counts of downloads name it. */
  makerId?: string
  isVideo: boolean
  width: number
  height: number
  /** What it was made from, at a glance; `listResultInputs` has it all. */
  inputs: RunInputs
  /** The picture as it came out first, and its better copy, whichever of them this is. */
  plain: PairFile
  enhanced?: PairFile
}

/**
 * What a run has made, or is making: the server's record with all that screens ask of it. It is plain data. Whoever changes
 * a field of the record has it read again.
 */
export type Result<Picture extends ResultImage = ResultImage> = Picture & ResultFacts

/** Reads a picture of a task. Without one, it is the finished result of a run of which nothing else is known. */
export function readResult<Picture extends ResultImage>(image: Picture, task?: TaskFacts): Result<Picture> {
  const kind = task && task.type !== TaskType.COMPOSITE_GENERATE ? task.type : kindOfPicture(image)
  const facts = task ?? taskOfPicture(image, kind)
  const files = hasFiles(facts) || kind === TaskType.OPTIMIZE ? findFiles(image, kind, facts) : NO_FILES
  const id = image.id ?? facts.id
  return {
    ...image,
    ...files,
    id,
    task: facts,
    kind,
    makerId: nameMaker(image, kind),
    isVideo: kind === TaskType.VIDEO_SWAP_GENERATE || isVideoUrl(image.image),
    ...parseSizeTag(image.creationInfo),
    inputs: readInputs(image, kind),
    ...readPair(image, kind, { id, url: files.url }),
  }
}

/** Everything that went into a result, one entry for each input that was given something. */
export const listResultInputs = (result: Result): RunInput[] =>
  listAllInputs(result).filter(({ image, text, videoSrc }) => image || text || videoSrc)

function listAllInputs({ kind, ...image }: Result): RunInput[] {
  if (isAppKind(kind)) return listInputs(toCreation(image))
  if (kind === TaskType.VIDEO_ENHANCE_RESOLUTION) return videoEnhanceEntries(image.param, image.id)
  return [{ key: image.id, compType: 'image', image: image.inputs.images[0] }]
}

/** The stored pictures that a result of an app was made from, the photo first: another form takes them as they are. */
export const listResultPhotos = ({ param }: Result): StoredFile[] =>
  (nodeParamToForm(param).cnet ?? []).flatMap(({ imageUrl, path = '' }) =>
    imageUrl ? [{ filename: imageUrl, path }] : [],
  )

/** The inputs of a result whose app was never published: its record lacks the form, which is still open in the editor. */
export const readDraftInputs = (work: Result, form: string): RunInputs =>
  work.appInfo?.form ? work.inputs : parseInputs({ param: work.param, form })

const APP_KINDS = [
  TaskType.GENERATE,
  TaskType.VIDEO_GENERATE,
  TaskType.FACE_SWAP_NEW,
  TaskType.COMPOSITE_GENERATE,
  TaskType.OPTIMIZE,
  TaskType.NODE_GENERATE,
]

/** Runs of apps and their enhancements; all others are those of the studio's tools. */
export const isAppKind = (kind: TaskType): boolean => APP_KINDS.includes(kind)

function kindOfPicture(image: ResultImage): TaskType {
  const kind = sourceTypeTaskType[image.sourceType as SourceType] ?? TaskType.GENERATE
  if (kind !== TaskType.GENERATE) return kind
  if (image.relatedImage) return TaskType.OPTIMIZE
  return image.appInfo?.type === 'node' ? TaskType.NODE_GENERATE : kind
}

function taskOfPicture({ id = '', appInfo }: ResultImage, kind: TaskType): TaskFacts {
  const category = appInfo?.appCategory
  const ofFaceSwap = isFaceSwapCategory(category) ? TaskType.FACE_SWAP_NEW : kind
  return readTaskFacts({ id, type: isVideoCategory(category) ? TaskType.VIDEO_GENERATE : ofFaceSwap })
}

const NO_TASK = {
  id: '',
  traceId: '',
  tranceId: '',
  type: TaskType.GENERATE,
  state: TaskState.FINISH,
  readState: 0 as const,
  existsFeedback: false,
  processTime: 0,
  originProcessTime: 0,
}

/** A task may come with less than the server's record. */
export function readTaskFacts(json: Partial<Task>): TaskFacts {
  const known = Object.fromEntries(Object.entries(json).filter(([, value]) => value != null))
  const { images: _read, ...task } = { ...NO_TASK, ...(known as Partial<Task>) }
  const { state } = task
  return {
    ...task,
    isSuccess: state === TaskState.FINISH,
    isDone: state === TaskState.FINISH || state === TaskState.FAILURE,
    isPending: state === TaskState.GOING || state === TaskState.WAIT,
  }
}

const NO_FILES: Files = { url: '', stillUrl: '', watermarkUrl: '' }
const ENHANCED_VIDEO_FOLDER = 'assets/atomic_power/res/'

/** What was deleted elsewhere had been finished once. */
const hasFiles = ({ state }: TaskFacts) => state === TaskState.FINISH || state === TaskState.DELETED

/** Each kind of run keeps its files elsewhere. */
function findFiles(image: ResultImage, kind: TaskType, task: TaskFacts): Files {
  const { appId, appVersionId, path = '', cover, watermark } = image
  const inApp = (file?: string) => appImageUrl(appId, appVersionId, file)
  const inTemplates = (file?: string) => (file ? videoTemplateUrl(file) : '')
  const ofTool = { url: joinStaticBase(path), stillUrl: joinStaticBase(path), watermarkUrl: inApp(watermark) }
  switch (kind) {
    case TaskType.OPTIMIZE: {
      // While it runs, and when it fails, the plain picture is shown.
      const url = hasFiles(task) ? inApp(image.image) : urlOfPicture(image.relatedImage)
      return { url, stillUrl: url, watermarkUrl: hasFiles(task) ? inApp(watermark) : '' }
    }
    case TaskType.VIDEO_SWAP_GENERATE:
      return {
        url: inTemplates(image.image),
        stillUrl: inTemplates(cover),
        watermarkUrl: inTemplates(watermark),
      }
    case TaskType.SIMPLE_GENERATE_VIDEO: {
      const folder = path.includes('mp4') ? path.slice(0, path.lastIndexOf('/') + 1) : ''
      return folder ? { ...ofTool, stillUrl: joinStaticBase(folder + (cover ?? '')) } : ofTool
    }
    case TaskType.VIDEO_ENHANCE_RESOLUTION:
      return { ...ofTool, stillUrl: cover ? joinStaticBase(ENHANCED_VIDEO_FOLDER + cover) : '' }
    default:
      if (!isAppKind(kind)) return ofTool
      return {
        url: inApp(image.image),
        stillUrl: inApp(cover || image.image),
        watermarkUrl: inApp(watermark),
      }
  }
}

const urlOfPicture = (image?: ResultImage) => appImageUrl(image?.appId, image?.appVersionId, image?.image)

function readPair(image: ResultImage, kind: TaskType, own: PairFile) {
  const { relatedImage, isOptimizeImage } = image
  const other = relatedImage?.id ? { id: relatedImage.id, url: urlOfPicture(relatedImage) } : undefined
  if (isOptimizeImage) return { plain: other ?? { id: own.id, url: '' }, enhanced: own }
  // One that is still being made stands in no pair yet.
  return other && kind === TaskType.OPTIMIZE && !image.id
    ? { plain: other, enhanced: undefined }
    : { plain: own, enhanced: other }
}

function nameMaker({ appId, param }: ResultImage, kind: TaskType): string | undefined {
  if (isAppKind(kind)) return appId
  return kind === TaskType.VIDEO_SWAP_GENERATE
    ? readObject<SwapParams>(param)?.templateId
    : taskTypeToTool[kind]
}

function readInputs(image: ResultImage, kind: TaskType): RunInputs {
  switch (kind) {
    case TaskType.VIDEO_SWAP_GENERATE:
      return parseFaceSwapParam(image.param)
    case TaskType.CHANGE_BACKGROUND:
    case TaskType.CHANGE_BACKGROUND_SEGMENT:
      return parseChangeBackgroundParam(image.param)
    case TaskType.VIDEO_ENHANCE_RESOLUTION:
      return parseVideoEnhanceParam(image.param)
    default:
      if (!isAppKind(kind)) return parseAtomicParam(image.param)
      return { ...parseInputs(toCreation(image)), themeColor: image.themeColor }
  }
}

/** The parameters and the form of a workflow app as a form app has them. */
function toCreation({ param, appInfo }: Pick<ResultImage, 'param' | 'appInfo'>): StoredCreation {
  if (!appInfo || !isNodeApp(appInfo)) return { param, form: appInfo?.form }
  return {
    param: JSON.stringify(nodeParamToForm(param)),
    form: JSON.stringify(nodeToFormItems(appInfo.node)),
  }
}
