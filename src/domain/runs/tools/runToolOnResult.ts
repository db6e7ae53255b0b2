import { hasCredits } from '#/account/hasCredits'
import { UserType } from '#/account/model/userType'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { getTraceInfo } from '#/analytics/context/loggingContext'
import { taskContexts } from '#/analytics/context/taskContexts'
import { appClickOrigin } from '#/analytics/context/trackingOrigins'
import { PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { purchaseReason } from '#/analytics/purchases/purchaseReason'
import { tracker } from '#/analytics/tracker'
import { openSubscriptionHalfPopup } from '#/domain/plans/purchasePopupDispatcher'
import type { Result } from '#/domain/runs/model/readResult'
import { StudioTool } from '#/domain/runs/model/studioTools'
import { abilityOfTaskType } from '#/domain/runs/model/taskDisplay'
import type { Id } from '#/foundation/api/records/common'
import type { ToolBody } from '#/foundation/api/records/runs'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { VideoResolution } from '#/foundation/config/formConstants'
import type { RunAnswer } from '../start/RunAnswer'
import { checkOpenTasks, currentPress, NO_CREDITS, type Refusal, refuseRun } from '../start/refuseRun'
import { describeStart, runTool } from './runTool'

/** The new task shows itself by then; until then another tap is a second tap, not a second wish. */
const ARRIVAL_MS = 1500

/** An earlier result, or pictures that were uploaded for the tool. */
type ToolInput = Pick<ToolBody, 'imageId' | 'imageParamList'>

/** A finished picture or film, and the run that made it. */
type Finished = Pick<Result, 'id' | 'traceId'>

/** Cuts out what a result shows. With an `input`, what it was made from is cut out once more. */
export function cutOut(image: Result, input?: ToolInput): Promise<RunAnswer> {
  tracker.action.cutout_function_click(describeClick(image))
  const refusal = findToolRefusal()
  const { cutoutNewIsRead, setCutoutNewIsRead } = useUserBehaviorStore.getState()
  if (!refusal && !cutoutNewIsRead) {
    setCutoutNewIsRead(true)
    tracker.action.is_read({ scene: 'cutout_new' })
  }
  return runToolOnResult({
    ...{ image, refusal, isAgain: input !== undefined, again: () => cutOut(image, input) },
    body: { typeName: StudioTool.CutOutPro, ...(input ?? { imageId: image.id }) },
  })
}

/** For tools that cost the highest plan nothing. */
function findToolRefusal(): Refusal | undefined {
  const needsNoCredits = useCreditsStore.getState().isPremiumVIP
  return needsNoCredits || hasCredits() ? checkOpenTasks() : NO_CREDITS
}

/** Makes a result larger and sharper; with an `input`, what it was made from. */
export function sharpen(image: Result, input?: ToolInput): Promise<RunAnswer> {
  const current_tab = appClickOrigin()
  const click = describeClick(image)
  purchaseReason.noteTraceInfo(click.trace_info)
  tracker.action.enhancement({ current_tab, ...click })
  return runToolOnResult({
    ...{ image, refusal: findSharpenRefusal(), isAgain: input !== undefined },
    body: { typeName: StudioTool.ClearPic, ...(input ?? { imageId: image.id }) },
    again: () => sharpen(image, input),
    enhancementLocation: current_tab,
  })
}

function findSharpenRefusal(): Refusal | undefined {
  if (!hasCredits()) return NO_CREDITS
  if (useCreditsStore.getState().getUserType() === UserType.FREE) {
    return {
      reason: 'members',
      tell: () => openSubscriptionHalfPopup(PaywallReason.EnhanceImage, PaymentLocation.enhanceImage),
      isForSale: true,
    }
  }
  return checkOpenTasks()
}

/** Sets a result in motion. `again` begins anew after a purchase. */
export function animatePicture(
  image: Finished,
  { prompt, soundId }: { prompt: string; soundId: Id | '' },
  again: () => Promise<RunAnswer>,
): Promise<RunAnswer> {
  const typeName = StudioTool.AiVideo
  tracker.action.generate_intention({
    ability_name: typeName,
    object_type: 'video',
    generate_location: 'create',
    origin: 'task_list',
  })
  const audioDataType = { selectId: soundId }
  const body: ToolBody = { typeName, imageId: image.id, refPrompt: prompt, audioDataType }
  return runToolOnResult({ image, body, refusal: findToolRefusal(), again })
}

/** Makes a video once more in a higher resolution. `refusal`: what `findUpscaleRefusal` has found. */
export function upscaleVideo(
  image: Finished,
  resolution: VideoResolution,
  refusal: Refusal | undefined,
  /** Without it, the video is made again as it was. */
  again?: () => Promise<RunAnswer>,
): Promise<RunAnswer> {
  const typeName = StudioTool.VideoEnhanceResolution
  const body: ToolBody = { typeName, imageId: image.id, videoSpecs: { resolution } }
  return runToolOnResult({ image, body, refusal, again, isAgain: !again })
}

export function findUpscaleRefusal(
  resolution: VideoResolution,
  /** Where a plan is offered. */
  location = PaymentLocation.Resolution,
): Refusal | undefined {
  if (useCreditsStore.getState().getUserType() === UserType.FREE) {
    return {
      reason: 'resolution',
      tell: () => openSubscriptionHalfPopup(PaywallReason.Resolution, location),
      isForSale: true,
    }
  }
  return hasCredits('generate', upscaleCost(resolution)) ? checkOpenTasks() : NO_CREDITS
}

/** Credits that a sharper copy of a video takes. */
export const upscaleCost = (target?: VideoResolution) => (target === VideoResolution.FHD ? 2 : 1)

const describeClick = (image: Result) => ({
  user_scene: userSceneName(image),
  ability_name: abilityOfTaskType(image.task.type),
  location2: 'task',
  trace_info: getTraceInfo(image.appId),
})

/** The runs on their way. Each costs credits, so none is started twice by an eager finger. */
const running = new Set<string>()

interface ResultRun {
  image: Finished
  body: ToolBody
  refusal: Refusal | undefined
  /** Begins anew after a purchase. */
  again?: () => Promise<RunAnswer>
  /** The result itself is made once more. */
  isAgain?: boolean
  enhancementLocation?: string
}

async function runToolOnResult(run: ResultRun): Promise<RunAnswer> {
  const { image, body, refusal, again, isAgain, enhancementLocation } = run
  if (refusal) return refuseRun(currentPress(), refusal, again)
  const key = JSON.stringify(body)
  if (running.has(key)) return { refused: { reason: 'running' } }
  running.add(key)
  // It counts to where the run began whose result it changes.
  const { generateLocation = '', generatePlace = '' } = taskContexts.of(image.traceId)
  const origin = { generateLocation, generatePlace, isRegenerate: isAgain ? 'recreate' : 'create' }
  const start = { ...describeStart(origin), enhancementLocation }
  const answer = await runTool(body, { start, again })
  if (answer.task) void useCreditsStore.getState().fetchProperty()
  setTimeout(() => running.delete(key), ARRIVAL_MS)
  return answer
}
