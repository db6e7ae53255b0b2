import { useCreditsStore } from '#/account/useCreditsStore'
import type { BigDataEvents } from '#/analytics/events/BigDataEvents'
import { tracker } from '#/analytics/tracker'
import { countAppDownload } from '#/domain/apps/countAppUse'
import type { LiveApp } from '#/domain/apps/liveApps'
import { IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { Id } from '#/foundation/api/records/common'
import { contentEvents } from '#/foundation/events/contentEvents'
import { LogCategory, logger } from '#/foundation/log/logger'
import { watermarkedUrl } from '#/foundation/media/cdnImageUrl'
import { fileExtension, isVideoFileName } from '#/foundation/media/mediaInfo'
import { platform } from '#/foundation/platform/platform'
import { tryOpenFiveStarRating } from './fiveStarRating'
import { nativeDownloadImage, saveVideo } from './saveFile'
import { prepareWatermarkedVideo } from './watermarkedVideo'

const WATERMARK_DISTANCE = '30'

type TrackParam = Partial<
  Omit<BigDataEvents['result_download'], 'type' | 'image_id' | 'is_with_watermark'>
> & {
  task_id?: string
}

export type DownloadRequest = {
  imageSrc: string
  imageId: Id
  /** The app that made the result; without it the download is not counted. */
  app?: LiveApp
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
  const fileName = `${request.imageId}.${fileExtension(imageSrc)}`
  // Only the host gets marked copies of videos; a browser saves what it shows.
  const hasMark = isMarked && (!isVideo || platform.isInApp)
  const isSaved = isVideo
    ? await saveVideo(request.imageId, fileName, hasMark ? findMarkedCopy(request, imageSrc) : imageSrc)
    : await nativeDownloadImage(
        hasMark ? watermarkedUrl(imageSrc, { dy: WATERMARK_DISTANCE }) : imageSrc,
        fileName,
      )
  if (!isSaved) return

  if (!isVideo && platform.isInApp && (hasMark || platform.isPhone)) request.onTriggerShare?.()
  countResultDownload(request.imageId, request.app)
  contentEvents.emit('imageDownloaded', { imageId: request.imageId })
  reportDownload(request, { isVideo, hasMark })
  tryOpenFiveStarRating()
}

const findMarkedCopy = ({ imageId, watermarkUrl }: DownloadRequest, imageSrc: string) =>
  watermarkUrl || prepareWatermarkedVideo(imageSrc, imageId)

/** Counts a download against the app's free ones. */
export function countResultDownload(imageId: Id, app?: LiveApp) {
  if (!app) return
  publicationApi.updateUseLimit(imageId).catch(error => {
    logger.error(LogCategory.RESULT, 'a download cannot be counted', error)
  })
  countAppDownload(app)
}

export function reportDownload(
  { imageId, trackParam = {} }: DownloadRequest,
  { isVideo, hasMark }: { isVideo: boolean; hasMark: boolean },
) {
  const { ability_name = IMAGE_ABILITY, app_id, user_scene, ...others } = trackParam
  if (isVideo) tracker.action.video_download({ video_id: imageId, ability_name, ...others })
  tracker.bigData.result_download({
    type: isVideo ? 'video' : 'image',
    image_id: imageId,
    is_with_watermark: hasMark,
    ability_name,
    app_id,
    user_scene,
    ...(!isVideo && { location: 'download_no_watermark' }),
    ...others,
  })
}
