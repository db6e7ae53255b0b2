/*
 * Starts a face swap and deals with its outcome. runSwap records the facts of the press, lets
 * findRefusal look for an obstacle, sends the request through startRun and then either books the
 * new task in accept or reports the failure. Texts and purchase offers for a failed request come
 * from explain, which startRun calls. The map of presses being sent is shared by all calls and
 * allows one open request per template.
 */
import { hasCredits, resetNextCost, setNextCost } from '#/account/hasCredits'
import { onUserChange } from '#/account/onUserChange'
import { useCreditsStore } from '#/account/useCreditsStore'
import type { TrackingParams } from '#/analytics/context/TrackingParamsProvider'
import { PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { reportLock } from '#/domain/apps/countAppUse'
import { openSubscriptionHalfPopup } from '#/domain/plans/purchasePopupDispatcher'
import { flyTaskToEntrance } from '#/domain/runs/entrance/flyTaskToEntrance'
import { GenerateErrorCode } from '#/domain/runs/model/taskTypes'
import type { RunAnswer } from '#/domain/runs/start/RunAnswer'
import {
  checkLogin,
  checkOpenTasks,
  currentPress,
  NO_CREDITS,
  type Refusal,
  type RunPress,
  refusePress,
  refuseRun,
} from '#/domain/runs/start/refuseRun'
import { codeOf, startRun } from '#/domain/runs/start/startRun'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { faceSwapTemplateApi } from '#/foundation/api/faceSwapTemplateApi'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { errorText } from '#/foundation/net/errorText'
import { Toast } from '#/foundation/util/Toast'
import type { Face } from './Face'
import { type LiveTemplate, liveTemplates } from './liveTemplates'
import { describeSwap, rememberSwap, reportSwap, reportSwapFailure, type SwapFacts } from './swapTracking'

const COST = 1
/** The template is no longer offered. */
const OFFLINE = 520_001
/** The server asks for a purchase. */
const UNPAID = 180_000

export interface SwapRun extends Pick<TrackingParams, 'galleryId' | 'generatePlace'> {
  template: LiveTemplate
  face?: Face
  /** Where on the page the new task flies off to the entrance. */
  animateStartPos?: [x: number, y: number]
}

/** The template that each press is being sent for: a second touch before the answer starts nothing. */
const sending = new Map<Id, RunPress>()
// Marks of the previous user would otherwise refuse the next user's press on the same template as
// running.
onUserChange(() => sending.clear())

/** Puts a face into a film: checks, request, and what follows from the answer. Never fails. */
export async function runSwap(run: SwapRun): Promise<RunAnswer> {
  const { template, face } = run
  // Taken before the first await, so that the refusal, the request and any later offer all belong
  // to the press that began this run.
  const press = currentPress()
  if (sending.has(template.id)) return { refused: { reason: 'running' } }

  const facts = describeSwap(run)
  // A repeat goes through the whole function, so it gets a new press, new facts and all the checks
  // again.
  const again = () => runSwap(run)
  const refusal = findRefusal(run)
  if (refusal) {
    const answer = refuseRun(press, refusal, again)
    reportSwapFailure(facts, refusal.reason)
    return answer
  }

  // Nothing is awaited between the look into the map and this line; an await in between would let
  // a second touch slip through.
  sending.set(template.id, press)
  const answer = await startRun({
    request: () =>
      faceSwapTemplateApi.faceSwapGeneration({ templateId: template.id, images: face ? [face] : [] }),
    // The quotes make the id match as a whole: "960" isn't found in a text that holds "9601". A
    // task without a first image or without its param is not ours.
    isOurs: task => task.images[0]?.param?.includes(`"${template.id}"`) ?? false,
    press,
    again,
    explain: problem => explain(problem, press, again),
  })
  // After a change of user the map was cleared and may hold a newer press for the same template,
  // so only this run's own mark is removed.
  if (sending.get(template.id) === press) sending.delete(template.id)
  // With this reason nothing is counted or reported for the run.
  if (answer.refused?.reason === 'user') return answer
  if (answer.task) accept(answer.task, run, facts)
  else reportSwapFailure(facts, errorText(answer.refused?.problem))
  // Sent for accepted and failed requests alike, but not for runs that findRefusal stopped
  // earlier.
  reportSwap(facts)
  return answer
}

/** The first thing that keeps a run from starting. The server decides while the user's rights aren't known. */
function findRefusal({ template, face }: SwapRun): Refusal | undefined {
  const { isKnown, canUseUploadVideo, checkExceedUseLimitation } = useCreditsStore.getState()
  if (!face) {
    return { reason: 'form', tell: () => Toast.error(i18n.get('FaceSwap_NoImageError_Toast')) }
  }
  const stranger = checkLogin('create_click')
  // Without a stranger but with unknown rights this returns undefined, and the run is sent without
  // the checks below.
  if (stranger || !isKnown) return stranger
  // Has to be noted before hasCredits is asked; accept resets it once there is a task.
  setNextCost(COST)
  if (!hasCredits('generate')) return NO_CREDITS

  // The live record includes runs started since the template was loaded: a total of 2 that came
  // with the record plus one new run reads as 3. Missing totals count as 0.
  const { generateTotal = 0, downloadTotal = 0 } = liveTemplates.read(template)
  const { isLocked, infoType } = checkExceedUseLimitation(generateTotal, downloadTotal)
  // Comes before the membership check, so a user with both obstacles is told about the used-up
  // runs.
  if (isLocked) return usedUp(infoType)
  if (!canUseUploadVideo()) {
    return {
      reason: 'members',
      tell: () => openSubscriptionHalfPopup(PaywallReason.FaceSwapUpload, PaymentLocation.faceSwapUpload),
      isForSale: true,
    }
  }
  return checkOpenTasks()
}

type Location = Parameters<typeof openSubscriptionHalfPopup>[1]

/**
 * The default location serves explain, which knows no better one, and a limit check that names
 * none.
 */
const usedUp = (location: Location = PaymentLocation.reach3limit): Refusal => ({
  reason: 'freeRuns',
  tell: () => openSubscriptionHalfPopup(PaywallReason.VipApp, location),
  isForSale: true,
})

function accept(task: string, { template, animateStartPos }: SwapRun, facts: SwapFacts) {
  rememberSwap(task, facts)
  resetNextCost()
  // Adds to the counters rather than setting them, and has to come before reportLock, which is
  // given the totals with this run in them.
  liveTemplates.add(template.id, { generateTotal: 1, useCount: 1 })
  reportLock(liveTemplates.read(template))
  if (!animateStartPos) return
  // flyTaskToEntrance gets no arguments, so the starting point must be in the store before the
  // call.
  useTaskStore.setState({ animateStartPos })
  flyTaskToEntrance()
}

function explain(problem: unknown, press: RunPress, again: () => Promise<RunAnswer>) {
  // Passes on the repeat, so a run refused by the server can continue after the purchase. The
  // cases that only show a toast offer no repeat.
  const offer = ({ tell }: Refusal) => refusePress(press, tell, () => void again())
  switch (codeOf(problem)) {
    case OFFLINE:
      Toast.error(i18n.get('FaceSwap_Video_UnPublish_Toast'))
      return
    case GenerateErrorCode.ReachLimit:
      offer(usedUp())
      return
    case UNPAID:
      offer(NO_CREDITS)
      return
    default:
      Toast.error(errorText(problem))
  }
}
