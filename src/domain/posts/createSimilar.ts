import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { countForPost } from './countForPost'
import type { PostView } from './model/postResources'

/**
 * Opens the app of a post, filled in as for its picture or with one input of that. The author's photos give way to the
 * user's own.
 */
export function createSimilar(post: PostView, param?: string): void {
  const picture = post.resources[0]?.resource
  if (!picture?.pubId) return
  openStack(PopupId.AppDetailPage, {
    pubId: picture.appInfo?.shortId || picture.pubId,
    initParam: param ?? picture.param,
    needReplaceParam: true,
    eachRun: countForPost(post),
  })
}
