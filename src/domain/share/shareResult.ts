/*
 * Shares a finished result in two ways, both built on `describePoster`. `shareResult` goes through
 * the login check and the share actions, whereas `openResultPoster` builds the link itself and
 * puts the poster popup on the stack.
 */
import { requireLogin } from '#/account/requireLogin'
import { getTraceInfo } from '#/analytics/context/loggingContext'
import { getPosterScale } from '#/domain/apps/model/resultSize'
import { getResultAbility } from '#/domain/runs/model/resultAbility'
import type { TaskImage } from '#/domain/runs/tasks/useTaskList'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { appImageUrl } from '#/foundation/media/assetUrls'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { createShareActions } from './createShareActions'
import { buildImageLink } from './shareLinks'

/** What a poster shows and where its code leads. An enhanced picture is shared as the one it was made from. */
function describePoster(image: TaskImage) {
  // Without a short id, a result 90 made from picture 55 is linked as 55, yet `longId` stays 90,
  // and the share action counts by that.
  const { id, shortId, relatedImage, relatedTask, creationInfo, user, isCoverImage } = image
  return {
    imageId: shortId || relatedImage?.id || id,
    longId: id,
    scale: getPosterScale(creationInfo),
    userId: user?.userId,
    isCoverImage,
    relatedTask,
  }
}

/** Shares a result as a poster. */
export function shareResult(image: TaskImage, downloadTrigger = false, shareOrigin = 'history'): void {
  // The share runs inside the callback, so the caller gets no promise to wait for. With
  // `downloadTrigger` set, the origin passed in is ignored.
  requireLogin('none', () =>
    createShareActions().shareImage({
      ...describePoster(image),
      shareWay: 'poster',
      shareOrigin: downloadTrigger ? 'download_trigger' : shareOrigin,
      downloadTrigger,
      imageSrc: image.relatedTask.getUrl(image),
      user_scene: userSceneName(image),
      ability_name: getResultAbility(image),
      shortId: image.appInfo?.shortId ?? '',
      traceInfo: getTraceInfo(image.appId),
    }),
  )
}

/** Opens the poster of a result at once. */
export async function openResultPoster(image: TaskImage, shareOrigin = 'screenshot'): Promise<void> {
  const { appId, appVersionId, relatedImage, relatedTask } = image
  const poster = describePoster(image)
  // The popup needs a finished link, so it opens only after this; if the link fails, the promise
  // rejects and nothing opens.
  const shareUrl = await buildImageLink(poster.imageId)
  openStack(PopupId.GenPosterPopup, {
    ...poster,
    shareOrigin,
    imageSrc:
      appImageUrl(appId, appVersionId, relatedImage?.image ?? image.image) || relatedTask.getImageUrl(image),
    shareUrl,
    type: 'image',
  })
}
