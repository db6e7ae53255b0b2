import { onUserChange } from '#/account/onUserChange'
import { openLoginWithReason } from '#/account/requireLogin'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { FunctionType, PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { divertRun, isRunDiverted } from '#/domain/install/isAppOffered'
import { openPurchasePopup, openSubscriptionHalfPopup } from '#/domain/plans/purchasePopupDispatcher'
import { countOpenTasks } from '#/domain/runs/tasks/useTaskStore'
import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'
import { afterNextPurchase } from '#/ui-kit/feedback/afterNextPurchase'
import type { RefusedRun, RunAnswer } from './RunAnswer'

/** One touch of a run button. It may ask for several results, each of them a run of its own. */
export type RunPress = {
  isRefused: boolean
  reruns: (() => void)[]
  /** Names this press to the events of a purchase that it leads to. */
  noteReason?: () => void
}

let latest: RunPress | undefined
let isOngoing = false
let forgetReruns = () => {}

/** The press that the calling code belongs to: everything that starts in the same moment. Ask before any `await`. */
export function currentPress(): RunPress {
  if (latest && isOngoing) return latest
  // With a new press, nothing older may start by itself any more.
  forgetReruns()
  latest = { isRefused: false, reruns: [] }
  isOngoing = true
  setTimeout(() => {
    isOngoing = false
  })
  return latest
}

/**
 * Says why a press was refused, once for all its runs. What is given as `rerun` starts by itself if the paywall that
 * opens now ends in a purchase.
 */
export function refusePress(press: RunPress, tell: () => void, rerun?: () => void): void {
  if (rerun) press.reruns.push(rerun)
  if (press.isRefused) return
  press.isRefused = true
  // The server may have refused it long after the press, with another run begun in between.
  press.noteReason?.()
  if (rerun && press === latest) {
    forgetReruns = afterNextPurchase(() => {
      for (const start of press.reruns.splice(0)) start()
    })
  }
  tell()
}

onUserChange(() => forgetReruns())

/** What keeps a run from starting. */
export interface Refusal extends Pick<RefusedRun, 'reason' | 'missing'> {
  /** Tells the user, or leads to what would help. */
  tell: () => void
  /** What is missing is for sale: the run may go on after a purchase. */
  isForSale?: boolean
  /** To events it is no failure. */
  isUnreported?: boolean
}

/** Once a day, runs in a phone's browser are offered a better place. */
export const checkInstall = (): Refusal | undefined =>
  isRunDiverted() ? { reason: 'install', tell: divertRun } : undefined

/** `why` names the press to events. */
export function checkLogin(why: Parameters<typeof openLoginWithReason>[0]): Refusal | undefined {
  if (useUserStore.getState().getIsLogin()) return undefined
  return { reason: 'login', tell: () => openLoginWithReason(why) }
}

export const NO_CREDITS: Refusal = {
  reason: 'credits',
  tell: () => openPurchasePopup(PaymentLocation.generate),
  isForSale: true,
}

export const TOO_MANY_TASKS: Refusal = {
  reason: 'openTasks',
  tell: () => showBusyServicePrompt(),
  isForSale: true,
}

export function checkOpenTasks(): Refusal | undefined {
  const isFull = useCreditsStore.getState().checkExceedConcurrentLimitation(countOpenTasks())
  return isFull ? TOO_MANY_TASKS : undefined
}

/** Refuses one run of a press. `again` starts it anew, as things stand after the purchase. */
export function refuseRun(
  press: RunPress,
  refusal: Refusal,
  again?: () => Promise<RunAnswer>,
): { refused: RefusedRun } {
  const { reason, missing, tell, isForSale } = refusal
  const refused: RefusedRun = { reason, missing }
  if (!again || !isForSale) {
    refusePress(press, tell)
    return { refused }
  }
  refused.afterPurchase = new Promise(resolve => {
    refusePress(press, tell, () => resolve(again()))
  })
  return { refused }
}

/** As many tasks run as the user's plan allows. Users whose limit another plan would raise are told of it. */
function showBusyServicePrompt(functionType = FunctionType.Generate): void {
  const { canIncreaseConcurrent, getConcurrentLimitation } = useCreditsStore.getState()
  if (canIncreaseConcurrent()) {
    openSubscriptionHalfPopup(PaywallReason.TaskPending, PaymentLocation.TaskSuspensionLimit, functionType)
    return
  }
  Toast.warning(i18n.get('Common_BusyService_SVIP_Toast', { number: getConcurrentLimitation() }))
}
