/*
 * Loads a picture to learn its pixel size, and hands the size out only while it belongs to the
 * address now asked for.
 */
import { useEffect, useState } from 'react'
import { loadImage } from '#/foundation/media/drawImage'
import type { Size } from './faceBoxes'

/** The size of a picture's file; nothing until it is known. */
export function useNaturalSize(src: string): Size | undefined {
  const [loaded, setLoaded] = useState<Size & { src: string }>()
  useEffect(() => {
    let isCurrent = true
    loadImage(src).then(
      ({ naturalWidth: width, naturalHeight: height }) => isCurrent && setLoaded({ src, width, height }),
      () => {},
    )
    return () => {
      isCurrent = false
    }
  }, [src])
  // After `src` changes, the state still holds the former picture's size until the new one has
  // loaded.
  return loaded?.src === src ? loaded : undefined
}
