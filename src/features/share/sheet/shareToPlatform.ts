/*
 * Sends a share through the host app: it retargets the link, draws the card where a picture of it
 * is needed, closes the opening popup and triggers the native share. waitForHost runs before the
 * trigger, so its callback is in place when the host answers. The veil and the time limit belong
 * to one wait at a time, which stopWaiting ends.
 */
import { tracker } from '#/analytics/tracker'
import { markSharing, triggerNativeShare } from '#/domain/share/hostShare'
import { i18n } from '#/foundation/i18n/i18n'
import { offerHostUpdate } from '#/foundation/platform/offerHostUpdate'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { openStack, popStack, usePopupStackStore } from '#/navigation/popupStack'
import { nodeToPngDataUrl } from '../poster/nodeToPngDataUrl'
import { retargetShareUrl } from './retargetShareUrl'
import { type ShareEntryData, SharePlatform } from './ShareEntry'

/**
 * An answer after 500 ms shows no veil; one after 2000 ms closes the veil that opened at 800.
 */
const LOADING_DELAY_MS = 800
const ANSWER_LIMIT_MS = 10_000

/** Sends what is shared to another app; a poster goes as a picture. */
export async function shareToPlatform(target: SharePlatform, data: ShareEntryData): Promise<void> {
  if (!platform.bridgeCapabilities.isTriggerShareAvailable) {
    offerHostUpdate('Commercial_Update_Toast_Share')
    return
  }
  const { type, inPoster, cardRef, launchKey } = data
  const { stack } = usePopupStackStore.getState()
  // Read before the first await, while the popup that was pressed is still the top one.
  const opener = stack.at(-1)?.id
  let { imageSrc = '' } = data
  const shareUrl = await retargetShareUrl(data, target)
  if (inPoster || type === 'profile') {
    if (!cardRef.current) return
    imageSrc = await nodeToPngDataUrl(cardRef.current)
  }
  // The user may have closed it while the poster was drawn.
  await popStack(opener)
  waitForHost(launchKey)
  // Messenger gets the link without a picture, and Telegram gets a picture only for type 'image'.
  const takesPicture =
    target !== SharePlatform.Messenger && (target !== SharePlatform.Telegram || type === 'image')
  triggerNativeShare({ appType: target, shareUrl, imageSrc: takesPicture ? imageSrc : '' })
}

/**
 * Starts as a no-op, so the first wait can call it like any later one.
 */
let stopWaiting = () => {}

/** The host answers the latest share only. Until then a veil says that something is going on. */
function waitForHost(launchKey?: string) {
  stopWaiting()
  let isVeiled = false
  const veil = setTimeout(() => {
    isVeiled = true
    openStack(PopupId.FullScreenLoading)
  }, LOADING_DELAY_MS)
  const limit = setTimeout(() => {
    stopWaiting()
    Toast.error(i18n.get('Commercial_Share_Failure_Toast'))
  }, ANSWER_LIMIT_MS)

  // Can run more than once: clearing a finished timer does nothing, and resetting isVeiled keeps
  // the veil from being popped twice.
  stopWaiting = () => {
    clearTimeout(veil)
    clearTimeout(limit)
    if (isVeiled) void popStack(PopupId.FullScreenLoading)
    isVeiled = false
  }

  // Each wait replaces the callback, so an answer is handled with the launchKey of the latest
  // share.
  window.shareCallback = ({ success }) => {
    markSharing()
    stopWaiting()
    if (launchKey) {
      tracker.exposure.share_friends_popup_jump_external({ source: launchKey, is_success: success })
    }
  }
}
