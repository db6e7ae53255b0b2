/*
 * Shows a popup as a sheet that rises from below, closes through its mask and, unless switched
 * off, by dragging down. The sheet's height is measured once, and the drag works directly on the
 * elements that `PopupFrame` has rendered.
 */
import { type CSSProperties, useEffect, useEffectEvent, useRef, useState } from 'react'
import type { BottomSheetOptions } from '#/navigation/screenRow'
import { classNames } from '#/ui-kit/classNames'
import styles from './containers.module.css'
import { dragToClose } from './dragToClose'
import { type PopupContainerProps, PopupFrame } from './PopupFrame'
import { stopContextMenu } from './stopContextMenu'

/** What stays visible of the screen below. */
const TOP_GAP_PX = 48

export function BottomSheetContainer({ options = {}, ...frame }: PopupContainerProps<BottomSheetOptions>) {
  const { flex = true, radius = 24, autoHeight = false, swipeable = true, maskStyle, style } = options
  const frameRef = useRef<HTMLDivElement>(null)
  // It does not follow the window: the keyboard would squeeze it.
  const [height] = useState(() => window.innerHeight - TOP_GAP_PX)
  // Gives the drag the newest `handleClose` without making it a dependency, so a new handler does
  // not tear down a drag under way.
  const close = useEffectEvent(frame.handleClose)

  useEffect(() => {
    const element = frameRef.current
    const panel = element?.querySelector<HTMLElement>('[data-popup-panel]')
    // The mask may be missing, but not the panel. What `dragToClose` returns is the cleanup, run
    // when `swipeable` changes or the sheet goes.
    if (!swipeable || !element || !panel) return
    const mask = element.querySelector<HTMLElement>('[data-popup-mask]')
    return dragToClose({ frame: element, panel, mask, direction: 'down', close: () => close() })
  }, [swipeable])

  // In a window 800px high the sheet is 752px, or at most that with `autoHeight`. The caller's
  // `style` comes last and overrides all of it.
  return (
    <PopupFrame
      {...frame}
      frameRef={frameRef}
      motion="rise"
      closesOn="mask"
      maskStyle={maskStyle}
      className={classNames(styles.sheet, swipeable && styles.swipeable)}
      style={
        {
          '--container-height': `${height}px`,
          [autoHeight ? 'maxHeight' : 'height']: 'var(--container-height)',
          display: flex ? 'flex' : undefined,
          borderStartStartRadius: radius,
          borderStartEndRadius: radius,
          ...style,
        } as CSSProperties
      }
      onContextMenu={stopContextMenu}
    />
  )
}
