/*
 * Takes a touch of a run button from its checks to a sent request and the events about it. runApp
 * checks synchronously, enters the press in the shared sending map and hands over to send, which
 * uploads the word art, asks through startRun and branches on the answer. A made task goes to
 * accept, while other answers are reported as refusals and explain words the problem or opens a
 * paywall. The facts for events are gathered before the first await, because the user may be on
 * another page when the answer comes.
 */
import { resetNextCost } from '#/account/hasCredits'
import { onUserChange } from '#/account/onUserChange'
import { updateLogging } from '#/analytics/context/loggingContext'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { countAppRun } from '#/domain/apps/countAppUse'
import { parseForm } from '#/domain/forms/model/parseForm'
import { syncReferencedImages } from '#/domain/forms/model/syncReferencedImages'
import { openSubscriptionHalfPopup } from '#/domain/plans/purchasePopupDispatcher'
import { GenerateErrorCode } from '#/domain/runs/model/taskTypes'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import type { Id, TraceId } from '#/foundation/api/records/common'
import { videoResolutionRules } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { watchUser } from '#/foundation/state/currentUser'
import { Toast } from '#/foundation/util/Toast'
import { flyTaskToEntrance } from '../entrance/flyTaskToEntrance'
import type { AppRun } from './AppRun'
import { findRefusal } from './findRefusal'
import { postGenerate, uploadWordArt, wordArtRatio } from './postGenerate'
import { readPressPlace } from './pressPlace'
import type { RunAnswer } from './RunAnswer'
import { currentPress, type RunPress, refusePress, refuseRun } from './refuseRun'
import {
  describeRequest,
  describeRun,
  notePurchaseReason,
  type RunFacts,
  rememberTask,
  reportRefusal,
  reportRun,
  reportServerRefusal,
} from './runTracking'
import { codeOf, startRun } from './startRun'

/** The press that is being sent, by app: a second touch before the answer starts nothing. */
const sending = new Map<Id, RunPress>()
// Otherwise an entry of the earlier user would hold back the next user's run of the same app until
// the old request ended.
onUserChange(() => sending.clear())

/** Runs an app: checks, request, and what follows from the answer. */
export async function runApp(given: AppRun): Promise<RunAnswer> {
  const { id, versionId } = given.app.resource
  const press = currentPress()
  // Only a different press is held back. One press may ask for several results, and its further
  // runs find their own press here and pass, as does an app without an entry.
  if ((sending.get(id) ?? press) !== press) {
    Toast.info(i18n.get('Business_GenerateLoading_Text'))
    return { refused: { reason: 'running' } }
  }

  const pressedAt = given.pressedAt ?? readPressPlace()
  // A repeat keeps the first pressedAt, so its events name the place of the touch and not the page
  // shown later.
  const again = () => runApp({ ...given, pressedAt })
  const run = { ...given, pressedAt, formNode: syncReferencedImages(given.formNode) }
  const facts = describeRun(run)
  press.noteReason = () => notePurchaseReason(facts)
  press.noteReason()
  const refusal = findRefusal(run)
  if (refusal) {
    const answer = refuseRun(press, refusal, again)
    if (!refusal.isUnreported) reportRefusal(facts, refusal.reason)
    return answer
  }
  if (!id || !versionId) return { refused: { reason: 'subject' } }

  sending.set(id, press)
  try {
    // The await keeps the entry until send has settled; with a bare return the finally block would
    // run at once.
    return await send({ run: withResolution(run), facts, press, again })
  } finally {
    // After a change of user the entry may belong to a newer press, which must stay.
    if (sending.get(id) === press) sending.delete(id)
  }
}

/** Videos always have a resolution where there is a choice. */
function withResolution(run: AppRun): AppRun {
  const { isVideoResolutionApp, defaultVideoResolution } = videoResolutionRules
  const hasChoice = isVideoResolutionApp(run.app.resource.appCategory)
  const usual = defaultVideoResolution(commercialStore.getState().defaultResolutionTest)
  // Without a choice, even a resolution that was given is dropped, and send then leaves videoSpecs
  // undefined.
  return { ...run, videoResolution: hasChoice ? (run.videoResolution ?? usual) : undefined }
}

interface CheckedRun {
  run: AppRun
  facts: RunFacts
  press: RunPress
  again: () => Promise<RunAnswer>
}

async function send({ run, facts, press, again }: CheckedRun): Promise<RunAnswer> {
  const { formNode, animateStartPos, postParam, videoResolution, originImageId = 'none' } = run
  const { resource: app } = run.app
  // Taken before the upload, so that the check after it notices a change of user and nothing is
  // posted for the wrong account.
  const isSameUser = watchUser()

  let wordArtImage: string | undefined
  try {
    wordArtImage = await uploadWordArt(formNode, app.id, wordArtRatio(formNode, parseForm(app.form)))
  } catch (problem) {
    logger.error(LogCategory.GENERATE, 'The word art could not be uploaded', problem)
    Toast.error(i18n.get('Build_Image_Upload_Error_Toast'))
    return { refused: { reason: 'upload', problem } }
  }
  if (!isSameUser()) return { refused: { reason: 'user' } }

  if (animateStartPos) useTaskStore.setState({ animateStartPos })
  const videoSpecs = videoResolution && { resolution: videoResolution }
  updateLogging({ originImageId, run: describeRequest(run) })
  const answer = await startRun({
    request: () => postGenerate({ app, formNode, wordArtImage, postParam, videoSpecs }),
    // An empty image list yields undefined, which does not match the app's id.
    isOurs: ({ images }) => images[0]?.appId === app.id,
    press,
    again,
    explain: problem => explain(problem, press),
  })
  // After a change of user nothing is remembered, counted or reported for this run.
  if (answer.refused?.reason === 'user') return answer

  const problem = answer.refused?.problem
  if (answer.task) accept(answer.task, run, facts)
  else reportServerRefusal(facts, problem)
  const isLocked = codeOf(problem) === GenerateErrorCode.ReachLimit
  // A moment later the answer has led the user on: the event names the page that they see then.
  setTimeout(() => reportRun(facts, run, isLocked))
  return answer
}

function accept(task: TraceId, run: AppRun, facts: RunFacts) {
  rememberTask(task, facts, run)
  resetNextCost()
  countAppRun(run.app)
  if (run.animateStartPos) flyTaskToEntrance()
}

function explain(problem: unknown, press: RunPress) {
  switch (codeOf(problem)) {
    case GenerateErrorCode.GenerateDisabled:
      Toast.error(i18n.get('Common_Short_Film_premium_toast'))
      return
    case GenerateErrorCode.ReachLimit:
      // Through refusePress, several refused runs of one press open one paywall. No rerun is
      // handed over in this call.
      refusePress(press, () => openSubscriptionHalfPopup(PaywallReason.VipApp, PaymentLocation.reach3limit))
      return
    default:
      Toast.error(errorText(problem))
  }
}
