import type { Ref } from 'react'
import { CHECKERBOARD_BACKGROUND } from '#/foundation/media/cdnImageUrl'
import styles from './TransparencyBackdrop.module.css'

interface TransparencyBackdropProps {
  show?: boolean
  /** Side in px of a tile of two by two squares. */
  size?: number
  radius?: number
  /** Stands in the layer of the picture instead of behind the box's content. */
  sameLayer?: boolean
  ref?: Ref<HTMLDivElement>
}

/** The checkerboard that shows where a picture is transparent. */
export function TransparencyBackdrop({
  show = true,
  size = 20,
  radius = 0,
  sameLayer = false,
  ref,
}: TransparencyBackdropProps) {
  if (!show) return null
  return (
    <div
      ref={ref}
      className={styles.backdrop}
      style={{
        backgroundImage: CHECKERBOARD_BACKGROUND,
        backgroundSize: size,
        borderRadius: radius,
        zIndex: sameLayer ? 0 : -1,
      }}
    />
  )
}
