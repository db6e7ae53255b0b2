import { type RefObject, type SyntheticEvent, useEffect, useState } from 'react'
import { observeSize } from '#/ui-kit/hooks/observeSize'
import { type Box, fitPicture, type Size } from './layout'

/** Where a picture lies in its place, also after the phone was turned. `free` is what stays free beside it. */
export function usePictureBox(placeRef: RefObject<HTMLElement | null>, free: Size) {
  const [file, setFile] = useState<Size>()
  const [picture, setPicture] = useState<Box>()

  useEffect(() => {
    const place = placeRef.current
    if (!place || !file) return
    let knownWidth = 0
    function layOut({ clientWidth: width, clientHeight: height }: HTMLElement) {
      // A keyboard takes some of the height, and not for long.
      if (!file || !width || width === knownWidth) return
      knownWidth = width
      setPicture(fitPicture({ width, height }, file, free))
    }
    layOut(place)
    return observeSize(place, layOut)
  }, [placeRef, file, free])

  function measure({ currentTarget: { naturalWidth, naturalHeight } }: SyntheticEvent<HTMLImageElement>) {
    if (naturalWidth) setFile({ width: naturalWidth, height: naturalHeight })
  }
  return { picture, measure }
}
