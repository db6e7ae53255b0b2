import { postApi } from '#/foundation/api/postApi'
import type { Post } from '#/foundation/api/records/posts'
import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'

/** Deletes one of the user's posts, and says how that went. Answers whether the post is gone. */
export async function deletePost({ shortId }: Pick<Post, 'shortId'>): Promise<boolean> {
  const reply = await postApi.postDelete(shortId).catch(() => undefined)
  if (reply?.code !== 0) {
    Toast.error(i18n.get('Common_Delete_Error_Toast'))
    return false
  }
  Toast.success(i18n.get('Common_Delete_Toast'))
  return true
}
