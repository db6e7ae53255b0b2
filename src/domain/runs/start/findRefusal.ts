import { hasCredits } from '#/account/hasCredits'
import { openLoginWithReason } from '#/account/requireLogin'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { setPurchaseContext } from '#/analytics/purchases/commercialEventCache'
import { PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { liveApps } from '#/domain/apps/liveApps'
import { isNodeApp } from '#/domain/apps/model/appKind'
import { findMissingIds } from '#/domain/forms/model/findMissingIds'
import { validateGenerateForm } from '#/domain/forms/model/validateGenerateForm'
import { openPurchasePopup, openSubscriptionHalfPopup } from '#/domain/plans/purchasePopupDispatcher'
import { countOpenTasks } from '#/domain/runs/tasks/useTaskStore'
import { videoResolutionRules } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'
import { type GenerateRunOptions, RunFailStage, type RunOutcome } from './GenerateRunOptions'
import { showBusyServicePrompt } from './showBusyServicePrompt'

/** Why a run may not start. */
export type Refusal = {
  /** Tells the user, or leads to what would help. */
  tell: () => void
  /** What is missing is for sale: the run may go on after a purchase. */
  isForSale?: boolean
  /** How events name the reason; without it nothing is reported. */
  reason?: string
  stage?: RunFailStage
  outcome?: RunOutcome
}

const RUN_CHECKS = {
  validFormReady: true,
  validStyleReady: true,
  validProhibitedWords: true,
  validCnetReady: true,
  validFormEmpty: true,
  validGroupPhotoReady: true,
  validGroupCnetReady: true,
  validVideoReady: true,
  validAnyGenNeeded: true,
  isAllParamsShow: false,
}

/** What the user may do, in this order. */
const RIGHTS_CHECKS = [checkResolution, checkCredits, checkFreeRuns, checkOpenTasks, checkMembership]

/**
 * The first thing that keeps a run from starting: first who asks, then what they may do, at last what they have filled
 * in. Pictures taken from other items must be in their place.
 */
export function findRefusal(run: GenerateRunOptions): Refusal | undefined {
  // The server decides what the user may do while their rights aren't known.
  const rightsChecks = useCreditsStore.getState().isKnown ? RIGHTS_CHECKS : []
  for (const check of [checkLogin, ...rightsChecks, checkForm]) {
    const refusal = check(run)
    if (refusal) return refusal
  }
}

function checkLogin(): Refusal | undefined {
  if (useUserStore.getState().getIsLogin()) return
  return { tell: () => openLoginWithReason('create_click'), reason: 'not_login' }
}

function checkResolution({ videoResolution }: GenerateRunOptions): Refusal | undefined {
  const userType = useCreditsStore.getState().getUserType()
  if (!videoResolution || !videoResolutionRules.resolutionNeedsVip(videoResolution, userType)) return
  return {
    tell: () => openSubscriptionHalfPopup(PaywallReason.Resolution, PaymentLocation.Resolution),
    isForSale: true,
  }
}

function checkCredits({ genCost, appDetail }: GenerateRunOptions): Refusal | undefined {
  if (hasCredits('generate', genCost)) return
  return {
    tell: () => {
      setPurchaseContext(appDetail.resource.id)
      openPurchasePopup(PaymentLocation.generate)
    },
    isForSale: true,
    reason: 'no_enough_credits',
  }
}

function checkFreeRuns({ appDetail }: GenerateRunOptions): Refusal | undefined {
  const { generateTotal, downloadTotal, resource } = liveApps.read(appDetail)
  const { checkExceedUseLimitation } = useCreditsStore.getState()
  const { isLocked, infoType } = checkExceedUseLimitation(generateTotal || 0, downloadTotal || 0)
  if (!isLocked) return
  return {
    tell: () => {
      setPurchaseContext(resource.id)
      openSubscriptionHalfPopup(PaywallReason.VipApp, infoType ?? PaymentLocation.reach3limit)
    },
    isForSale: true,
    outcome: false,
  }
}

function checkOpenTasks({ subscribeSuccessCallback = true }: GenerateRunOptions): Refusal | undefined {
  if (!useCreditsStore.getState().checkExceedConcurrentLimitation(countOpenTasks())) return
  // Who starts no runs after a purchase has asked about the limit already, and has told the user.
  const tell = subscribeSuccessCallback ? () => showBusyServicePrompt() : () => {}
  return { tell, isForSale: true, outcome: false }
}

function checkMembership({ appDetail }: GenerateRunOptions): Refusal | undefined {
  const isOwn = useUserStore.getState().getIsMyself(appDetail.user?.userId)
  if (!appDetail.vipTag || isOwn || useCreditsStore.getState().userBenefits.isVipApp) return
  return {
    tell: () => {
      setPurchaseContext(appDetail.resource.id)
      openPurchasePopup(PaymentLocation.vipApp)
    },
    reason: 'form_not_filled',
    stage: RunFailStage.VipApp,
  }
}

function checkForm({ appDetail, formNode, setEmptyIds }: GenerateRunOptions): Refusal | undefined {
  const isNode = isNodeApp(appDetail.resource)
  setEmptyIds?.(findMissingIds(formNode, isNode))
  const problem = validateGenerateForm(false, formNode, { ...RUN_CHECKS, isNodeApp: isNode })
  if (!problem) return
  return {
    tell: () => Toast.info(i18n.get(problem.text)),
    reason: 'form_not_filled',
    stage: RunFailStage.Form,
  }
}
