import { type KeyboardEvent, type MouseEvent, type ReactNode, useEffect, useRef, useState } from 'react'
import { Dialog } from 'react-aria-components/Dialog'
import { Popover } from 'react-aria-components/Popover'
import { classNames } from '#/ui-kit/classNames'
import popover from '#/ui-kit/controls/Popover.module.css'
import { type PopoverPosition, placementOf } from '#/ui-kit/controls/popoverPlacement'
import { usePointerArrival } from '#/ui-kit/hooks/usePointerArrival'
import styles from './HoverCard.module.css'

const OPEN_MS = 100
/** Long enough to reach the card across the gap. */
const CLOSE_MS = 200

/** Those under the pointer, the last one on top. The focus is elsewhere. */
const hovered: (() => void)[] = []

/** One press of Escape closes one card, and nothing behind it. */
function closeOnEscape(close: () => void): () => void {
  function listen(event: globalThis.KeyboardEvent) {
    if (event.key !== 'Escape' || hovered.at(-1) !== close) return
    event.preventDefault()
    event.stopImmediatePropagation()
    close()
  }
  hovered.push(close)
  window.addEventListener('keydown', listen, true)
  return () => {
    hovered.splice(hovered.indexOf(close), 1)
    window.removeEventListener('keydown', listen, true)
  }
}

interface HoverCardProps {
  /** Names the card for screen readers. */
  label: string
  /** What opens. `close` is for presses that lead away. */
  card: (close: () => void) => ReactNode
  /** One link or button. What a press on it does is for the mouse, which has the card already. */
  children: ReactNode
  /** The button does nothing else: the mouse may press it, too. */
  isOnlyTrigger?: boolean
  /** How long the pointer rests there first, in ms. */
  delay?: number
  position?: PopoverPosition
  offset?: number
  className?: string
}

/** A card that opens under the pointer, and at a press of a finger or a key: nobody needs to hover to find it. */
export function HoverCard({
  label,
  card,
  children,
  isOnlyTrigger = false,
  delay = OPEN_MS,
  position = 'br',
  offset = 12,
  className,
}: HoverCardProps) {
  const triggerRef = useRef<HTMLSpanElement>(null)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  const [opened, setOpened] = useState<'hover' | 'press'>()
  const close = () => setOpened(undefined)
  // While it closes, a card stays what it was: else it would take the focus, or open again under the pointer.
  const [kind, setKind] = useState(opened)
  if (opened && opened !== kind) setKind(opened)

  useEffect(() => () => clearTimeout(timer.current), [])
  useEffect(() => {
    // The pointer may have come to the card a moment before the press that closed it.
    if (!opened) clearTimeout(timer.current)
    if (opened !== 'hover') return
    return closeOnEscape(() => setOpened(undefined))
  }, [opened])

  function hover(isIn: boolean) {
    clearTimeout(timer.current)
    const follow = () => setOpened(known => (known === 'press' ? known : isIn ? 'hover' : undefined))
    timer.current = setTimeout(follow, isIn ? delay : CLOSE_MS)
  }

  function press(event: MouseEvent) {
    clearTimeout(timer.current)
    const { pointerType, detail } = event.nativeEvent as PointerEvent
    const isMouse = detail > 0 && pointerType !== 'touch' && pointerType !== 'pen'
    const isForBrowser = event.ctrlKey || event.metaKey || event.shiftKey
    // Held open by the press, it would keep the pointer from the card below it: that one would close, and take it away.
    const isOnCard = event.currentTarget.closest(`.${styles.card}`) !== null
    if (isOnlyTrigger && isMouse && isOnCard) {
      setOpened('hover')
      return
    }
    if ((isMouse && !isOnlyTrigger) || isForBrowser) {
      close()
      return
    }
    event.preventDefault()
    event.stopPropagation()
    setOpened('press')
  }

  function openOnArrow(event: KeyboardEvent) {
    if (event.key !== 'ArrowDown' || opened) return
    event.preventDefault()
    setOpened('press')
  }

  const pointer = { onMouseEnter: () => hover(true), onMouseLeave: () => hover(false) }
  const arrival = usePointerArrival(pointer.onMouseEnter)
  return (
    <>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the control inside takes focus and keys. */}
      <span
        ref={triggerRef}
        className={styles.trigger}
        onClickCapture={press}
        onKeyDown={openOnArrow}
        {...pointer}
        {...arrival}
      >
        {children}
      </span>
      <Popover
        triggerRef={triggerRef}
        isOpen={opened !== undefined}
        onOpenChange={isOpen => !isOpen && close()}
        placement={placementOf(position)}
        offset={offset}
        isNonModal={kind === 'hover'}
        className={classNames(popover.popover, styles.card, className)}
      >
        {kind === 'press' ? (
          <Dialog aria-label={label} className={popover.dialog}>
            {card(close)}
          </Dialog>
        ) : (
          <div {...pointer}>{card(close)}</div>
        )}
      </Popover>
    </>
  )
}
