/*
 * Shows a popup as a side drawer that closes through its mask or by a drag towards its edge. The
 * drag is attached once after mounting, to the elements that `PopupFrame` has rendered.
 */
import { useEffect, useEffectEvent, useRef } from 'react'
import type { PageOptions } from '#/navigation/screenRow'
import styles from './containers.module.css'
import { dragToClose } from './dragToClose'
import { type PopupContainerProps, PopupFrame } from './PopupFrame'

export function LeftDrawerContainer({ options, ...frame }: PopupContainerProps<PageOptions>) {
  const frameRef = useRef<HTMLDivElement>(null)
  // The drag is set up only once, so it needs this to reach the current `handleClose`.
  const close = useEffectEvent(frame.handleClose)

  useEffect(() => {
    const element = frameRef.current
    const panel = element?.querySelector<HTMLElement>('[data-popup-panel]')
    if (!element || !panel) return
    const mask = element.querySelector<HTMLElement>('[data-popup-mask]')
    // The computed style includes a direction inherited from the page: in right-to-left text the
    // closing drag goes right.
    const direction = getComputedStyle(panel).direction === 'rtl' ? 'right' : 'left'
    return dragToClose({ frame: element, panel, mask, direction, close: () => close() })
  }, [])

  return (
    <PopupFrame
      {...frame}
      frameRef={frameRef}
      motion="drawer"
      closesOn="mask"
      className={styles.drawer}
      style={options?.style}
    />
  )
}
