import { betterOf } from '#/domain/runs/model/readPairs'
import type { Result } from '#/domain/runs/model/readResult'
import type { PublicationId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { closeOnceCovered, getOpen, openStack } from '#/navigation/popupStack'
import type { ScreenParams } from '#/navigation/ScreenParams'
import { screens } from '#/navigation/screens'
import { LiveToast } from '#/ui-kit/feedback/LiveToast'
import { buildSampleInfo } from './buildSampleInfo'
import type { Draft } from './Draft'
import { uploadLinkPicture } from './uploadLinkPicture'

const COVER_PX = 500

/**
 * From the editor in a wide window to the page of the app that has just been published, where that is celebrated. `cover`
 * is the work that was chosen. The editor stays as it was, for Back.
 */
export function openPublished<Content>(draft: Draft<Content>, id: PublicationId, cover: Result): void {
  const { app, isClosed } = draft.getState()
  void uploadLinkPicture(id, buildSampleInfo(draft, betterOf(cover)))
  const { url, stillUrl, isVideo, width, height } = betterOf(cover)
  const poster = cdnImageUrl(stillUrl, { resize: COVER_PX })
  // Whoever has left the editor meanwhile is not called back from where they are.
  if (isClosed) {
    const [title, text] = [i18n.get('Publish_Successful_Title'), i18n.get('Publish_Successful_Describe')]
    Toast.custom(<LiveToast src={poster} title={title} text={text} />)
    return
  }
  openStack(PopupId.AppDetailPage, { pubId: app.shortId || id })
  closeOnceCovered(PopupId.PublishApp)
  void celebrate({ cover: isVideo ? url : poster, poster, ratio: width / height })
}

/** With the card and its cover in place from the first moment. A cover that can't be had keeps nobody from being glad. */
async function celebrate(published: ScreenParams[PopupId.AppPublished]): Promise<void> {
  const page = getOpen().at(-1)
  const picture = Object.assign(new Image(), { src: published.poster })
  await Promise.all([screens.preload(PopupId.AppPublished), picture.decode().catch(() => {})])
  const isStillThere = page !== undefined && getOpen().at(-1)?.key === page.key
  if (isStillThere) openStack(PopupId.AppPublished, published)
}
