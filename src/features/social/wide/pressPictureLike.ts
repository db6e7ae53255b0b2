import { requireLogin } from '#/account/requireLogin'
import { isVideoGenForm } from '#/domain/apps/model/abilityName'
import type { PostImage } from '#/domain/posts/model/postResources'
import { livePictures } from '#/domain/runs/livePictures'
import { resultApi } from '#/foundation/api/resultApi'

/** It is so already, through another window. */
const DONE_BEFORE = [323002, 323003]

/** A press on a picture's heart. Asks for a login first. */
export const pressPictureLike = (picture: PostImage): void =>
  requireLogin('like_click', () => {
    const tracking = { is_ai_video: isVideoGenForm(picture.appInfo?.form) ? 1 : undefined }
    const isLiked = !livePictures.read(picture).isLiked
    void livePictures.change(picture, 'isLiked', isLiked, async addition => {
      const reply = await resultApi.like({ id: picture.id, addition: addition === true }, tracking)
      return DONE_BEFORE.includes(reply.code) ? { ...reply, code: 0 } : reply
    })
  })
