import { hasCredits } from '#/account/hasCredits'
import { UserType } from '#/account/model/userType'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { getTraceInfo } from '#/analytics/context/loggingContext'
import { appClickOrigin } from '#/analytics/context/trackingOrigins'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import { PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { tracker } from '#/analytics/tracker'
import { openPurchasePopup, openSubscriptionHalfPopup } from '#/domain/plans/purchasePopupDispatcher'
import { StudioTool } from '#/domain/runs/model/studioTools'
import { abilityOfTaskType } from '#/domain/runs/model/taskDisplay'
import { GenerateErrorCode } from '#/domain/runs/model/taskTypes'
import { atomicGenerate } from '#/domain/runs/start/atomicGenerate'
import { currentPress, refusePress } from '#/domain/runs/start/runPress'
import { showBusyServicePrompt } from '#/domain/runs/start/showBusyServicePrompt'
import type { TaskImage } from '#/domain/runs/tasks/useTaskList'
import { countOpenTasks } from '#/domain/runs/tasks/useTaskStore'
import type { Id } from '#/foundation/api/records/common'
import type { ToolBody } from '#/foundation/api/records/runs'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { VideoResolution } from '#/foundation/config/formConstants'
import { errorText } from '#/foundation/net/errorText'
import { watchUser } from '#/foundation/state/currentUser'
import { Toast } from '#/foundation/util/Toast'

/** The new task shows itself by then; until then another tap is a second tap, not a second wish. */
const ARRIVAL_MS = 1500
const BUSY_CODES: unknown[] = [GenerateErrorCode.BusyService, GenerateErrorCode.BusyServiceVip]

/** Credits that a sharper copy of a video takes. */
export const upscaleCost = (target?: VideoResolution) => (target === VideoResolution.FHD ? 2 : 1)

/** Tools that run on a result as it is. The new result arrives as a task of its own. */
export const taskToolActions = { Cutout, HD }

/** An earlier result, or pictures that were uploaded for the tool. */
type ToolInput = Pick<ToolBody, 'imageId' | 'imageParamList'>

function Cutout(image: TaskImage, input: ToolInput = { imageId: image.id }): void {
  tracker.action.cutout_function_click(describeClick(image))
  const press = currentPress()
  const again = () => Cutout(image, input)
  const { isPremiumVIP, checkExceedConcurrentLimitation } = useCreditsStore.getState()
  if (!isPremiumVIP && !hasCredits()) {
    refusePress(press, () => openPurchasePopup(PaymentLocation.generate), again)
    return
  }
  if (checkExceedConcurrentLimitation(countOpenTasks())) {
    refusePress(press, () => showBusyServicePrompt(), again)
    return
  }
  const { cutoutNewIsRead, setCutoutNewIsRead } = useUserBehaviorStore.getState()
  if (!cutoutNewIsRead) {
    setCutoutNewIsRead(true)
    tracker.action.is_read({ scene: 'cutout_new' })
  }
  void runTool({ typeName: StudioTool.CutOutPro, ...input }, again)
}

function HD(image: TaskImage, input: ToolInput = { imageId: image.id }): void {
  const current_tab = appClickOrigin()
  const click = describeClick(image)
  trackRecorder.source.enhancementLocation = current_tab
  trackRecorder.trace_info = click.trace_info
  tracker.action.enhancement({ current_tab, ...click })
  const press = currentPress()
  const again = () => HD(image, input)
  const { getUserType, checkExceedConcurrentLimitation } = useCreditsStore.getState()
  if (!hasCredits()) {
    refusePress(press, () => openPurchasePopup(PaymentLocation.generate), again)
    return
  }
  if (getUserType() === UserType.FREE) {
    const offerPlan = () =>
      openSubscriptionHalfPopup(PaywallReason.EnhanceImage, PaymentLocation.enhanceImage)
    refusePress(press, offerPlan, again)
    return
  }
  if (checkExceedConcurrentLimitation(countOpenTasks())) {
    refusePress(press, () => showBusyServicePrompt(), again)
    return
  }
  void runTool({ typeName: StudioTool.ClearPic, ...input }, again)
}

interface Upscale {
  imageId: Id
  resolution: VideoResolution
  /** Where the plan is offered. */
  location?: PaymentLocation
  again?: () => void
}

/** Runs a video in a higher resolution. Answers whether the user may. */
export function upscaleVideo({
  imageId,
  resolution,
  location = PaymentLocation.Resolution,
  again,
}: Upscale): boolean {
  const press = currentPress()
  if (useCreditsStore.getState().getUserType() === UserType.FREE) {
    refusePress(press, () => openSubscriptionHalfPopup(PaywallReason.Resolution, location), again)
    return false
  }
  if (!hasCredits('generate', upscaleCost(resolution))) {
    refusePress(press, () => openPurchasePopup(PaymentLocation.generate), again)
    return false
  }
  void runTool({ typeName: StudioTool.VideoEnhanceResolution, imageId, videoSpecs: { resolution } }, again)
  return true
}

const describeClick = (image: TaskImage) => ({
  user_scene: userSceneName(image),
  ability_name: abilityOfTaskType(image.relatedTask.type),
  location2: 'task',
  trace_info: getTraceInfo(image.appId),
})

/** The runs on their way. Each costs credits, so none is started twice by an eager finger. */
const running = new Set<string>()

/** Runs a tool on a result and tells the user if it cannot. `again` is called after a purchase that a refusal leads to. */
export async function runTool(body: ToolBody, again?: () => void): Promise<void> {
  const key = JSON.stringify(body)
  if (running.has(key)) return
  running.add(key)
  const isSameUser = watchUser()
  try {
    await atomicGenerate(body, again)
    void useCreditsStore.getState().fetchProperty()
  } catch (error) {
    const answer = error instanceof Error ? (error.cause as { code?: number } | undefined) : undefined
    // A busy platform has been explained already.
    if (isSameUser() && !BUSY_CODES.includes(answer?.code)) Toast.error(errorText(error))
  }
  setTimeout(() => running.delete(key), ARRIVAL_MS)
}
