import { getAbilityName } from '#/domain/apps/model/abilityName'
import { appOfResult } from '#/domain/apps/model/appOfResult'
import { getPosterScale } from '#/domain/apps/model/resultSize'
import { TaskRecord } from '#/domain/runs/model/TaskRecord'
import { createShareActions } from '#/domain/share/createShareActions'
import { ImageDownloadPlugin } from '#/domain/share/downloadPlugins'
import type { DownloadRequest } from '#/domain/share/downloadResult'
import { isEmojiComposite } from '#/domain/share/watermarkParams'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import type { DraftMedia } from './DraftImageCard'

const RADIUS_PX = 12

/** Shows a draft on the full screen, with a button that saves it. */
export function openDraft(media: DraftMedia): void {
  const { thumbnailSrc, hiResSrc, element } = media
  const { x, y, width, height } = element.getBoundingClientRect()
  const viewer = {
    pos: { x, y, width, height, radius: RADIUS_PX },
    objectFit: 'cover' as const,
    hiddenControl: element,
    plugin: <ImageDownloadPlugin downloadImageParams={describeDownload(media)} />,
  }
  if (isVideoFileName(hiResSrc)) {
    openStack(PopupId.VideoViewer, { ...viewer, src: hiResSrc, coverSrc: thumbnailSrc })
  } else {
    openStack(PopupId.ImageViewer, { ...viewer, src: thumbnailSrc, hiResSrc })
  }
}

function describeDownload({ imageInfo, thumbnailSrc, hiResSrc }: DraftMedia): DownloadRequest {
  const { id, shortId, creationInfo, appInfo, user, isCoverImage } = imageInfo
  const task = TaskRecord.unsafe_from(imageInfo)
  const ability_name = getAbilityName(imageInfo)
  const user_scene = userSceneName(imageInfo)
  return {
    imageSrc: hiResSrc || thumbnailSrc,
    imageId: id,
    app: appOfResult(imageInfo),
    withoutWatermark: isEmojiComposite(imageInfo),
    watermarkUrl: task.getWatermarkUrl(),
    trackParam: {
      app_id: task.appId,
      origin: 'draft',
      task_id: task.traceId,
      user_scene,
      ability_name,
    },
    onTriggerShare: () =>
      void createShareActions().shareImage({
        shareWay: 'poster',
        imageId: shortId,
        longId: id,
        shareOrigin: 'download_trigger',
        imageSrc: hiResSrc,
        scale: getPosterScale(creationInfo),
        ability_name,
        user_scene,
        shortId: appInfo?.shortId,
        userId: user?.userId,
        isCoverImage,
        hiddenDeleteBtn: true,
      }),
  }
}
