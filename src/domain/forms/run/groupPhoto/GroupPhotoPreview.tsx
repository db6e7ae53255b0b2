import { type ReactNode, useEffect, useRef, useState } from 'react'
import type { SizePreset } from '#/foundation/config/formConstants'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { classNames } from '#/ui-kit/classNames'
import { observeSize } from '#/ui-kit/hooks/observeSize'
import { coverScale, keepFaceBoxes, type Rect, type Size } from './faceBoxes'
import type { FaceLayout } from './faceLayout'
import styles from './GroupPhoto.module.css'
import { useNaturalSize } from './useNaturalSize'

const SHOWN_WIDTH = '720'

interface GroupPhotoPreviewProps {
  /** Address of the full picture, whose pixels the face boxes are given in. */
  src: string
  faceBoxes: Rect[]
  sizeInfo: SizePreset
  /** Takes the room of a square, whatever the picture's shape. */
  isSquare?: boolean
  hasTransition?: boolean
  /** Lies over the picture. */
  children: (layout: FaceLayout) => ReactNode
}

/** A group picture as the result will crop it, with its faces marked. */
export function GroupPhotoPreview({
  src,
  faceBoxes,
  sizeInfo,
  isSquare = false,
  hasTransition = false,
  children,
}: GroupPhotoPreviewProps) {
  const boxRef = useRef<HTMLDivElement>(null)
  const [side, setSide] = useState(0)
  const [isLoaded, setIsLoaded] = useState(false)
  const picture = useNaturalSize(src)

  useEffect(() => {
    const box = boxRef.current
    if (!box) return
    setSide(box.offsetWidth)
    return observeSize(box, element => setSide(element.offsetWidth))
  }, [])

  const area = fitArea(sizeInfo, side)
  const height = isSquare ? side : area.height
  const isReady = picture && side > 0 && isLoaded
  return (
    <div ref={boxRef} className={styles.preview} style={side > 0 ? { height } : { aspectRatio: 1 }}>
      <img
        className={classNames(styles.picture, !isReady && 'common_skeleton_gradient')}
        style={area}
        src={cdnImageUrl(src, { resize: SHOWN_WIDTH })}
        alt=""
        onLoad={() => setIsLoaded(true)}
      />
      {isReady && (
        // Left and right are those of the picture, in every language.
        <div dir="ltr" className={classNames(styles.layer, hasTransition && styles.late)}>
          {children({
            boxes: keepFaceBoxes(faceBoxes, picture, area),
            scale: coverScale(picture, area),
            origin: { left: (side - area.width) / 2, top: (height - area.height) / 2 },
            container: { width: side, height },
          })}
        </div>
      )}
    </div>
  )
}

/** The largest area of the result's shape in a square. */
function fitArea({ width, height }: Size, side: number): Size {
  const longer = Math.max(width, height)
  return { width: (side * width) / longer, height: (side * height) / longer }
}
