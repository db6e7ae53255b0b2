/*
 * Asks the server for a sharper copy of a picture, or for another try at a failed one, and turns
 * each outcome into something the user sees. A press passes the checks for login, credits and
 * obstacles in that order, and the first that fails ends it. Then its key goes into `enhancing`,
 * the shared set that stops a second press, and `requestTask` sends the request. An accepted
 * request refreshes the credits; a refused one is explained by its code.
 */
import { hasCredits } from '#/account/hasCredits'
import { UserType } from '#/account/model/userType'
import { onUserChange } from '#/account/onUserChange'
import { openLoginWithReason } from '#/account/requireLogin'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { openPurchasePopup, openSubscriptionHalfPopup } from '#/domain/plans/purchasePopupDispatcher'
import { GenerateErrorCode, TaskType } from '#/domain/runs/model/taskTypes'
import type { Id, TraceId } from '#/foundation/api/records/common'
import type { Reply } from '#/foundation/api/reply'
import { taskPendApi } from '#/foundation/api/taskPendApi'
import { OPTIMIZE_TIMEOUT_MS } from '#/foundation/config/appConstants'
import { brandConfig } from '#/foundation/config/brandConfig'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText, NOT_SIGNED_IN_CODE } from '#/foundation/net/errorText'
import { httpClient } from '#/foundation/net/httpClient'
import { watchUser } from '#/foundation/state/currentUser'
import { Toast } from '#/foundation/util/Toast'
import { requestTask } from './requestTask'
import { showBusyServicePrompt } from './showBusyServicePrompt'

/** The new task shows itself by then. */
const ARRIVAL_MS = 5000

export type Enhancement = {
  imageId?: Id
  /** Names the failed enhancement that is to be tried again. */
  traceId?: TraceId
  type?: 'enhance' | 'retry_hd'
  state?: { isOptimizing?: boolean; isOptimizeFinish?: boolean; isOptimizeFailed?: boolean }
}

/** What is being sharpened, by picture; tried again, by task. Each press costs credits, so a second one must wait. */
const enhancing = new Set<Id | TraceId>()
// Presses of the previous user must not block those of the next.
onUserChange(() => enhancing.clear())

/**
 * Makes a sharper copy of a result, or tries again to. The copy is a task of its own, which arrives by itself. Tells
 * the user why it cannot; never fails.
 */
export async function handleTaskEnhance(enhancement: Enhancement): Promise<void> {
  const { imageId = '', traceId = '', type = 'enhance', state = {} } = enhancement
  if (!useUserStore.getState().getIsLogin()) return openLoginWithReason('none')
  if (!hasCredits('optimize')) return offerPlan()
  // The picture names the press if there is one, otherwise the failed task does. The same key must
  // be used for the look-up, the entry and the removal.
  const key = imageId || traceId
  const isOptimizing = state.isOptimizing || enhancing.has(key)
  const obstacle = findObstacle({ ...state, isOptimizing }, type)
  if (obstacle) {
    Toast.info(i18n.get(obstacle))
    return
  }

  // Taken before the request, so that a reply arriving after a change of user neither refreshes
  // credits nor shows a message.
  const isSameUser = watchUser()
  // No `await` stands between the look-up and this line, so two quick presses cannot both get
  // through.
  enhancing.add(key)
  let isAccepted = false
  try {
    // The second argument lets `requestTask` recognise a task whose reply was lost: only tasks of
    // type OPTIMIZE count.
    const reply = await requestTask(
      () => (type === 'retry_hd' ? taskPendApi.retryTask(traceId) : optimizeImage(imageId)),
      task => task.type === TaskType.OPTIMIZE,
    )
    if (!isSameUser()) return
    isAccepted = reply.code === 0
    if (isAccepted) void useCreditsStore.getState().fetchProperty()
    else explainRefusal(reply)
  } catch (error) {
    logger.error(LogCategory.RESULT, 'A result could not be enhanced', error)
    if (isSameUser()) Toast.error(errorText(error))
  }
  // An accepted key stays for 5000 ms, bridging the time until the new task is visible; after a
  // refusal or an error it goes in the next timer turn, so the user can press again.
  setTimeout(() => enhancing.delete(key), isAccepted ? ARRIVAL_MS : 0)
}

const optimizeImage = (imageId: Id): Reply<TraceId> =>
  httpClient.post({
    url: '/api/resources/v1/images/optimize',
    data: { imageId, async: true, newDag: true, appOrigin: brandConfig.appOrigin },
    config: { timeout: OPTIMIZE_TIMEOUT_MS },
  })

function findObstacle(
  { isOptimizing, isOptimizeFinish, isOptimizeFailed }: NonNullable<Enhancement['state']>,
  type: Enhancement['type'],
): TextKey | undefined {
  // The order matters: a failed enhancement asks for a new creation even if another is under way,
  // unless this press is the retry itself. With `isOptimizeFailed` and 'retry_hd', only a running
  // or finished one can still stop it.
  if (isOptimizeFailed && type !== 'retry_hd') return 'Business_PleaseReCreate_Toast'
  if (isOptimizing) return 'Business_PleaseWaitOptimize_Toast'
  return isOptimizeFinish ? 'Common_Optimize_Already_Success_Toast' : undefined
}

function offerPlan() {
  const isFree = useCreditsStore.getState().getUserType() === UserType.FREE
  if (isFree) openSubscriptionHalfPopup(PaywallReason.EnhanceImage, PaymentLocation.enhanceImage)
  else openPurchasePopup(PaymentLocation.enhanceImage)
}

function explainRefusal(reply: { code: number; msg: string }) {
  switch (reply.code) {
    case GenerateErrorCode.BusyService:
    case GenerateErrorCode.BusyServiceVip:
      showBusyServicePrompt()
      return
    case GenerateErrorCode.NoEnhanceBenefit:
      openSubscriptionHalfPopup(PaywallReason.EnhanceImage, PaymentLocation.enhanceImage)
      return
    default:
      // The error is shown in any case; a lost session also opens the login.
      Toast.error(errorText(reply))
      if (reply.code === NOT_SIGNED_IN_CODE) openLoginWithReason('none')
  }
}
