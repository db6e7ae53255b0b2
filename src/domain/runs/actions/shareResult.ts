import { requireLogin } from '#/account/requireLogin'
import { getTraceInfo } from '#/analytics/context/loggingContext'
import type { Result } from '#/domain/runs/model/readResult'
import { createShareActions } from '#/domain/share/createShareActions'
import { buildImageLink } from '#/domain/share/shareLinks'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { describeImageShare, describePoster } from './describeImageShare'

/** Shares a result of the user's own as a poster. */
export function shareResult(image: Result, downloadTrigger = false, shareOrigin = 'history'): void {
  requireLogin('none', () =>
    createShareActions().shareImage({
      ...describeImageShare(image),
      shareOrigin: downloadTrigger ? 'download_trigger' : shareOrigin,
      downloadTrigger,
      result: image,
      traceInfo: getTraceInfo(image.appId),
    }),
  )
}

/** Opens the poster of a result at once. An enhanced picture is shown as the one it was made from. */
export async function openResultPoster(image: Result, shareOrigin = 'screenshot'): Promise<void> {
  const { plain, enhanced, stillUrl } = image
  const poster = describePoster(image)
  const shareUrl = await buildImageLink(poster.imageId, shareOrigin)
  openStack(PopupId.GenPosterPopup, {
    ...poster,
    result: image,
    shareOrigin,
    imageSrc: (enhanced && plain.url) || stillUrl,
    shareUrl,
    type: 'image',
  })
}
