/*
 * Fades a popup in over a dark, blurred mask, with the caller's style applied to its box.
 */
import type { PageOptions } from '#/navigation/screenRow'
import styles from './containers.module.css'
import { type PopupContainerProps, PopupFrame } from './PopupFrame'

/**
 * The blur shows only because the colour lets 40% through.
 */
const BLURRED_MASK = { background: 'rgba(0, 0, 0, 0.6)', backdropFilter: 'blur(80px)' }

export function BlurMaskContainer({ options, ...frame }: PopupContainerProps<PageOptions>) {
  return (
    <PopupFrame
      {...frame}
      motion="fade"
      maskStyle={BLURRED_MASK}
      className={styles.box}
      style={options?.style}
    />
  )
}
