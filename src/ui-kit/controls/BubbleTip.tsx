/*
 * Shows a tip in a portal on the body, placed by measuring both the trigger and the tip.
 * Visibility comes from the visible prop when it is given, otherwise from hover or clicks, which
 * go through change. Trigger and tip are held in state rather than refs, so their arrival causes a
 * render and runs the effects that measure, follow scrolling and fade in. Until the first
 * measurement the tip stands at 0, 0.
 */
import {
  type ComponentProps,
  type CSSProperties,
  type ReactNode,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { createPortal } from 'react-dom'
import { classNames } from '#/ui-kit/classNames'
import { useFollowAncestorScroll } from '#/ui-kit/hooks/ancestorScroll'
import styles from './BubbleTip.module.css'
import tooltip from './Tooltip.module.css'

const EDGE_PX = 4
const SIDE_GAP_PX = 12
const DOUBLE_CLICK_MS = 200
const FADE_MS = 400

type TipPlacement = 'top' | 'bottom' | 'right'

/** Where the tip stands on the screen, kept inside it when it stands above or below. */
export function placeTip(placement: TipPlacement, trigger: DOMRect, tip: DOMRect, viewportWidth: number) {
  if (placement === 'right') {
    return { left: trigger.right + SIDE_GAP_PX, top: trigger.top + (trigger.height - tip.height) / 2 }
  }
  const centered = trigger.left + (trigger.width - tip.width) / 2
  const left = centered < 0 ? EDGE_PX : centered
  // How far the tip would reach past the right margin. In a viewport of 390, a tip of 100 at 310
  // ends at 410, 24 beyond 386, and moves left to 286.
  const excess = Math.max(0, left + tip.width - (viewportWidth - EDGE_PX))
  const top =
    placement === 'bottom' ? trigger.bottom + EDGE_PX : Math.max(trigger.top - tip.height - EDGE_PX, EDGE_PX)
  return { left: left - excess, top }
}

interface BubbleTipProps extends Omit<ComponentProps<'div'>, 'content'> {
  /** The trigger. */
  children: ReactNode
  content: ReactNode
  triggerWay?: 'hover' | 'click'
  placement?: TipPlacement
  overlayClassName?: string
  overlayStyle?: CSSProperties
  /** Given, it decides, and pointers are ignored. */
  visible?: boolean
  /** Time in ms before the tip fades in. */
  delay?: number
  onVisibleChange?: (isVisible: boolean) => void
}

/** A light tip beside its trigger that follows it when the page scrolls. */
export function BubbleTip({
  children,
  content,
  triggerWay = 'hover',
  placement = 'top',
  overlayClassName,
  overlayStyle,
  visible,
  delay = 400,
  onVisibleChange,
  ...rest
}: BubbleTipProps) {
  const [ownVisible, setOwnVisible] = useState(false)
  // The first element inside the wrapping span, not the span itself; null when the children hold
  // no element, and then nothing is measured.
  const [trigger, setTrigger] = useState<Element | null>(null)
  const [tip, setTip] = useState<HTMLDivElement | null>(null)
  const [position, setPosition] = useState({ left: 0, top: 0 })
  const clicks = useRef(0)
  const isControlled = visible !== undefined
  const isOpen = visible ?? ownVisible

  // With visible given, hover and clicks end here, and onVisibleChange is called from the effect
  // below instead.
  function change(isVisible: boolean) {
    if (isControlled) return
    setOwnVisible(isVisible)
    onVisibleChange?.(isVisible)
  }

  /** One click toggles; two within a moment were meant for something else. */
  function countClick() {
    // The first click starts the timer, and later ones within 200 ms only raise the count. When it
    // fires, a count of 1 toggles the tip, 2 or more leave it alone, and counting starts over.
    clicks.current++
    if (clicks.current > 1) return
    setTimeout(() => {
      if (clicks.current === 1) change(!isOpen)
      clicks.current = 0
    }, DOUBLE_CLICK_MS)
  }

  function measure() {
    if (!trigger || !tip) return
    const { clientWidth } = document.documentElement
    setPosition(
      placeTip(placement, trigger.getBoundingClientRect(), tip.getBoundingClientRect(), clientWidth),
    )
  }

  // Copies the prop into the own state and reports it only when the two differ. A tip that starts
  // with visible false therefore reports nothing, while one that starts with true reports at once.
  useEffect(() => {
    if (visible === undefined || visible === ownVisible) return
    setOwnVisible(visible)
    onVisibleChange?.(visible)
  }, [visible])

  useEffect(() => {
    if (isControlled || !isOpen) return
    const closeOutside = (event: MouseEvent) => {
      // Clicks on the trigger are left to its own handlers; closing here as well would interfere
      // with the toggle in countClick.
      if (!trigger?.contains(event.target as Node)) change(false)
    }
    document.addEventListener('click', closeOutside)
    return () => document.removeEventListener('click', closeOutside)
  }, [isControlled, isOpen, trigger])

  // A layout effect runs before the browser paints, so the tip isn't seen at its starting place.
  // New content can change its size and so measures again.
  useLayoutEffect(measure, [trigger, tip, content, placement])
  useFollowAncestorScroll(isOpen, measure, trigger, tip)

  // Filling both ways keeps the tip transparent during the delay and opaque after the fade. It is
  // already in the document while it waits.
  useEffect(() => {
    const timing = {
      delay,
      duration: FADE_MS,
      easing: 'cubic-bezier(0,0, 0.24, 0.91)',
      fill: 'both',
    } as const
    tip?.animate([{ opacity: 0 }, { opacity: 1 }], timing)
  }, [tip])

  const handlers =
    triggerWay === 'hover'
      ? { onMouseEnter: () => change(true), onMouseLeave: () => change(false) }
      : { onClick: countClick }
  return (
    <>
      <span
        ref={element => setTrigger(element?.firstElementChild ?? null)}
        className={styles.trigger}
        {...handlers}
      >
        {children}
      </span>
      {isOpen &&
        createPortal(
          <div
            role="tooltip"
            data-react-aria-top-layer="true"
            {...rest}
            ref={setTip}
            className={classNames(tooltip.tooltip, styles.tip, overlayClassName)}
            style={{ ...position, ...overlayStyle }}
          >
            {content}
          </div>,
          document.body,
        )}
    </>
  )
}
