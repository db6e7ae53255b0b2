import { hasCredits } from '#/account/hasCredits'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { setPurchaseContext } from '#/analytics/purchases/commercialEventCache'
import { PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { AdConversions } from '#/analytics/visitor/AdConversions'
import { liveApps } from '#/domain/apps/liveApps'
import { isVideoLikeCategory } from '#/domain/apps/model/appCategory'
import { isNodeApp } from '#/domain/apps/model/appKind'
import { findItem } from '#/domain/forms/model/FormItem'
import { findMissingIds } from '#/domain/forms/model/findMissingIds'
import { validateGenerateForm } from '#/domain/forms/model/validateGenerateForm'
import { leadToApiPrices } from '#/domain/plans/leadToApiPrices'
import { openPurchasePopup, openSubscriptionHalfPopup } from '#/domain/plans/purchasePopupDispatcher'
import { videoResolutionRules } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'
import type { AppRun } from './AppRun'
import { checkInstall, checkLogin, checkOpenTasks, NO_CREDITS, type Refusal } from './refuseRun'

/** What must be in order in a form that is run. */
export const RUN_CHECKS = {
  validFormReady: true,
  validStyleReady: true,
  validProhibitedWords: true,
  validCnetReady: true,
  validFormEmpty: true,
  validGroupPhotoReady: true,
  validGroupCnetReady: true,
  validVideoReady: true,
  validAvatarReady: true,
  validAnyGenNeeded: true,
  isAllParamsShow: false,
}

/** What the user may do, in this order. */
const RIGHTS_CHECKS = [
  checkResultCount,
  checkResolution,
  checkCredits,
  checkFreeRuns,
  checkOpenTasks,
  checkMembership,
]

/**
 * The first thing that keeps a run from starting: first who asks, then what they may do, at last what they have filled
 * in. Pictures taken from other items must be in their place.
 */
export const findRefusal = (run: AppRun): Refusal | undefined => checkInstall() ?? findObstacle(run)

/** The same for a form that is still to be filled in. */
export const findRightsRefusal = (run: AppRun): Refusal | undefined => checkInstall() ?? checkRights(run)

/** The same for a view that says it beforehand. The invitation to install stands in nobody's way for long. */
export const findObstacle = (run: AppRun): Refusal | undefined => checkRights(run) ?? checkForm(run)

function checkRights(run: AppRun): Refusal | undefined {
  // The server decides what the user may do while their rights aren't known.
  const rightsChecks = useCreditsStore.getState().isKnown ? RIGHTS_CHECKS : []
  for (const check of [() => checkLogin('create_click'), ...rightsChecks]) {
    const refusal = check(run)
    if (refusal) return refusal
  }
}

function checkResultCount({ resultCount = 1 }: AppRun): Refusal | undefined {
  if (resultCount === 1 || useCreditsStore.getState().isVIP) return
  return {
    reason: 'resultCount',
    tell: () => openSubscriptionHalfPopup(PaywallReason.Result_Multiple, PaymentLocation.Result_Multiple),
  }
}

function checkResolution({ videoResolution }: AppRun): Refusal | undefined {
  const userType = useCreditsStore.getState().getUserType()
  if (!videoResolution || !videoResolutionRules.resolutionNeedsVip(videoResolution, userType)) return
  return {
    reason: 'resolution',
    tell: () => openSubscriptionHalfPopup(PaywallReason.Resolution, PaymentLocation.Resolution),
    isForSale: true,
  }
}

function checkCredits({ cost, app, formNode, place }: AppRun): Refusal | undefined {
  if (hasCredits('generate', cost)) return
  // The developer API makes pictures only.
  const makesPictures = !isVideoLikeCategory(app.resource.appCategory) && !findItem(formNode, 'video')
  if (makesPictures && AdConversions.isApiAd()) {
    return { reason: 'credits', tell: leadToApiPrices, isUnreported: true }
  }
  return {
    ...NO_CREDITS,
    tell: () => {
      setPurchaseContext(app.resource.id, place?.postId)
      NO_CREDITS.tell()
    },
  }
}

function checkFreeRuns({ app, place }: AppRun): Refusal | undefined {
  const { generateTotal, downloadTotal, resource } = liveApps.read(app)
  const { checkExceedUseLimitation } = useCreditsStore.getState()
  const { isLocked, infoType } = checkExceedUseLimitation(generateTotal || 0, downloadTotal || 0)
  if (!isLocked) return
  return {
    reason: 'freeRuns',
    tell: () => {
      setPurchaseContext(resource.id, place?.postId)
      openSubscriptionHalfPopup(PaywallReason.VipApp, infoType ?? PaymentLocation.reach3limit)
    },
    isForSale: true,
  }
}

function checkMembership({ app, place }: AppRun): Refusal | undefined {
  const isOwn = useUserStore.getState().getIsMyself(app.user?.userId)
  if (!app.vipTag || isOwn || useCreditsStore.getState().userBenefits.isVipApp) return
  return {
    reason: 'members',
    tell: () => {
      setPurchaseContext(app.resource.id, place?.postId)
      openPurchasePopup(PaymentLocation.vipApp)
    },
  }
}

function checkForm({ app, formNode }: AppRun): Refusal | undefined {
  const isNode = isNodeApp(app.resource)
  const problem = validateGenerateForm(false, formNode, { ...RUN_CHECKS, isNodeApp: isNode })
  if (!problem) return
  return {
    reason: 'form',
    missing: findMissingIds(formNode, isNode),
    tell: () => Toast.info(i18n.get(problem.text)),
  }
}
