import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { holdBack } from '#/navigation/popupStack'
import { classNames } from '#/ui-kit/classNames'
import styles from './Spotlight.module.css'

/** Between the light's edge and what it falls on, and between the light and its card. */
const RIM_PX = 4
const GAP_PX = 12

interface SpotlightProps {
  label: string
  /** The `data-guide` of what it falls on. Without one, the card stands in the middle. */
  target?: string
  /** Lies over the target. */
  cover?: ReactNode
  /** The card beside it. */
  children: ReactNode
  /** A tap anywhere but on the card. */
  onPress: () => void
  /** Escape and Back. */
  onPass: () => void
}

/** Darkens the page but for one part, and says something about it. */
export function Spotlight({ label, target, cover, children, onPress, onPass }: SpotlightProps) {
  const dialogRef = useRef<HTMLDialogElement>(null)
  const [lit, setLit] = useState<DOMRect>()
  const pass = useEffectEvent(onPass)

  useLayoutEffect(() => {
    const dialog = dialogRef.current
    dialog?.showModal()
    // Gives the focus back.
    return () => dialog?.close()
  }, [])
  useEffect(() => holdBack(() => pass()), [])

  useEffect(() => {
    const element = target && document.querySelector(`[data-guide="${target}"]`)
    if (!element) {
      setLit(undefined)
      return
    }
    element.scrollIntoView({ block: 'center' })
    const measure = () => setLit(element.getBoundingClientRect())
    measure()
    window.addEventListener('resize', measure)
    // The page may still be sliding in.
    document.addEventListener('transitionend', measure)
    return () => {
      window.removeEventListener('resize', measure)
      document.removeEventListener('transitionend', measure)
    }
  }, [target])

  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: Its card has buttons for that.
    <dialog
      ref={dialogRef}
      aria-label={label}
      className={classNames(styles.layer, !lit && styles.dim)}
      onClick={({ target: pressed }) => {
        if (!(pressed as Element).closest('[data-guide-card]')) onPress()
      }}
      onCancel={event => {
        event.preventDefault()
        onPass()
      }}
    >
      {lit && (
        <div
          className={styles.light}
          style={{
            left: lit.left - RIM_PX,
            top: lit.top - RIM_PX,
            width: lit.width + RIM_PX * 2,
            height: lit.height + RIM_PX * 2,
          }}
        >
          {cover}
        </div>
      )}
      <div data-guide-card className={styles.place} style={lit && placeBeside(lit)}>
        {children}
      </div>
    </dialog>
  )
}

/** Above or below, where there is more room. */
function placeBeside({ top, bottom }: DOMRect) {
  const { innerHeight } = window
  const distance = RIM_PX + GAP_PX
  return top > innerHeight - bottom
    ? { top: 'auto', bottom: innerHeight - top + distance }
    : { top: bottom + distance, bottom: 'auto' }
}
