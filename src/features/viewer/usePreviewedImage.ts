/*
 * Looks up a picture's record whenever the id changes and keeps it in component state. A lookup
 * that is refused or fails is logged, and the result stays undefined.
 */
import { useEffect, useState } from 'react'
import type { PostImage } from '#/domain/posts/model/postResources'
import { readResult } from '#/domain/runs/model/readResult'
import type { Id } from '#/foundation/api/records/common'
import { resultApi } from '#/foundation/api/resultApi'
import { LogCategory, logger } from '#/foundation/log/logger'

/** The record of a generated picture, once it is there. The preview does without one that cannot be had. */
export function usePreviewedImage(imageId: Id): PostImage | undefined {
  const [image, setImage] = useState<PostImage>()

  useEffect(() => {
    // Clears the previous picture's record, so that it is not returned for the new id while that
    // one loads, or when the new id is empty.
    setImage(undefined)
    if (!imageId) return
    // Belongs to this run of the effect alone. The cleanup lowers it, so a reply for an earlier id
    // is ignored even if it comes last.
    let isCurrent = true
    const explain = (reason: unknown) =>
      logger.error(LogCategory.GALLERY_DETAIL, `The previewed picture ${imageId} has no record`, reason)
    resultApi.find(imageId).then(reply => {
      if (reply.code !== 0 || !reply.data) explain(reply)
      else if (isCurrent) setImage(readResult(reply.data))
    }, explain)
    return () => {
      isCurrent = false
    }
  }, [imageId])

  return image
}
