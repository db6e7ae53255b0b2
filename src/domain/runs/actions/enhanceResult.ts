import { hasCredits } from '#/account/hasCredits'
import { UserType } from '#/account/model/userType'
import { onUserChange } from '#/account/onUserChange'
import { openLoginWithReason } from '#/account/requireLogin'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { leadToApiPrices } from '#/domain/plans/leadToApiPrices'
import { openPurchasePopup, openSubscriptionHalfPopup } from '#/domain/plans/purchasePopupDispatcher'
import { GenerateErrorCode, TaskType } from '#/domain/runs/model/taskTypes'
import type { RunAnswer } from '#/domain/runs/start/RunAnswer'
import { currentPress, type Refusal, refuseRun } from '#/domain/runs/start/refuseRun'
import { codeOf, startRun } from '#/domain/runs/start/startRun'
import type { Id, TraceId } from '#/foundation/api/records/common'
import { runApi } from '#/foundation/api/runApi'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { errorText, NOT_SIGNED_IN_CODE } from '#/foundation/net/errorText'
import { Toast } from '#/foundation/util/Toast'

/** The new task shows itself by then. */
const ARRIVAL_MS = 5000

export interface Enhancement {
  imageId?: Id
  /** Names the failed enhancement that is to be tried again. */
  traceId?: TraceId
  type?: 'enhance' | 'retry_hd'
  state?: { isOptimizing?: boolean; isOptimizeFinish?: boolean; isOptimizeFailed?: boolean }
}

/** What is being sharpened, by picture; tried again, by task. Each press costs credits, so a second one must wait. */
const enhancing = new Set<Id | TraceId>()
onUserChange(() => enhancing.clear())

/** Makes a sharper copy of a result, or tries again to. The copy is a task of its own. */
export async function enhanceResult(enhancement: Enhancement): Promise<RunAnswer> {
  const { imageId = '', traceId = '', type } = enhancement
  const refusal = findRefusal(enhancement)
  if (refusal) return refuseRun(currentPress(), refusal)
  const key = imageId || traceId
  enhancing.add(key)
  const answer = await startRun({
    request: () => (type === 'retry_hd' ? runApi.retry(traceId) : runApi.enhance(imageId)),
    isOurs: task => task.type === TaskType.OPTIMIZE,
    explain,
  })
  if (answer.task) void useCreditsStore.getState().fetchProperty()
  setTimeout(() => enhancing.delete(key), answer.task ? ARRIVAL_MS : 0)
  return answer
}

function findRefusal(enhancement: Enhancement): Refusal | undefined {
  if (!useUserStore.getState().getIsLogin()) {
    return { reason: 'login', tell: () => openLoginWithReason('none') }
  }
  if (!hasCredits('optimize')) return { reason: 'credits', tell: offerPlan }
  const obstacle = findObstacle(enhancement)
  return obstacle && { reason: 'subject', tell: () => Toast.info(i18n.get(obstacle)) }
}

function findObstacle({ imageId, traceId = '', type, state = {} }: Enhancement): TextKey | undefined {
  if (state.isOptimizeFailed && type !== 'retry_hd') return 'Business_PleaseReCreate_Toast'
  if (state.isOptimizing || enhancing.has(imageId || traceId)) return 'Business_PleaseWaitOptimize_Toast'
  return state.isOptimizeFinish ? 'Common_Optimize_Already_Success_Toast' : undefined
}

function offerPlan() {
  if (leadToApiPrices()) return
  const isFree = useCreditsStore.getState().getUserType() === UserType.FREE
  if (isFree) openSubscriptionHalfPopup(PaywallReason.EnhanceImage, PaymentLocation.enhanceImage)
  else openPurchasePopup(PaymentLocation.enhanceImage)
}

function explain(problem: unknown) {
  const code = codeOf(problem)
  if (code === GenerateErrorCode.NoEnhanceBenefit) {
    openSubscriptionHalfPopup(PaywallReason.EnhanceImage, PaymentLocation.enhanceImage)
    return
  }
  Toast.error(errorText(problem))
  if (code === NOT_SIGNED_IN_CODE) openLoginWithReason('none')
}
