/*
 * Starts an enhancement, or retries one that failed, unless login, credits or an earlier copy
 * stand in the way. The press is noted in `enhancements` before the request goes out, which turns
 * the buttons to 'running' and makes a second press a refusal. The note is dropped when the new
 * task has had time to appear in the task list, or right away if there is none.
 */
import { hasCredits } from '#/account/hasCredits'
import { UserType } from '#/account/model/userType'
import { openLoginWithReason } from '#/account/requireLogin'
import { useCreditsStore } from '#/account/useCreditsStore'
import { PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { leadToApiPrices } from '#/domain/plans/leadToApiPrices'
import { openPurchasePopup, openSubscriptionHalfPopup } from '#/domain/plans/purchasePopupDispatcher'
import { runApi } from '#/foundation/api/runApi'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { errorText, NOT_SIGNED_IN_CODE } from '#/foundation/net/errorText'
import { saveLocal } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { Toast } from '#/foundation/util/Toast'
import type { Result } from '../model/readResult'
import { GenerateErrorCode, TaskType } from '../model/taskTypes'
import type { RunAnswer } from '../start/RunAnswer'
import { checkLogin, currentPress, type Refusal, refuseRun } from '../start/refuseRun'
import { codeOf, startRun } from '../start/startRun'
import { findEnhancement, noteEnhancement } from './enhancements'

/** The new task shows itself by then. */
const ARRIVAL_MS = 5000

/** Makes a sharper copy of a result, or tries again to. The copy is a task of its own. `origin` names the button to events. */
export async function enhanceResult(result: Result, origin?: string): Promise<RunAnswer> {
  const refusal = findRefusal(result)
  if (refusal) return refuseRun(currentPress(), refusal)
  const { id } = result.plain
  // Must be read before the press is noted: from then on the state is 'running' and carries no
  // `traceId`, so a retry would turn into a new enhancement.
  const failedTask = findEnhancement(result)?.traceId
  // No await lies between the check above and this note, so a quick second click already finds it.
  noteEnhancement(id, Date.now())
  const answer = await startRun({
    request() {
      if (failedTask) return runApi.retry(failedTask)
      // Taken by the event that goes with the request.
      if (origin) saveLocal(STORAGE_KEYS.TASK_OPTIMIZE, { origin, app_id: result.appId })
      return runApi.enhance(id)
    },
    isOurs: task => task.type === TaskType.OPTIMIZE,
    explain,
  })
  // Fetches the user's credits again, but only if a task came of it.
  if (answer.task) void useCreditsStore.getState().fetchProperty()
  // Without a start time the note is cleared. After a success it stays 5 seconds more, or the
  // button could be pressed again before the task is listed; without a task the user may retry at
  // once.
  setTimeout(() => noteEnhancement(id), answer.task ? ARRIVAL_MS : 0)
  return answer
}

/**
 * The first obstacle wins: a stranger is asked to log in before credits are looked at, and credits
 * come before the state of the copy.
 */
function findRefusal(result: Result): Refusal | undefined {
  const stranger = checkLogin('none')
  if (stranger) return stranger
  if (!hasCredits('optimize')) return { reason: 'credits', tell: offerPlan }
  // A picture that was never enhanced is treated like 'failed', whose entry is undefined, so both
  // pass.
  const obstacle = OBSTACLES[findEnhancement(result)?.state ?? 'failed']
  return obstacle && { reason: 'subject', tell: () => Toast.info(i18n.get(obstacle)) }
}

const OBSTACLES: Record<'running' | 'done' | 'failed', TextKey | undefined> = {
  running: 'Business_PleaseWaitOptimize_Toast',
  done: 'Common_Optimize_Already_Success_Toast',
  failed: undefined,
}

/**
 * Free users get the half popup with its reason, all others the purchase popup, and neither opens
 * if `leadToApiPrices` has taken over.
 */
function offerPlan() {
  if (leadToApiPrices()) return
  const isFree = useCreditsStore.getState().getUserType() === UserType.FREE
  if (isFree) openSubscriptionHalfPopup(PaywallReason.EnhanceImage, PaymentLocation.enhanceImage)
  else openPurchasePopup(PaymentLocation.enhanceImage)
}

function explain(problem: unknown) {
  const code = codeOf(problem)
  // The popup stands in for the error toast here, hence the return.
  if (code === GenerateErrorCode.NoEnhanceBenefit) {
    openSubscriptionHalfPopup(PaywallReason.EnhanceImage, PaymentLocation.enhanceImage)
    return
  }
  Toast.error(errorText(problem))
  // Comes on top of the toast: the user reads what went wrong and is then asked to log in.
  if (code === NOT_SIGNED_IN_CODE) openLoginWithReason('none')
}
