/*
 * Loads one gallery picture by its id and returns it, or `undefined` until it has arrived. A
 * malformed id, a rejected request and a reply with a non-zero code or without data all end in
 * `leave`, which logs, shows a toast and later loads the home page. Each effect run has its own
 * `isCurrent`, so a late answer for an earlier id changes nothing on the screen.
 */
import { useEffect, useState } from 'react'
import { type PostImage, toPostImageResource } from '#/domain/posts/model/postResources'
import { galleryImageApi } from '#/foundation/api/galleryImageApi'
import type { Id, ShortId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { Toast } from '#/foundation/util/Toast'
import { loadPage } from '#/navigation/history/historySync'

const IMAGE_ID = /^[a-z\d]+$/i
const NO_SUCH_IMAGE = 333002
/** Loading the home page takes the toast away: first there is time to read it. */
const READING_MS = 2500

/** The picture that an address names. One that cannot be shown leads home. */
export function useImageDetail(imageId: Id | ShortId): PostImage | undefined {
  const [image, setImage] = useState<PostImage>()

  useEffect(() => {
    let isCurrent = true
    const leave = (reason: unknown) => {
      logger.error(LogCategory.GALLERY_DETAIL, `The picture ${imageId} cannot be shown`, reason)
      if (!isCurrent) return
      const isGone = (reason as { code?: number } | undefined)?.code === NO_SUCH_IMAGE
      Toast.error(isGone ? i18n.get('Search_NoImagesFound_Text') : errorText(reason))
      // Checked again when the timer fires: someone who moves on within these 2500 ms is not
      // pulled to the home page.
      setTimeout(() => isCurrent && loadPage('/'), READING_MS)
    }
    if (IMAGE_ID.test(imageId)) {
      galleryImageApi.getAiGalleryInfoById(imageId).then(reply => {
        if (reply.code !== 0 || !reply.data) leave(reply)
        else if (isCurrent) setImage(toPostImageResource(reply.data, { showVideo: true }))
      }, leave)
    } else leave({ code: NO_SUCH_IMAGE })
    return () => {
      isCurrent = false
    }
  }, [imageId])

  return image
}
