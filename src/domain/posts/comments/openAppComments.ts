import { liveApps } from '#/domain/apps/liveApps'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { Publication } from '#/foundation/api/records/apps'
import type { Id, PublicationId } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'

interface Options {
  /** What a message leads to stands first. */
  topCommentId?: Id
}

/** Opens the comments of an app in a sheet. */
export function openAppComments(app: Publication, { topCommentId }: Options = {}): void {
  openStack(PopupId.CommentFactsView, { app, topCommentId })
  void refreshTotal(app.id)
}

/** Others have written since the page came. The number goes with the list, which is new. */
async function refreshTotal(pubId: PublicationId): Promise<void> {
  const reply = await publicationApi
    .getUserApplication(pubId, { showCommentTotalNum: true }, false)
    .catch(() => undefined)
  const total = reply?.data?.commentTotalNum
  if (total !== undefined) liveApps.set(pubId, { commentTotalNum: total })
}
