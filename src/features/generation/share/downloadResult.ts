import { useCreditsStore } from '#/account/useCreditsStore'
import type { BigDataEvents } from '#/analytics/catalogue/BigDataEvents'
import { tracker } from '#/analytics/tracker'
import { IMAGE_ABILITY } from '#/features/generation/model/abilityName'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { Id } from '#/foundation/api/records'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { platform } from '#/foundation/platform/platform'
import { watermarkedUrl } from '#/foundation/util/imageUtils'
import { isVideoFileName } from '#/foundation/util/mediaUtils'
import { Toast } from '#/foundation/util/Toast'
import { downloadHooks } from './downloadHooks'
import { nativeDownloadImage, saveVideoFile } from './saveFile'
import { useVideoDownloadQueue } from './useVideoDownloadQueue'
import { prepareWatermarkedVideo } from './watermarkedVideo'

const HINT_MS = 1000
const WATERMARK_DISTANCE = '30'

type TrackParam = Partial<
  Omit<BigDataEvents['result_download'], 'type' | 'image_id' | 'is_with_watermark'>
> & {
  task_id?: string
}

export type DownloadRequest = {
  imageSrc: string
  imageId: Id
  /** The app as it was published; without it the download is not counted. */
  appId?: Id
  /** This result is never marked. */
  withoutWatermark?: boolean
  /** The marked copy of a video, when the result already has one. */
  watermarkUrl?: string
  trackParam?: TrackParam
  /** What follows a saved picture: as a rule the offer to share it. */
  onTriggerShare?: () => void
}

/** Saves a result to the device. Only what was really saved is counted and reported. */
export async function downloadResult(request: DownloadRequest) {
  const imageSrc = request.imageSrc.split('?')[0]
  const isMarked = !request.withoutWatermark && !useCreditsStore.getState().userBenefits.noWatermark
  const isVideo = isVideoFileName(imageSrc)
  const isSaved = isVideo
    ? await saveVideo({ ...request, imageSrc }, isMarked)
    : nativeDownloadImage(isMarked ? watermarkedUrl(imageSrc, { dy: WATERMARK_DISTANCE }) : imageSrc)
  if (!isSaved) return

  if (!isVideo && (isMarked || platform.isPhone)) request.onTriggerShare?.()
  countResultDownload(request.imageId, request.appId)
  contentEvents.emitImageDownload({ imageId: request.imageId })
  report(request, isVideo, isMarked && (!isVideo || platform.isInApp))
  downloadHooks.tryOpenFiveStarRating()
}

async function saveVideo({ imageSrc, imageId, watermarkUrl }: DownloadRequest, isMarked: boolean) {
  const { addVideoDownload, removeVideoDownload } = useVideoDownloadQueue.getState()
  const fileName = `${imageId}.${imageSrc.split('.').at(-1)}`
  try {
    if (platform.isInApp) Toast.info(i18n.get('Video_Downloading_Toast'), HINT_MS)
    addVideoDownload(imageId)
    // Only the host gets marked copies; a browser saves what it shows.
    const needsCopy = platform.isInApp && isMarked
    const url = needsCopy ? watermarkUrl || (await prepareWatermarkedVideo(imageSrc, imageId)) : imageSrc
    await saveVideoFile(url, fileName)
    return true
  } catch (error) {
    logger.error(LogCategory.RESULT, 'a video cannot be saved', error)
    removeVideoDownload(imageId)
    Toast.error(i18n.get('Video_Download_Timeout_Toast'))
    return false
  }
}

/** Counts a download against the app's free ones. */
export function countResultDownload(imageId: Id, appId?: Id) {
  if (!appId) return
  publicationApi.updateUseLimit(imageId).catch(error => {
    logger.error(LogCategory.RESULT, 'a download cannot be counted', error)
  })
  contentEvents.emitincDownloadTotalNum({ id: appId, count: 1 })
}

function report({ imageId, trackParam = {} }: DownloadRequest, isVideo: boolean, isMarked: boolean) {
  const { ability_name = IMAGE_ABILITY, app_id, user_scene, ...others } = trackParam
  if (isVideo) tracker.action.video_download({ video_id: imageId, ability_name, ...others })
  tracker.bigData.result_download({
    type: isVideo ? 'video' : 'image',
    image_id: imageId,
    is_with_watermark: isMarked,
    ability_name,
    app_id,
    user_scene,
    ...(!isVideo && { location: 'download_no_watermark' }),
    ...others,
  })
}
