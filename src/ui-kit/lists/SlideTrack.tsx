/*
 * Shows a row of slides that moves on by timer and tells the caller which slide has been looked
 * at. `useSlides` supplies the current index, and both timers depend on it: each new index starts
 * the wait for the next slide and the wait for `onSeen` afresh. Being out of view or covered stops
 * both, whereas touch, mouse and focus stop only the moving on. Only slides near the current one
 * have their content drawn.
 */
import { type FocusEvent, type ReactNode, useEffect, useEffectEvent, useState } from 'react'
import { smoothScroll, wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { classNames } from '#/ui-kit/classNames'
import { useInView } from '#/ui-kit/hooks/useInView'
import { useSlides } from '#/ui-kit/hooks/useSlides'
import { isSlideNear } from './isSlideNear'
import styles from './SlideTrack.module.css'

const SEEN_MS = 1000

interface SlideTrackProps {
  /** One for each slide. */
  ids: readonly string[]
  renderSlide: (at: number) => ReactNode
  /** How long a slide stays when nobody touches it. */
  slideMs: number
  /** Something lies over the page. */
  isCovered: boolean
  /** Begins anew after the last one; otherwise they pass once. */
  isEndless?: boolean
  /** Somebody has had the time to look at a slide. */
  onSeen?: (at: number) => void
  className?: string
}

/** Slides that pass by themselves, and wait while somebody points at one or has moved to it by keys. */
export function SlideTrack({
  ids,
  renderSlide,
  slideMs,
  isCovered,
  isEndless = false,
  onSeen,
  className,
}: SlideTrackProps) {
  const { trackRef, index, showSlide, follow } = useSlides<HTMLUListElement>(ids.length)
  // Set by a finger on the track or a mouse over it. The pointer handlers look for the mouse
  // alone, so fingers are left to the touch handlers.
  const [isHeld, setIsHeld] = useState(false)
  const [hasFocus, setHasFocus] = useState(false)
  // Never set back: once a track that is not endless has returned to its first slide, it no longer
  // moves by itself.
  const [hasPassed, setHasPassed] = useState(false)
  const [watchRef, isInView] = useInView({ threshold: 0.5 })
  const isSeen = isInView && !isCovered
  const isPassing = isSeen && !isHeld && !hasFocus && !hasPassed && ids.length > 1

  useEffect(() => {
    // Who wants less motion can still turn the slides by hand; only the timer is left out.
    if (!isPassing || wantsLessMotion()) return
    const timer = setTimeout(() => {
      // Three slides go 0, 1, 2 and back to 0, as (2 + 1) % 3 is 0. Without `isEndless` that
      // return is the last step.
      const next = (index + 1) % ids.length
      showSlide(next)
      if (next === 0 && !isEndless) setHasPassed(true)
    }, slideMs)
    return () => clearTimeout(timer)
  }, [isPassing, index, ids.length, slideMs, isEndless])

  // Calls the latest `onSeen` without being a dependency, so a new callback from the parent does
  // not restart the second of waiting.
  const tellSeen = useEffectEvent((at: number) => onSeen?.(at))
  useEffect(() => {
    // An index without a slide, as in an empty list, is not reported. A new `ids` array starts the
    // wait again, even with equal contents.
    if (!isSeen || !(index in ids)) return
    const timer = setTimeout(() => tellSeen(index), SEEN_MS)
    return () => clearTimeout(timer)
  }, [isSeen, index, ids])

  function showFocus({ target }: FocusEvent) {
    // Not what a finger has pressed.
    if (!target.matches(':focus-visible')) return
    // Focus holds the slides still, or the timer could carry away the one that the user is working
    // in.
    setHasFocus(true)
    target.closest('li')?.scrollIntoView({ block: 'nearest', inline: 'start', behavior: smoothScroll() })
  }

  return (
    <section ref={watchRef} className={className}>
      <ul
        ref={trackRef}
        className={styles.track}
        onScroll={follow}
        onTouchStart={() => setIsHeld(true)}
        onTouchEnd={() => setIsHeld(false)}
        onTouchCancel={() => setIsHeld(false)}
        onPointerEnter={({ pointerType }) => pointerType === 'mouse' && setIsHeld(true)}
        onPointerLeave={({ pointerType }) => pointerType === 'mouse' && setIsHeld(false)}
        onFocus={showFocus}
        onBlur={() => setHasFocus(false)}
      >
        {ids.map((id, at) => {
          // A slide further off keeps its list item but loses its content, so the list still has
          // one entry for each id.
          const isNear = isSlideNear(at, index, ids.length)
          return (
            <li key={id} className={styles.slide} aria-hidden={!isNear}>
              {isNear && renderSlide(at)}
            </li>
          )
        })}
      </ul>
      {ids.length > 1 && (
        <div className={styles.dots} aria-hidden>
          {ids.map((id, at) => (
            <button
              key={id}
              type="button"
              tabIndex={-1}
              className={classNames(styles.dot, at === index && styles.current)}
              onClick={() => showSlide(at)}
            />
          ))}
        </div>
      )}
    </section>
  )
}
