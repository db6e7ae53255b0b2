import type { Publication } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'

interface Options {
  /** What a message leads to stands first. */
  topCommentId?: Id
}

/** Opens the comments of an app in a sheet. */
export const openAppComments = (app: Publication, { topCommentId }: Options = {}): void =>
  openStack(PopupId.CommentFactsView, { app, topCommentId })
