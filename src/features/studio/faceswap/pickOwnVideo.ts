import { hasCredits } from '#/account/hasCredits'
import { useCreditsStore } from '#/account/useCreditsStore'
import { PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { tracker } from '#/analytics/tracker'
import { openSubscriptionHalfPopup } from '#/domain/plans/purchasePopupDispatcher'
import { StudioTool } from '#/domain/runs/model/studioTools'
import {
  checkInstall,
  checkLogin,
  checkOpenTasks,
  currentPress,
  NO_CREDITS,
  type Refusal,
  refusePress,
} from '#/domain/runs/start/refuseRun'
import { markToolUsed } from '#/domain/runs/tools/usedTools'
import { contentEvents } from '#/foundation/events/contentEvents'
import { pickFile } from '#/foundation/media/pickFile'
import { PopupId } from '#/foundation/popupIds'
import { watchUser } from '#/foundation/state/currentUser'
import { Toast } from '#/foundation/util/Toast'
import { closeOnceCovered, isPopupOpen, openStack, popStack } from '#/navigation/popupStack'
import { uploadOwnVideo } from './uploadOwnVideo'

const VIDEO_TYPES = 'video/mp4,.mp4,video/quicktime,.mov'

/**
 * Lets the user choose a video of their own and opens it as a film that takes a face. What would keep a run from
 * starting is said before the upload; what can be bought leads on to the videos by itself.
 */
export function pickOwnVideo(): void {
  const refusal = findRefusal()
  // Who has to install the app or to sign in first doesn't get as far.
  if (refusal?.reason !== 'install' && refusal?.reason !== 'login') tracker.action.video_upload_click({})
  if (refusal) {
    const { reason, tell, isForSale } = refusal
    reportUpload(false, FAILURES[reason])
    refusePress(currentPress(), tell, isForSale ? goOn : undefined)
    return
  }
  markToolUsed(StudioTool.CustomFaceSwap)
  pickFile(VIDEO_TYPES, file => void take(file))
}

const FAILURES: Partial<Record<Refusal['reason'], string>> = {
  login: 'not_login',
  credits: 'generate',
  members: 'no_vip',
}

function findRefusal(): Refusal | undefined {
  const diversion = checkInstall() ?? checkLogin('upload_button_click')
  if (diversion) return diversion
  if (!hasCredits()) return NO_CREDITS
  const { isKnown, canUseUploadVideo } = useCreditsStore.getState()
  if (isKnown && !canUseUploadVideo()) {
    return {
      reason: 'members',
      tell: () => openSubscriptionHalfPopup(PaywallReason.FaceSwapUpload, PaymentLocation.faceSwapUpload),
      isForSale: true,
    }
  }
  return checkOpenTasks()
}

/** Browsers open the files only for a fresh touch. Without one, the introduction has the button for it. */
function goOn() {
  if (navigator.userActivation?.isActive !== false) pickOwnVideo()
  else if (!isPopupOpen(PopupId.CustomFaceSwapPopup)) openStack(PopupId.CustomFaceSwapPopup)
}

async function take(file: File) {
  const isSameUser = watchUser()
  const upload = new AbortController()
  openStack(PopupId.FullScreenUploadLoading)
  // Whoever leaves the waiting screen has changed their mind.
  const stopWatching = contentEvents.on('popupClosed', ({ type, key }) => {
    if (type === PopupId.FullScreenUploadLoading || key === 'clear_all') upload.abort()
  })
  const { template, problem } = await uploadOwnVideo(file, upload.signal)
  stopWatching()
  if (upload.signal.aborted || !isSameUser()) return
  void popStack(PopupId.FullScreenUploadLoading)
  reportUpload(template !== undefined, problem, template?.id)
  if (!template) {
    Toast.error(problem)
    return
  }
  openStack(PopupId.FaceSwapDetailPopup, { faceSwapId: template.id, data: template, isOwn: true })
  closeOnceCovered(PopupId.CustomFaceSwapPopup)
}

function reportUpload(is_success: boolean, failure_reason?: string, video_id?: string) {
  if (is_success || failure_reason)
    tracker.action.video_upload_success({ is_success, failure_reason, video_id })
}
