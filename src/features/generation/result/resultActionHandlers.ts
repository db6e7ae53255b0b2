/*
 * Gives each button under a result its effect, apart from those that open an album. The tools
 * first note the run, the intention and the reason for a possible purchase, and only then start,
 * so that a paywall met on the way can name the result. `reCreate` instead goes through its own
 * refusals before it hands over to `recreate`. Where a result was started is looked up by its
 * trace id, and the notes go into recorders shared with the rest of the client, which is why their
 * order matters.
 */
import { hasCredits } from '#/account/hasCredits'
import { useCreditsStore } from '#/account/useCreditsStore'
import { trackGenerateButtonClick } from '#/analytics/actionReports'
import { getTraceInfo, tagContext } from '#/analytics/context/loggingContext'
import { taskContexts } from '#/analytics/context/taskContexts'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import { setPurchaseContext } from '#/analytics/purchases/commercialEventCache'
import { PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { purchaseReason } from '#/analytics/purchases/purchaseReason'
import { tracker } from '#/analytics/tracker'
import { IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import { isShortFilm } from '#/domain/apps/model/appCategory'
import { leadToApiPrices } from '#/domain/plans/leadToApiPrices'
import { openPurchasePopup, openSubscriptionHalfPopup } from '#/domain/plans/purchasePopupDispatcher'
import { recreate } from '#/domain/runs/actions/recreate'
import type { Result } from '#/domain/runs/model/readResult'
import { StudioTool } from '#/domain/runs/model/studioTools'
import { abilityOfTaskType } from '#/domain/runs/model/taskDisplay'
import { TaskType } from '#/domain/runs/model/taskTypes'
import { checkOpenTasks, currentPress, NO_CREDITS, refusePress } from '#/domain/runs/start/refuseRun'
import { cutOut, sharpen } from '#/domain/runs/tools/runToolOnResult'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { VIDEO_RESOLUTION_NAMES, VideoResolution } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { Toast } from '#/foundation/util/Toast'
import type { ResultActionType } from './chooseResultActions'
import { openResolutions, openTextEditor, openVideoEditor } from './openResultEditor'
import { reportNextIntention } from './reportNextIntention'
import { upscaleResult } from './upscaleResult'

/** The others open an album at the foot of the view. */
type ToolActionType = Exclude<ResultActionType, 'album' | 'filter' | 'background'>

const FILM_TOAST_MS = 1500

/** What the buttons under a result do. Users without the right to it are told why. */
export const resultActionHandlers: Record<ToolActionType, (image: Result) => void> = {
  reCreate,
  // Goes straight to full HD, without the popup that lets the user choose, since from HD there is
  // one step left.
  fhd: image => void upscaleResult(image, VideoResolution.FHD),
  resolution: openResolutions,
  aiVideo: openVideoEditor,
  addText: openTextEditor,

  watermark(image) {
    // Has to precede the paywall, so that a purchase made there is put down to this result.
    notePurchaseReason(image)
    offerNoWatermark()
  },
  clearPic(image) {
    // Runs before `sharpen`, which may refuse for want of credits within the same press; the
    // reason must be noted by then.
    startCreation(image, StudioTool.ClearPic)
    void sharpen(image)
  },
  cutout(image) {
    startCreation(image, StudioTool.CutOutPro)
    void cutOut(image)
  },
}

/**
 * The checks run from open tasks through short films to credits, and the first that objects ends
 * the matter. Nothing is started before all three have passed.
 */
function reCreate(image: Result) {
  const { appInfo, task } = image
  const ability = abilityOfTaskType(task.type)
  trackRecorder.noteRun({ isRegenerate: 'recreate' })
  // Called on each refused path. A run that goes ahead is reported at the end of the function
  // instead.
  const intend = () =>
    reportNextIntention({
      app_id: image.appId,
      ability_name: ability ?? IMAGE_ABILITY,
      object_type: isVideoFileName(image.image) ? 'video' : 'image',
      generate_location: 'recreate',
    })
  const press = currentPress()
  // A retry repeats the whole function, so all conditions are checked again and not taken as met.
  const again = () => reCreate(image)
  const tooManyTasks = checkOpenTasks()
  if (tooManyTasks) {
    intend()
    refusePress(press, tooManyTasks.tell, again)
    return
  }
  // Premium users are turned away from short films before credits are looked at, so they get this
  // message even with none left. There is no retry, as nothing they could do in between is
  // offered.
  if (useCreditsStore.getState().isPremiumVIP && isShortFilm(appInfo?.appCategory)) {
    intend()
    Toast.error(i18n.get('Common_Short_Film_premium_toast'), FILM_TOAST_MS)
    return
  }
  if (!hasCredits()) {
    intend()
    refusePress(press, NO_CREDITS.tell, again)
    return
  }
  recreate(image, { hasInitParam: true, source: 'task' })
  // A simple video counts as a visit to the edit page, any other task with a known ability as a
  // press of the generate button. Without an ability neither is sent.
  if (task.type === TaskType.SIMPLE_GENERATE_VIDEO) tracker.action.edit_page_visit({ ability_name: ability })
  else if (ability) reportRecreate(image, ability)
}

/** Opens the paywall that takes the mark off pictures. */
function offerNoWatermark() {
  // If this has led the user elsewhere, neither paywall may open on top.
  if (leadToApiPrices()) return
  // Users who still have credits are offered a subscription, those without get the popup for
  // purchases.
  if (hasCredits()) {
    openSubscriptionHalfPopup(PaywallReason.NoWatermark, PaymentLocation.removeWatermark)
  } else openPurchasePopup(PaymentLocation.generate)
}

function startCreation(image: Result, ability_name: StudioTool) {
  trackRecorder.noteRun({ isRegenerate: 'create' })
  reportNextIntention({
    app_id: image.appId,
    ability_name,
    object_type: 'image',
    generate_location: 'create',
  })
  notePurchaseReason(image)
}

/** Purchases that follow from a refusal name the result that led to them. */
function notePurchaseReason(image: Result) {
  const { appId: app_id, task, traceId } = image
  const { generatePlace, generateInPost } = taskContexts.of(traceId)
  // `||` and not `??`, so that an empty label becomes 'none' as well.
  const wish = {
    app_id,
    ability_name: abilityOfTaskType(task.type),
    user_scene: userSceneName(image),
    tag_id: tagContext().labelId || 'none',
    entry_point: generatePlace,
  }
  purchaseReason.note(wish, getTraceInfo(app_id))
  setPurchaseContext(app_id, generateInPost)
}

function reportRecreate(image: Result, ability_name: string) {
  const { generateLocation = '', generatePlace = '' } = taskContexts.of(image.traceId)
  // Reported for upscaled videos alone. In other cases the spread below adds nothing, so the event
  // has no `resolution` key at all.
  const { videoResolution } = image.inputs
  trackGenerateButtonClick({
    generate_location: 'recreate',
    app_id: image.appId,
    short_id: image.appInfo?.shortId ?? '',
    button_type: 'normal',
    origin: generateLocation,
    ability_name,
    entry_point: generatePlace,
    object_type: 'image',
    trace_info: getTraceInfo(image.appId),
    user_scene: userSceneName(image),
    ...(ability_name === StudioTool.VideoEnhanceResolution &&
      videoResolution && { resolution: VIDEO_RESOLUTION_NAMES[videoResolution] }),
  })
}
