import { tracker } from '#/analytics/tracker'
import { i18n } from '#/foundation/i18n/i18n'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { LogCategory, logger } from '#/foundation/log/logger'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { copyText, showCopyLinkToast } from '#/foundation/util/clipboard'
import { Toast } from '#/foundation/util/Toast'
import { openStack } from '#/navigation/popupStack'
import { describeShareClick, type ShareClick } from './describeShareClick'
import { shareKinds } from './shareKinds'
import { buildShareQuery } from './shareLinks'
import type { ShareDetail, ShareKind, ShareOptions } from './shareRecords'
import { getWatermarkedVideoUrl } from './watermarkedVideo'

const LOG_LABELS: Partial<Record<ShareKind, string>> = {
  app: LogCategory.APP_DETAIL,
  profile: LogCategory.APP_DETAIL,
}

/** Shares that are being counted: a second one in the meantime is the same. */
const countedNow = new Set<string>()

const shareAs = (kind: ShareKind) => async (options: ShareOptions) => {
  const click = describeShareClick(kind, options)
  try {
    const text = buildShareText(kind, options)
    if (platform.isInApp && options.shareWay === 'poster') {
      await openShareSheet(kind, options, await text)
    } else {
      await copyWhenReady(text)
      showCopyLinkToast()
      if (kind !== 'invitation') options.success?.()
    }
  } catch (error) {
    logger.error(LOG_LABELS[kind] ?? kind, 'a share has failed', error)
    Toast.error(i18n.get('Common_Failed_To_Copy_Toast'))
    options.fail?.()
    return
  }
  await countShare(kind, options, click)
}

const shareActions = {
  sharePost: shareAs('post'),
  shareTopic: shareAs('topic'),
  shareImage: shareAs('image'),
  shareApp: shareAs('app'),
  sharePersonalPage: shareAs('profile'),
  shareInvitationPage: shareAs('invitation'),
  shareFaceSwapPage: shareAs('faceswap'),
  invitation: buildShareQuery,
}

/** Turns what users look at into a link back to it: the Android app offers where to send it, a browser copies it. */
export const createShareActions = () => shareActions

async function buildShareText(kind: ShareKind, options: ShareOptions) {
  const query = await buildShareQuery({ type: kind, shareOrigin: options.shareOrigin })
  const path = shareKinds[kind].path?.(options)
  const link = path ? `${window.location.origin}${localizePath(path)}?${query}` : linkToThisPage(query)
  return kind === 'faceswap'
    ? `${i18n.get('FaceSwap_Url_Text')}${link}`
    : `${i18n.get('Business_Share_Content')}\n${link}`
}

/** The page may have been opened by a shared link itself: its token gives way to the new one. */
function linkToThisPage(query: string) {
  const url = new URL(window.location.href)
  for (const [name, value] of new URLSearchParams(query)) url.searchParams.set(name, value)
  return url.href
}

async function openShareSheet(kind: ShareKind, options: ShareOptions, shareUrl: string) {
  const { shareWay, id, success, fail, inEffect, ...subject } = options
  const detail: ShareDetail = { ...subject, type: kind, shareUrl, imageSrc: await findMedia(kind, options) }
  if (kind === 'app') detail.userId = options.userInfo?.userId
  openStack(PopupId.Share2AppPopup, detail)
}

/** A video goes out with the brand's mark, if such a copy is there already. */
async function findMedia(kind: ShareKind, options: ShareOptions) {
  const { imageSrc } = options
  const videoId = shareKinds[kind].videoId?.(options)
  if (!imageSrc?.endsWith('mp4') || !videoId) return imageSrc
  return (await getWatermarkedVideoUrl(imageSrc, videoId)) || imageSrc
}

/** Counts a share once a day for each thing. What was shared stays shared when the counter does not answer. */
async function countShare(kind: ShareKind, options: ShareOptions, click: ShareClick) {
  const { flag, count } = shareKinds[kind]
  const name = flag(options)
  if (countedNow.has(name) || !encryptedLocalStorage.getFlag(name)) return
  countedNow.add(name)
  try {
    await count?.(options)
    tracker.action.share_button_click(click)
    if (kind !== 'profile' && kind !== 'invitation') options.inEffect?.()
    encryptedLocalStorage.setFlag(name)
  } catch (error) {
    logger.error(LOG_LABELS[kind] ?? kind, 'a share was not counted', error)
  }
  countedNow.delete(name)
}

/**
 * Copies a text that is still on its way. Safari lets only the tap itself write to the clipboard, so the writing
 * begins at once and the text follows.
 */
async function copyWhenReady(text: Promise<string>): Promise<void> {
  if (!navigator.clipboard?.write || !('ClipboardItem' in window)) {
    await copyText(await text)
    return
  }
  const blob = text.then(value => new Blob([value], { type: 'text/plain' }))
  await navigator.clipboard.write([new ClipboardItem({ 'text/plain': blob })])
}
