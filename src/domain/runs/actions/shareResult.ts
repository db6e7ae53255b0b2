import { requireLogin } from '#/account/requireLogin'
import { getTraceInfo } from '#/analytics/context/loggingContext'
import { getPosterScale } from '#/domain/apps/model/resultSize'
import type { Result } from '#/domain/runs/model/readResult'
import { getResultAbility } from '#/domain/runs/model/resultAbility'
import { createShareActions } from '#/domain/share/createShareActions'
import { buildImageLink } from '#/domain/share/shareLinks'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { appImageUrl } from '#/foundation/media/assetUrls'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'

/** What a poster shows and where its code leads. An enhanced picture is shared as the one it was made from. */
function describePoster(image: Result) {
  const { id, shortId, relatedImage, creationInfo, user, isCoverImage } = image
  return {
    imageId: shortId || relatedImage?.id || id,
    longId: id,
    scale: getPosterScale(creationInfo),
    userId: user?.userId,
    isCoverImage,
    result: image,
  }
}

/** Shares a result as a poster. */
export function shareResult(image: Result, downloadTrigger = false, shareOrigin = 'history'): void {
  requireLogin('none', () =>
    createShareActions().shareImage({
      ...describePoster(image),
      shareWay: 'poster',
      shareOrigin: downloadTrigger ? 'download_trigger' : shareOrigin,
      downloadTrigger,
      imageSrc: image.url,
      user_scene: userSceneName(image),
      ability_name: getResultAbility(image),
      shortId: image.appInfo?.shortId ?? '',
      traceInfo: getTraceInfo(image.appId),
    }),
  )
}

/** Opens the poster of a result at once. */
export async function openResultPoster(image: Result, shareOrigin = 'screenshot'): Promise<void> {
  const { appId, appVersionId, relatedImage } = image
  const poster = describePoster(image)
  const shareUrl = await buildImageLink(poster.imageId, shareOrigin)
  openStack(PopupId.GenPosterPopup, {
    ...poster,
    shareOrigin,
    imageSrc: appImageUrl(appId, appVersionId, relatedImage?.image ?? image.image) || image.stillUrl,
    shareUrl,
    type: 'image',
  })
}
