import { postApi } from '#/foundation/api/postApi'
import type { Post } from '#/foundation/api/records/posts'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { leaveDeleted } from '#/navigation/leaveDeleted'
import { livePosts } from './livePosts'

/** Deletes one of the user's posts, says how that went and leaves its page. Answers whether the post is gone. */
export async function deletePost({ id, shortId }: Pick<Post, 'id' | 'shortId'>): Promise<boolean> {
  const reply = await postApi.postDelete(shortId).catch(() => undefined)
  if (reply?.code !== 0) {
    Toast.error(i18n.get('Common_Delete_Error_Toast'))
    return false
  }
  await leaveDeleted(
    i18n.get('Common_Delete_Toast'),
    [PopupId.PostDetail, { postId: shortId }],
    [PopupId.PostDetail, { postId: id }],
  )
  // Earlier, its page would close with the words that the post is gone.
  livePosts.remove(id)
  return true
}
