import { type SyntheticEvent, useState } from 'react'

type Media = HTMLImageElement & HTMLVideoElement

/**
 * Width by height of a picture or video, at first as its record says, then as the file is: they are not always the same.
 * `watchMedia` are properties of the element around it; `selector` tells it from others there.
 */
export function useMediaRatio(recorded: number, selector = 'img, video') {
  const [ratio, setRatio] = useState(recorded)

  function measure({ target }: SyntheticEvent) {
    if ((target as Element).matches(selector)) setRatio(known => readRatio(target as Media) || known)
  }

  return { ratio, watchMedia: { onLoadCapture: measure, onLoadedMetadataCapture: measure } }
}

const readRatio = ({ naturalWidth, naturalHeight, videoWidth, videoHeight }: Media) =>
  (naturalWidth || videoWidth) / (naturalHeight || videoHeight)
