/*
 * Saves a successful result to the device and reports the save. In the app or on a phone,
 * saveResult hands the file and the tracking fields to downloadResult. In any other browser,
 * saveFromBrowser chooses the video or the picture path by file name, and counts and tracks only
 * once the file is saved. Its two helpers turn different signals, a callback and an exception,
 * into one boolean that decides between the toast and the events.
 */
import { getTraceInfo } from '#/analytics/context/loggingContext'
import { resultOrigin } from '#/analytics/context/trackingOrigins'
import { loggingEvent } from '#/analytics/loggingEvent'
import { tracker } from '#/analytics/tracker'
import { IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import { appOfResult } from '#/domain/apps/model/appOfResult'
import { shareResult } from '#/domain/runs/actions/shareResult'
import { isEmojiComposite } from '#/domain/runs/model/emojiComposite'
import { isAppKind, type Result } from '#/domain/runs/model/readResult'
import { getResultAbility } from '#/domain/runs/model/resultAbility'
import { taskTypeToTool } from '#/domain/runs/model/studioTools'
import { countResultDownload, downloadResult } from '#/domain/share/downloadResult'
import { saveVideoFile } from '#/domain/share/saveFile'
import { getWatermarkParams } from '#/domain/share/watermarkParams'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { brandConfig } from '#/foundation/config/brandConfig'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { downloadWithWatermark } from '#/foundation/media/downloadWithWatermark'
import { fileExtension, isVideoFileName } from '#/foundation/media/mediaInfo'
import { platform } from '#/foundation/platform/platform'
import { Toast } from '#/foundation/util/Toast'

/** Where a result was saved, as events name it. */
export type SaveOrigin = 'generate_result' | 'history' | 'task' | 'profile' | 'emojiResult'

/**
 * Saves a result to the device: through the host, or in whichever way the browser can. Answers whether nothing went wrong,
 * as far as we are told.
 */
export async function saveResult(image: Result, origin?: SaveOrigin): Promise<boolean> {
  const task = image.task
  // A task that is still running or has failed ends here without a toast; the caller only sees
  // false.
  if (!task.isSuccess) return false
  // Both have to be false: a browser on a phone takes the downloadResult path, too.
  if (!platform.isInApp && !platform.isPhone) {
    return saveFromBrowser(image, origin)
  }
  await downloadResult({
    imageSrc: image.url,
    imageId: image.id,
    app: appOfResult(image),
    withoutWatermark: isEmojiComposite(image),
    watermarkUrl: image.watermarkUrl,
    trackParam: {
      origin: origin ?? resultOrigin(),
      user_scene: userSceneName(image),
      ability_name: getResultAbility(image),
      app_id: image.makerId,
      trace_info: getTraceInfo(image.appId),
      task_id: task.traceId,
    },
    onTriggerShare: isAppKind(image.kind) ? () => shareResult(image, true) : undefined,
  })
  // The answer of downloadResult is not looked at, so true means no more than that it did not
  // throw.
  return true
}

async function saveFromBrowser(image: Result, origin?: SaveOrigin): Promise<boolean> {
  const { task, id, appInfo, url, kind, makerId = '' } = image
  const isVideo = isVideoFileName(url)
  // Task types without an entry among the studio tools are reported as IMAGE_ABILITY.
  const ability_name = taskTypeToTool[task.type] ?? IMAGE_ABILITY
  const isSaved = isVideo
    ? await saveVideo(url, id)
    : await savePicture(url, appInfo?.name || brandConfig.productName)
  if (!isSaved) {
    Toast.error(i18n.get('Video_Download_Timeout_Toast'))
    return false
  }
  // Tool results are left out of the download count, which needs the app that made the picture.
  if (isAppKind(kind)) countResultDownload(id, appOfResult(image))
  if (isVideo) tracker.action.video_download({ video_id: id, ability_name })
  if (origin === 'history') void loggingEvent('image_download', { pic_id: id, app_id: makerId, origin })
  // Without an origin the event carries the page's own origin, and the added location tells that
  // the save came from a long press on a post.
  tracker.bigData.result_download({
    type: isVideo ? 'video' : 'image',
    image_id: id,
    is_with_watermark: false,
    origin: origin ?? window.location.origin,
    app_id: makerId,
    ability_name,
    user_scene: userSceneName(image),
    ...(!origin && { location: 'post_detail_longpress' }),
  })
  return true
}

/**
 * The saver tells of success through its callback, so a call that resolves without it counts as
 * not saved. A rejection passes on to the caller.
 */
async function savePicture(url: string, appName: string) {
  let isSaved = false
  await downloadWithWatermark(url, { appName, watermarkProps: getWatermarkParams() }, () => {
    isSaved = true
  })
  return isSaved
}

/**
 * The file is named after the result: id 'a1' and an address ending in clip.mp4 give a1.mp4.
 * Errors are logged and become false, so the caller can show its toast.
 */
async function saveVideo(url: string, id: string) {
  try {
    await saveVideoFile(url, `${id}.${fileExtension(url)}`)
    return true
  } catch (error) {
    logger.error(LogCategory.RESULT, 'a video cannot be saved', error)
    return false
  }
}
