import { onUserChange } from '#/account/onUserChange'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { syncReferencedImages } from '#/domain/forms/model/syncReferencedImages'
import { openSubscriptionHalfPopup } from '#/domain/plans/purchasePopupDispatcher'
import { GenerateErrorCode } from '#/domain/runs/model/taskTypes'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import type { ApplicationId, Id, TraceId } from '#/foundation/api/records/common'
import type { Reply } from '#/foundation/api/reply'
import { videoResolutionRules } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { watchUser } from '#/foundation/state/currentUser'
import { Toast } from '#/foundation/util/Toast'
import { findRefusal, type Refusal } from './findRefusal'
import { flyTaskToEntrance } from './flyTaskToEntrance'
import { type GenerateRunOptions, RunFailStage, type RunOutcome } from './GenerateRunOptions'
import { postGenerate } from './postGenerate'
import { requestTask } from './requestTask'
import { currentPress, type RunPress, refusePress } from './runPress'
import {
  describeRun,
  notePurchaseReason,
  type RunFacts,
  type RunPlace,
  rememberTask,
  reportRefusedRun,
  reportRun,
} from './runTracking'
import { showBusyServicePrompt } from './showBusyServicePrompt'
import { uploadWordArt } from './uploadWordArt'

type Run = {
  options: GenerateRunOptions
  facts: RunFacts
  press: RunPress
  /** Starts the run by itself after a purchase. */
  rerun?: () => void
}

/** The press that is being sent, by app: a second touch before the answer starts nothing. */
const sending = new Map<Id, RunPress>()
onUserChange(() => sending.clear())

/**
 * The one road on which apps are run: checks, request, and what follows from the answer. Every refusal tells the user
 * why. The task itself arrives over the realtime connection.
 */
export async function startRun(given: GenerateRunOptions, place: RunPlace = {}): Promise<RunOutcome> {
  const { resource: app } = given.appDetail
  const press = currentPress()
  if ((sending.get(app.id) ?? press) !== press) {
    Toast.info(i18n.get('Business_GenerateLoading_Text'))
    return
  }

  const options = { ...given, formNode: syncReferencedImages(given.formNode) }
  const { subscribeSuccessCallback = true } = options
  const rerun = subscribeSuccessCallback ? () => void startRun(given, place) : undefined
  const run = { options, press, rerun, facts: describeRun(options, place) }
  notePurchaseReason(run.facts)
  const refusal = findRefusal(options)
  if (refusal) return refuse(run, refusal)
  if (!app.id || !app.versionId) return

  sending.set(app.id, press)
  try {
    return await send({ ...run, options: withResolution(options) })
  } finally {
    if (sending.get(app.id) === press) sending.delete(app.id)
  }
}

function refuse({ options, facts, press, rerun }: Run, refusal: Refusal): RunOutcome {
  const { tell, isForSale, reason, stage, outcome } = refusal
  refusePress(press, tell, isForSale ? rerun : undefined)
  if (reason) reportRefusedRun(facts, reason)
  if (stage) options.failCallback?.(stage)
  return outcome
}

/** Videos always have a resolution where there is a choice. */
function withResolution(options: GenerateRunOptions): GenerateRunOptions {
  const { isVideoResolutionApp, defaultVideoResolution } = videoResolutionRules
  const hasChoice = isVideoResolutionApp(options.appDetail.resource.appCategory)
  const usual = defaultVideoResolution(commercialStore.getState().defaultResolutionTest)
  return { ...options, videoResolution: hasChoice ? (options.videoResolution ?? usual) : undefined }
}

async function send(run: Run): Promise<RunOutcome> {
  const { options, facts } = run
  const { appDetail, formNode, animateStartPos, postParam, videoResolution } = options
  const { resource: app } = appDetail
  const isSameUser = watchUser()

  let wordArtImage: string | undefined
  try {
    wordArtImage = await uploadWordArt(formNode, app.id)
  } catch (error) {
    logger.error(LogCategory.GENERATE, 'The word art could not be uploaded', error)
    Toast.error(i18n.get('Build_Image_Upload_Error_Toast'))
    return
  }
  if (!isSameUser()) return

  if (animateStartPos) useTaskStore.setState({ animateStartPos })
  options.initCallback?.()
  const videoSpecs = videoResolution && { resolution: videoResolution }
  const answer = await ask(app.id, () => postGenerate({ app, formNode, wordArtImage, postParam, videoSpecs }))

  if (!isSameUser()) {
    options.finallyCallback?.()
    return
  }
  const outcome = answer.traceId ? accept(run, answer.traceId) : decline(run, answer.problem)
  options.finallyCallback?.()
  reportRun(facts, options, codeOf(answer.problem) === GenerateErrorCode.ReachLimit)
  return outcome
}

type Answer = { traceId?: TraceId; problem?: unknown }

async function ask(appId: ApplicationId, request: () => Reply<TraceId>): Promise<Answer> {
  try {
    const reply = await requestTask(request, ({ images }) => images[0]?.appId === appId)
    return reply.code === 0 ? { traceId: reply.data } : { problem: reply }
  } catch (problem) {
    logger.error(LogCategory.GENERATE, 'A run got no answer', problem)
    return { problem }
  }
}

function accept({ options, facts }: Run, traceId: TraceId): RunOutcome {
  rememberTask(traceId, facts, options)
  options.successCallback?.(traceId)
  if (options.animateStartPos) flyTaskToEntrance('h5')
  return true
}

function decline({ options, facts, press, rerun }: Run, problem: unknown): RunOutcome {
  const code = codeOf(problem)
  if (code !== undefined) options.failCallback?.(RunFailStage.Server)
  switch (code) {
    case GenerateErrorCode.GenerateDisabled:
      Toast.error(i18n.get('Common_Short_Film_premium_toast'))
      return
    case GenerateErrorCode.BusyService:
    case GenerateErrorCode.BusyServiceVip:
      refusePress(press, () => showBusyServicePrompt(), rerun)
      return
    case GenerateErrorCode.ReachLimit:
      refusePress(press, () => openSubscriptionHalfPopup(PaywallReason.VipApp, PaymentLocation.reach3limit))
      options.failCallbackDueTolock?.()
      break
    default:
      Toast.error(errorText(problem))
  }
  reportRefusedRun(facts, reasonOf(problem))
  return true
}

const codeOf = (problem: unknown) => (problem as { code?: number } | undefined)?.code

const reasonOf = (problem: unknown) => {
  const { msg, message } = (problem ?? {}) as { msg?: string; message?: string }
  return msg || message || 'no answer'
}
