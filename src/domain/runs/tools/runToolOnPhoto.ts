/*
 * Turns a local photo, or a cut-out picture and its background, into the body that a studio tool
 * expects, and starts the tool. Both entry points give `runPrepared` a function that measures and
 * uploads; it notes the origin, waits for the body, calls `runTool` and reports the click.
 * Failures on the way are thrown up to `runPrepared`, which answers them as a refusal with reason
 * `upload`. If the user changes meanwhile, a run not yet started is dropped and no click is
 * reported.
 */
import { trackGenerateButtonClick } from '#/analytics/actionReports'
import { generateMode } from '#/analytics/context/trackingOrigins'
import { type RunStart, trackRecorder } from '#/analytics/context/trackRecorder'
import { type PhotoTool, StudioTool } from '#/domain/runs/model/studioTools'
import type { FileName, Folder, Id, Path } from '#/foundation/api/records/common'
import type { ToolBody } from '#/foundation/api/records/runs'
import { i18n } from '#/foundation/i18n/i18n'
import { joinStaticBase } from '#/foundation/media/assetUrls'
import { compressImage } from '#/foundation/media/compressImage'
import { loadImage } from '#/foundation/media/drawImage'
import { storeFile } from '#/foundation/net/storeFile'
import { watchUser } from '#/foundation/state/currentUser'
import type { RunAnswer } from '../start/RunAnswer'
import {
  checkImageFileSize,
  checkImageResolution,
  type ToolImageError,
  ToolImageErrorCode,
  tooHeavy,
} from './checkToolImage'
import { describeStart, runTool } from './runTool'

interface PhotoRun {
  file: File
  type: PhotoTool
  /** Repeats an earlier run. */
  isRegen?: boolean
}

const MAX_BACKGROUND_PX = 4095

/** Runs a tool on a photo that the user has picked. Why there is no task is left to the screen to say. */
export function runToolOnPhoto({ file, type, isRegen }: PhotoRun): Promise<RunAnswer> {
  return runPrepared({ type, isRegen }, async () => {
    // Should the stored photo prove unreadable, the user is told of the tool's size limit.
    const image = await uploadToolImage(file, type, tooHeavy(type))
    return { typeName: type, imageParamList: [image] }
  })
}

type BackgroundRun = Pick<PhotoRun, 'isRegen'> &
  Partial<Pick<ToolBody, 'refPrompt' | 'refPromptWeight'>> & {
    frontground: { id: Id; url: string; src: FileName; path: Folder }
    /** One of those offered, or the user's own. */
    background?: Path | File
  }

/** Puts a cut-out picture before another background. */
export function runBackgroundTool(run: BackgroundRun): Promise<RunAnswer> {
  // What is left over in `prompt` goes into the request body as it is, so a field added to
  // `BackgroundRun` must be taken out here unless the body should carry it.
  const { frontground, background, isRegen, ...prompt } = run
  const type = StudioTool.AiBackground
  const imageType = nameBackground(background, prompt.refPrompt)
  return runPrepared({ type, isRegen, imageType }, async () => {
    // Both run side by side, and if either fails there is no run.
    const [front, back] = await Promise.all([measure(frontground.url), placeBackground(background)])
    // The cut-out comes first as type 1 and the background second as type 2. Without a background
    // the list holds the cut-out alone.
    const imageParamList: ToolBody['imageParamList'] = [
      { imageUrl: frontground.src, path: frontground.path, ...front, type: 1 },
      ...(back ? [{ ...back, type: 2 as const }] : []),
    ]
    return { typeName: type, imageId: frontground.id, imageParamList, ...prompt }
  })
}

type PreparedRun = Pick<PhotoRun, 'type' | 'isRegen'> & { imageType?: string }

async function runPrepared(run: PreparedRun, prepare: () => Promise<ToolBody>): Promise<RunAnswer> {
  // Taken before the first wait, so that later calls compare with the user who pressed.
  const isSameUser = watchUser()
  const isRegenerate = run.isRegen ? 'recreate' : generateMode()
  const origin = { generateLocation: 'studio', generatePlace: 'direct', isRegenerate }
  trackRecorder.noteRun(origin)
  // Also read before the wait: an upload takes time, and the user may be on another page when it
  // ends.
  const start = { ...describeStart(origin), image_type: run.imageType }
  let answer: RunAnswer
  try {
    const body = await prepare()
    // Nobody pays for what somebody else has asked for.
    if (!isSameUser()) return { refused: { reason: 'user' } }
    answer = await runTool(body, { start, explain: () => {} })
  } catch (problem) {
    answer = { refused: { reason: 'upload', problem } }
  }
  // The click is reported even if the run was refused or the upload failed.
  if (isSameUser()) report(run.type, start)
  return answer
}

function report(type: PhotoTool, start: RunStart) {
  // The names shift on the way out: `isRegenerate` is sent as `generate_location`,
  // `generateLocation` as `origin` and `generatePlace` as `entry_point`.
  const { generateLocation, generatePlace, isRegenerate, tag_id, image_type } = start
  trackGenerateButtonClick({
    generate_location: isRegenerate,
    app_id: '',
    short_id: '',
    button_type: 'normal',
    origin: generateLocation,
    location1: start.location1 || undefined,
    location2: start.location2 || undefined,
    tag_id,
    ability_name: type,
    entry_point: generatePlace,
    object_type: 'image',
    trace_info: '',
    user_scene: '',
    ...(image_type && { image_type }),
  })
}

/** Fails with what to tell the user. */
async function uploadToolImage(file: File, tool: PhotoTool, unreadable: ToolImageError) {
  const image = await loadFile(file)
  // Both checks come before the upload, so a refused photo is not sent. One that fails both is
  // refused for its pixels.
  const problem = checkImageResolution(image, tool) ?? checkImageFileSize(file, tool)
  if (problem) throw problem
  const { file: stored, refused } = await storeFile(file, { mediaType: tool })
  // The caller supplies the error for an unreadable file, since a photo and a background are
  // explained differently.
  if (refused) throw refused.isUnreadable ? unreadable : refused.problem
  return { imageUrl: stored.filename, path: stored.path, ...sizeOf(image) }
}

async function placeBackground(background?: Path | File) {
  if (!background) return undefined
  if (typeof background === 'string') {
    // Cuts behind the last slash, which stays with the folder: 'a/b/c.png' gives 'a/b/' and
    // 'c.png'. Without a slash the folder is empty and the whole string is the file name.
    const split = background.lastIndexOf('/') + 1
    const size = await measure(joinStaticBase(background))
    return { imageUrl: background.slice(split), path: background.slice(0, split), ...size }
  }
  // The checks and the upload get the compressed copy, not the file that the user chose.
  const file = await compressImage({ file: background, maxW: MAX_BACKGROUND_PX, maxH: MAX_BACKGROUND_PX })
  const msg = i18n.get('Commercial_PlanB_UseInfo_Code_20100')
  return uploadToolImage(file, StudioTool.AiBackground, { code: ToolImageErrorCode.Unreadable, msg })
}

async function loadFile(file: File) {
  const url = URL.createObjectURL(file)
  try {
    // The `await` matters: without it `finally` would revoke the address before the picture has
    // loaded. Unless revoked, the address keeps the file in memory, so this happens after a
    // failure too.
    return await loadImage(url)
  } finally {
    URL.revokeObjectURL(url)
  }
}

/**
 * The request body carries sizes as text: 2500 becomes '2500'.
 */
const sizeOf = ({ width, height }: HTMLImageElement) => ({ width: String(width), height: String(height) })
const measure = async (url: string) => sizeOf(await loadImage(url))

/**
 * Serves the click report only. A prompt makes a difference just for the user's own file; an
 * offered background is 'recommend' with or without one, and no background is 'customize_prompt'
 * even if the prompt is missing.
 */
function nameBackground(background?: Path | File, refPrompt?: string) {
  if (!background) return 'customize_prompt'
  if (typeof background === 'string') return 'recommend'
  return refPrompt ? 'customize_prompt_ref_img' : 'customize_ref_img'
}
