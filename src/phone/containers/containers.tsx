import {
  type ComponentType,
  type CSSProperties,
  type MouseEvent,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react'
import type { ContainerParams } from '#/navigation/ScreenParams'
import type { BottomSheetOptions, MaskOptions, PageOptions, ScreenPlacement } from '#/phone-kit/PhoneViews'
import { classNames } from '#/ui-kit/classNames'
import { PopupFrame, type PopupFrameProps } from '#/ui-kit/feedback/PopupFrame'
import { useLowSpecModeStore } from '#/ui-kit/media/useLowSpecModeStore'
import styles from './containers.module.css'
import { dragToClose } from './dragToClose'

/** What each kind of container is given. */
interface PopupContainerProps<Options>
  extends Pick<PopupFrameProps, 'isPopupVisible' | 'handleClose' | 'onClose' | 'children'>,
    Pick<ContainerParams, 'wrapperAnim'> {
  options?: Options
}

/** What stays visible of the screen below a sheet. */
const TOP_GAP_PX = 48
const BLURRED_MASK = { background: 'rgba(0, 0, 0, 0.6)', backdropFilter: 'blur(80px)' }

/** A long press on a sheet is meant for the sheet, not for the browser's menu. */
function stopContextMenu(event: MouseEvent): void {
  event.preventDefault()
  event.stopPropagation()
}

/** Lets a finger pull the popup away towards the side that it came from. */
function useDragToClose(side: 'bottom' | 'start', handleClose: () => void, isDraggable = true) {
  const frameRef = useRef<HTMLDivElement>(null)
  const close = useEffectEvent(handleClose)

  useEffect(() => {
    const frame = frameRef.current
    const panel = frame?.querySelector<HTMLElement>('[data-popup-panel]')
    if (!isDraggable || !frame || !panel) return
    const mask = frame.querySelector<HTMLElement>('[data-popup-mask]')
    const start = getComputedStyle(panel).direction === 'rtl' ? 'right' : 'left'
    const direction = side === 'bottom' ? 'down' : start
    return dragToClose({ frame, panel, mask, direction, close: () => close() })
  }, [side, isDraggable])

  return frameRef
}

function BottomSheet({ options = {}, ...frame }: PopupContainerProps<BottomSheetOptions>) {
  const { flex = true, radius = 24, autoHeight = false, swipeable = true, maskStyle, style } = options
  const frameRef = useDragToClose('bottom', frame.handleClose, swipeable)
  // It does not follow the window: the keyboard would squeeze it.
  const [height] = useState(() => window.innerHeight - TOP_GAP_PX)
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

function LeftDrawer({ options, ...frame }: PopupContainerProps<PageOptions>) {
  const frameRef = useDragToClose('start', frame.handleClose)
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

function Mask({ options = {}, ...frame }: PopupContainerProps<MaskOptions>) {
  const { center, disableMaskClose, maskStyle, contentStyle } = options
  return (
    <PopupFrame
      {...frame}
      motion="fade"
      closesOn={disableMaskClose ? undefined : 'box'}
      maskStyle={maskStyle}
      className={classNames(styles.box, center && styles.center)}
      style={contentStyle}
      onContextMenu={stopContextMenu}
    />
  )
}

function BlurMask({ options, ...frame }: PopupContainerProps<PageOptions>) {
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

function FullPage({ options, ...frame }: PopupContainerProps<PageOptions>) {
  return (
    <PopupFrame {...frame} motion="slideIn" hasMask={false} className={styles.page} style={options?.style} />
  )
}

type CardRect = { x: number; y: number; width: number; height: number }

/** Where a page of the window's width lies when it covers the card. */
function coverCard({ x, y, width }: CardRect): CSSProperties {
  const scale = width / window.innerWidth
  return {
    '--scale': scale,
    '--tX': `${(width / 2 + x - window.innerWidth / 2) / scale}px`,
    '--tY': `${y / scale}px`,
  } as CSSProperties
}

/** A page that grows out of the card that was tapped, and returns into it. */
function ZoomPage(props: PopupContainerProps<PageOptions>) {
  const isStill = useLowSpecModeStore(state => state.isHideHighPerformanceAnimation)
  const { wrapperAnim, options, ...frame } = props
  if (!wrapperAnim || isStill) return <FullPage {...props} />
  return (
    <PopupFrame
      {...frame}
      motion="zoom"
      hasMask={false}
      className={styles.page}
      style={{ ...coverCard(wrapperAnim.rect), ...options?.style }}
    />
  )
}

/** The ways in which a popup sits on a phone. Each row's options fit its own: the row's type sees to that. */
export const CONTAINERS = {
  bottomSheet: BottomSheet,
  fullPage: FullPage,
  mask: Mask,
  blurMask: BlurMask,
  leftDrawer: LeftDrawer,
  zoomPage: ZoomPage,
} as Record<ScreenPlacement['container'], ComponentType<PopupContainerProps<ScreenPlacement['options']>>>
