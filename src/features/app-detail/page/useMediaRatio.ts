import { useEffect, useState } from 'react'
import { LogCategory, logger } from '#/foundation/log/logger'
import { waitMediaLoaded } from '#/foundation/util/mediaUtils'

/** Width by height of a picture or video, once it has loaded: what its record says need not be right. */
export function useMediaRatio(src: string): number | undefined {
  const [ratio, setRatio] = useState<number>()

  useEffect(() => {
    let isCurrent = true
    waitMediaLoaded(src).then(
      media => {
        const isVideo = media instanceof HTMLVideoElement
        const width = isVideo ? media.videoWidth : media.naturalWidth
        const height = isVideo ? media.videoHeight : media.naturalHeight
        if (isCurrent && width && height) setRatio(width / height)
      },
      error => logger.error(LogCategory.GALLERY_DETAIL, 'The size of a picture is not known', error),
    )
    return () => {
      isCurrent = false
    }
  }, [src])

  return ratio
}
