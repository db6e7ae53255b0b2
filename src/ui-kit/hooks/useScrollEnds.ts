import { type RefObject, useEffect, useState } from 'react'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { classNames } from '#/ui-kit/classNames'
import { observeSize } from './observeSize'
import styles from './useScrollEnds.module.css'

/** Positions are fractions on many screens. */
const TOLERANCE_PX = 2

/** Whether a row goes on before and after what can be seen of it, and the way there. */
export function useScrollEnds(rowRef: RefObject<HTMLElement | null>, content?: unknown) {
  const [hasBefore, setHasBefore] = useState(false)
  const [hasAfter, setHasAfter] = useState(false)

  useEffect(() => {
    const row = rowRef.current
    if (!row) return
    const look = () => {
      // Right to left, positions are negative.
      const before = Math.abs(row.scrollLeft)
      setHasBefore(before > TOLERANCE_PX)
      setHasAfter(row.scrollWidth - row.clientWidth - before > TOLERANCE_PX)
    }
    look()
    row.addEventListener('scroll', look, { passive: true })
    const stopObserving = observeSize(row, look)
    return () => {
      row.removeEventListener('scroll', look)
      stopObserving()
    }
  }, [content])

  /** On, or back: by the width of the row, or as far as given. */
  function turn(step: -1 | 1, distance?: number) {
    const row = rowRef.current
    if (!row) return
    const direction = getComputedStyle(row).direction === 'rtl' ? -step : step
    row.scrollBy({ left: direction * (distance ?? row.clientWidth), behavior: smoothScroll() })
  }

  /** Lets the row fade where it goes on, over its `--fade`. */
  const fade = classNames(styles.ends, hasBefore && styles.before, hasAfter && styles.after)
  return { hasBefore, hasAfter, turn, fade }
}
