/*
 * Opens a popup beside one trigger element, either on hover or on a press. Both ways, and a
 * dismissal by the popover itself, end in `change`, which sets the own state and tells the caller.
 * Hover gets there through a single timer shared by trigger and popup, so the pointer can cross
 * the gap between them. A press opens a named dialog that the trigger refers to, whereas hover
 * opens a non-modal box.
 */
import {
  type AriaAttributes,
  type CSSProperties,
  cloneElement,
  type ReactElement,
  type ReactNode,
  useEffect,
  useId,
  useRef,
  useState,
} from 'react'
import { Dialog } from 'react-aria-components/Dialog'
import { Popover as AriaPopover } from 'react-aria-components/Popover'
import { classNames } from '#/ui-kit/classNames'
import { useForbidAncestorScroll } from '#/ui-kit/hooks/ancestorScroll'
import { usePointerArrival } from '#/ui-kit/hooks/usePointerArrival'
import styles from './Popover.module.css'
import { type PopoverPosition, placementOf } from './popoverPlacement'
import { useTriggerPopupFlag } from './triggerPopupFlags'

const GAP_PX = 4

interface PopoverProps {
  /** What opens. */
  popup: () => ReactNode
  /** The trigger. */
  children: ReactElement<AriaAttributes>
  trigger?: 'hover' | 'click'
  position?: PopoverPosition
  /** Distance from the trigger in px, and the shift along it. */
  offset?: number
  crossOffset?: number
  /** Given, it decides; presses then only ask through `onVisibleChange`. */
  popupVisible?: boolean
  onVisibleChange?: (isVisible: boolean) => void
  /** Leaves what lies around the trigger free to scroll while open. */
  scroll?: boolean
  escToClose?: boolean
  mouseEnterDelay?: number
  mouseLeaveDelay?: number
  className?: string
  style?: CSSProperties
  /** Names the popover for screen readers. */
  'aria-label'?: string
}

export function Popover({
  popup,
  children,
  trigger = 'hover',
  position = 'bottom',
  offset = GAP_PX,
  crossOffset = 0,
  popupVisible,
  onVisibleChange,
  scroll = false,
  escToClose = true,
  mouseEnterDelay = 100,
  mouseLeaveDelay = 100,
  className,
  style,
  'aria-label': label,
}: PopoverProps) {
  // Still updated when `popupVisible` is given, but then without effect on what shows.
  const [ownVisible, setOwnVisible] = useState(false)
  // The trigger is kept twice: as state, so that the scroll hook runs again with the element once
  // it is mounted, and as a ref, which `AriaPopover` asks for.
  const [triggerElement, setTriggerElement] = useState<Element | null>(null)
  const triggerRef = useRef<Element | null>(null)
  const id = useId()
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  // With `??` a given `false` keeps the popover shut; only `undefined` hands the decision to the
  // own state.
  const isOpen = popupVisible ?? ownVisible

  function change(isVisible: boolean) {
    setOwnVisible(isVisible)
    onVisibleChange?.(isVisible)
  }

  // A new call drops the pending one. With the default delays, a pointer that leaves the trigger
  // at 0 ms and enters the popup at 60 ms cancels the closing due at 100 ms.
  function changeLater(isVisible: boolean, delayMs: number) {
    clearTimeout(timer.current)
    timer.current = setTimeout(() => change(isVisible), delayMs)
  }

  useTriggerPopupFlag(isOpen)
  // A timer left running would still call `onVisibleChange` after the popover is gone.
  useEffect(() => () => clearTimeout(timer.current), [])
  useForbidAncestorScroll(triggerElement, isOpen && !scroll)

  const hover = {
    onMouseEnter: () => changeLater(true, mouseEnterDelay),
    onMouseLeave: () => changeLater(false, mouseLeaveDelay),
  }
  const arrival = usePointerArrival(hover.onMouseEnter)
  return (
    <>
      <span
        ref={element => {
          // The child itself is the anchor, not the span around it, so `children` has to render a
          // DOM element.
          triggerRef.current = element?.firstElementChild ?? null
          setTriggerElement(triggerRef.current)
        }}
        className={styles.trigger}
        {...(trigger === 'hover' ? { ...hover, ...arrival } : { onClick: () => change(!isOpen) })}
      >
        {trigger === 'hover'
          ? children
          : cloneElement(children, {
              'aria-haspopup': 'dialog',
              'aria-expanded': isOpen,
              'aria-controls': id,
            })}
      </span>
      <AriaPopover
        triggerRef={triggerRef}
        isOpen={isOpen}
        onOpenChange={change}
        placement={placementOf(position)}
        offset={offset}
        crossOffset={crossOffset}
        isNonModal={trigger === 'hover'}
        isKeyboardDismissDisabled={!escToClose}
        className={classNames(styles.popover, className)}
        style={style}
      >
        {trigger === 'hover' ? (
          <div {...hover}>{popup()}</div>
        ) : (
          <Dialog id={id} aria-label={label} className={styles.dialog}>
            {popup()}
          </Dialog>
        )}
      </AriaPopover>
    </>
  )
}
