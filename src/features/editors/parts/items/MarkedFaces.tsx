import { coverCropRect, type Rect } from '#/domain/forms/run/groupPhoto/faceBoxes'
import { useNaturalSize } from '#/domain/forms/run/groupPhoto/useNaturalSize'
import type { SizePreset } from '#/foundation/config/formConstants'
import styles from './MarkedFaces.module.css'

interface MarkedFacesProps {
  /** Address of the full photo, in whose pixels the boxes are given. */
  src: string
  boxes: Rect[]
  shape: SizePreset
}

/** Lies over a group photo, and lets the faces shine that people can replace. */
export function MarkedFaces({ src, boxes, shape }: MarkedFacesProps) {
  const size = useNaturalSize(src)
  if (!size) return null
  const [left, top, width, height] = coverCropRect(size, shape)
  return (
    <svg viewBox={`${left} ${top} ${width} ${height}`} className={styles.layer} aria-hidden>
      <path
        fillRule="evenodd"
        className={styles.veil}
        d={`M${left} ${top}h${width}v${height}h${-width}Z${boxes.map(([x, y, w, h]) => `M${x} ${y}h${w}v${h}h${-w}Z`).join('')}`}
      />
      {boxes.map(([x, y, w, h]) => (
        <rect key={`${x} ${y}`} x={x} y={y} width={w} height={h} rx={w / 8} className={styles.face} />
      ))}
    </svg>
  )
}
