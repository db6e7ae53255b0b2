/*
 * Sends a user's picture to a studio tool and tells the caller how it went. Both exported
 * functions wrap their preparation in a callback and pass it to runTool, which runs it, posts the
 * resulting body through atomicGenerate and then records the click. Failures in preparing or
 * sending reach onError instead of rejecting the promise. When the user changes on the way, the
 * run ends silently, with no callback and no click recorded. The tracking fields live on
 * trackRecorder.source, which is shared between runs.
 */
import { trackGenerateButtonClick } from '#/analytics/actionReports'
import { tagContext } from '#/analytics/context/loggingContext'
import { generateLocation, generateMode } from '#/analytics/context/trackingOrigins'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import { StudioTool } from '#/domain/runs/model/studioTools'
import type { FileName, Folder, Id, Path, TraceId } from '#/foundation/api/records/common'
import type { ToolBody } from '#/foundation/api/records/runs'
import { resourceMiscApi } from '#/foundation/api/resourceMiscApi'
import { i18n } from '#/foundation/i18n/i18n'
import { joinStaticBase } from '#/foundation/media/assetUrls'
import { compressImage } from '#/foundation/media/compressImage'
import { digestFile } from '#/foundation/media/digestFile'
import { loadImage } from '#/foundation/media/drawImage'
import { uploadTypedImage } from '#/foundation/net/uploadTypedImage'
import { watchUser } from '#/foundation/state/currentUser'
import { atomicGenerate } from './atomicGenerate'
import {
  checkImageFileSize,
  checkImageResolution,
  type ToolImageError,
  ToolImageErrorCode,
  tooHeavy,
} from './checkToolImage'

/** Tools that take a picture of the user's own. */
type PhotoTool =
  | StudioTool.CutOutPro
  | StudioTool.ClearPic
  | StudioTool.OldPicColor
  | StudioTool.AiBackground
  | StudioTool.AiBackgroundSegment

/**
 * Neither callback is called once the user has changed, so a caller must not count on hearing the
 * end of each run.
 */
type Callbacks = {
  onCreate: (traceId: TraceId) => void
  /** What went wrong, with words for the user where there are any. */
  onError: (error: ToolImageError) => void
  /** Repeats an earlier run. */
  isRegen?: boolean
}

type PhotoRun = Callbacks & {
  file: File
  type: PhotoTool
  /** The picture can be shown while the run goes on. */
  onFileLoaded?: (objectUrl: string) => void
}

const MAX_BACKGROUND_PX = 4095

/** Runs a tool on a photo that the user has picked. */
export function runToolOnPhoto({ file, type, onFileLoaded, ...callbacks }: PhotoRun): Promise<void> {
  // Uploading inside the callback lets runTool note the user and the tracking fields first, and
  // lets its catch turn a refused picture into onError.
  return runTool(type, callbacks, async () => {
    const objectUrl = URL.createObjectURL(file)
    // Called before the checks, so also for a picture that is then refused.
    onFileLoaded?.(objectUrl)
    return { typeName: type, imageParamList: [await uploadToolImage(file, objectUrl, type, tooHeavy(type))] }
  })
}

type BackgroundRun = Callbacks &
  Partial<Pick<ToolBody, 'refPrompt' | 'refPromptWeight'>> & {
    frontground: { id: Id; url: string; src: FileName; path: Folder }
    /** One of those offered, or the user's own. */
    background?: Path | File
  }

/** Puts a cut-out picture before another background. */
export function runBackgroundTool(run: BackgroundRun): Promise<void> {
  // What remains in prompt is refPrompt and refPromptWeight, which go into the body unchanged.
  const { frontground, background, onCreate, onError, isRegen, ...prompt } = run
  const type = StudioTool.AiBackground
  return runTool(
    type,
    { onCreate, onError, isRegen },
    async () => {
      // Both are fetched side by side, and a failure of either stops the run before anything is
      // generated.
      const [front, back] = await Promise.all([measure(frontground.url), placeBackground(background)])
      // The cut-out is type 1 and the background type 2. Without a background the list holds the
      // cut-out alone.
      const imageParamList: ToolBody['imageParamList'] = [
        { imageUrl: frontground.src, path: frontground.path, ...front, type: 1 },
        ...(back ? [{ ...back, type: 2 as const }] : []),
      ]
      return { typeName: type, imageId: frontground.id, imageParamList, ...prompt }
    },
    nameBackground(background, prompt.refPrompt),
  )
}

async function runTool(
  tool: PhotoTool,
  { onCreate, onError, isRegen }: Callbacks,
  prepare: () => Promise<ToolBody>,
  imageType?: string,
) {
  const isSameUser = watchUser()
  const { source } = trackRecorder
  source.generateLocation = generateLocation()
  source.generatePlace = 'direct'
  source.isRegenerate = isRegen ? 'recreate' : generateMode()
  // Stays empty when the run fails: the task is then not noted, but the click is still tracked.
  let traceId: TraceId = ''
  try {
    const body = await prepare()
    // Nobody pays for what somebody else has asked for.
    if (!isSameUser()) return
    traceId = await atomicGenerate(body)
    if (!isSameUser()) return
    onCreate(traceId)
  } catch (error) {
    if (!isSameUser()) return
    onError(toToolError(error))
  }
  source.generateLocation = 'studio'
  if (traceId) trackRecorder.setTask(traceId, { generateLocation: 'studio' })
  if (imageType) trackRecorder.saveOneTime('image_type', imageType)
  trackGenerateButtonClick({
    generate_location: source.isRegenerate,
    app_id: '',
    short_id: '',
    button_type: 'normal',
    origin: 'studio',
    tag_id: tagContext().labelId,
    ability_name: tool,
    entry_point: source.generatePlace,
    object_type: 'image',
    trace_info: '',
    user_scene: '',
    ...(imageType && { image_type: imageType }),
  })
}

async function uploadToolImage(file: File, objectUrl: string, tool: PhotoTool, unreadable: ToolImageError) {
  const image = await loadImage(objectUrl)
  // The resolution is judged first, so a picture that fails both checks is refused for its
  // resolution.
  const problem = checkImageResolution(image, tool) ?? checkImageFileSize(file, tool)
  if (problem) throw problem
  // Any failure to read the file becomes the error that the caller chose: tooHeavy for a photo,
  // Unreadable for a background.
  const md5 = await digestFile(file).catch(() => {
    throw unreadable
  })
  // A picture that the server knows already is not sent again.
  const { data } = await resourceMiscApi.checkImageUploaded({ md5: [md5] })
  // One digest was asked for, so the first entry is its answer. An empty or missing list, or an
  // entry lacking name or folder, leads to an upload.
  const { filename, path: folder } = data?.list?.[0] ?? {}
  const [imageUrl, path] =
    filename && folder
      ? [filename, folder]
      : await uploadTypedImage(file, md5, { mediaType: tool, recent: false })
  return { imageUrl, path, ...sizeOf(image) }
}

async function placeBackground(background?: Path | File) {
  if (!background) return undefined
  if (typeof background === 'string') {
    // For 'bg/sea/a.png' the last slash is at 6, so split is 7: the path is 'bg/sea/' and the name
    // 'a.png'. Without a slash split is 0 and the path is empty.
    const split = background.lastIndexOf('/') + 1
    const size = await measure(joinStaticBase(background))
    return { imageUrl: background.slice(split), path: background.slice(0, split), ...size }
  }
  // Compressed first, so that the checks, the digest and the size sent all describe the file that
  // is uploaded.
  const file = await compressImage({ file: background, maxW: MAX_BACKGROUND_PX, maxH: MAX_BACKGROUND_PX })
  const objectUrl = URL.createObjectURL(file)
  try {
    const msg = i18n.get('Commercial_PlanB_UseInfo_Code_20100')
    const unreadable = { code: ToolImageErrorCode.Unreadable, msg }
    // The await matters: without it the URL would be revoked while the picture is still loading.
    return await uploadToolImage(file, objectUrl, StudioTool.AiBackground, unreadable)
  } finally {
    URL.revokeObjectURL(objectUrl)
  }
}

const sizeOf = ({ width, height }: HTMLImageElement) => ({ width: String(width), height: String(height) })
const measure = async (url: string) => sizeOf(await loadImage(url))

/**
 * The prompt makes a difference only beside the user's own file; an offered background is
 * 'recommend' with or without one.
 */
function nameBackground(background?: Path | File, refPrompt?: string) {
  if (!background) return 'customize_prompt'
  if (typeof background === 'string') return 'recommend'
  return refPrompt ? 'customize_prompt_ref_img' : 'customize_ref_img'
}

function toToolError(error: unknown): ToolImageError {
  // For an Error only its cause is searched for a code; other thrown values are searched
  // themselves. An Error with cause { code: 7 } gives that object, one without a cause gives
  // Unknown.
  const answer = error instanceof Error ? error.cause : error
  const hasCode = typeof answer === 'object' && answer !== null && 'code' in answer
  return hasCode ? (answer as ToolImageError) : { code: ToolImageErrorCode.Unknown }
}
