import { classNames } from '#/ui-kit/classNames'
import styles from './FaceCropImage.module.css'

/** Pixels of the photo that stay around a face. */
const AIR = 2

interface FaceCropImageProps {
  src: string
  /** [x, y, width, height] in pixels of the photo. */
  maskBox?: number[]
  renderSize?: number
  className?: string
}

/** One face, cut out of a photo. */
export function FaceCropImage({ src, maskBox = [], renderSize = 62, className }: FaceCropImageProps) {
  const [x = 0, y = 0, width = 0, height = 0] = maskBox
  return (
    <svg
      aria-hidden
      width={renderSize}
      height={renderSize}
      viewBox={`${x - AIR} ${y - AIR} ${width + 2 * AIR} ${height + 2 * AIR}`}
      preserveAspectRatio="xMidYMid slice"
      className={classNames(styles.face, className)}
    >
      {/* Without a size it has that of its file. */}
      <image href={src} />
    </svg>
  )
}
