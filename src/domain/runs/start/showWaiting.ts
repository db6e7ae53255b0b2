import type { Publication } from '#/foundation/api/records/apps'
import type { Id, TraceId } from '#/foundation/api/records/common'
import { UserScene } from '#/foundation/api/userSceneApi'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'

interface Options {
  /** Where the result may be posted. */
  postPublishCommentOptions?: { relatedResourceId: Id }
}

/** Waits for the result of an app. Emoji go on to their words. */
export function showWaiting({ userScene, resource }: Publication, trackId: TraceId, options?: Options): void {
  const isEmoji = (userScene ?? resource.userScene) === UserScene.Emoji
  const popup = isEmoji && isScreenBuilt(PopupId.EmojiAppResult) ? PopupId.EmojiAppResult : PopupId.AppResult
  openStack(popup, { trackId, ...options })
}
