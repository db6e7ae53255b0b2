import { type ReactNode, type TouchEvent, useRef, useState } from 'react'
import { LikeHeart } from '#/ui-kit/controls/LikeHeart'
import styles from './DoubleTapLike.module.css'

/** Of two taps, in time and place. */
const MOST_APART_MS = 200
const MOST_APART_PX = 5
const HEART_PX = 40
/** Where the heart rises, seen from the finger. */
const HEART_LEFT_PX = 20
const HEART_ABOVE_PX = 60
/** Whoever presses these twice means them, not the post. */
const OTHER_TARGETS = 'header button, footer button'
const NO_TAP = { time: Number.NEGATIVE_INFINITY, x: 0, y: 0 }

interface DoubleTapLikeProps {
  isLiked?: boolean
  onDoubleTap: () => void
  children: ReactNode
}

/** Tells of two quick taps anywhere inside. Once the heart is given, it rises where the finger was. */
export function DoubleTapLike({ isLiked, onDoubleTap, children }: DoubleTapLikeProps) {
  const lastTap = useRef(NO_TAP)
  const [place, setPlace] = useState<{ left: number; top: number }>()

  function handleTouch({ timeStamp, touches, target }: TouchEvent) {
    // Nobody has signed in for that heart.
    if (!isLiked) setPlace(undefined)
    if ((target as Element).closest(OTHER_TARGETS)) return
    const { clientX: x, clientY: y } = touches[0]
    const { time, ...last } = lastTap.current
    if (timeStamp - time > MOST_APART_MS) {
      lastTap.current = { time: timeStamp, x, y }
      return
    }
    if (Math.abs(x - last.x) >= MOST_APART_PX || Math.abs(y - last.y) >= MOST_APART_PX) return
    lastTap.current = NO_TAP
    if (place && isLiked) return
    setPlace({ left: x - HEART_LEFT_PX, top: y - HEART_ABOVE_PX })
    onDoubleTap()
  }

  return (
    <div className={styles.area} onTouchStart={handleTouch}>
      {children}
      {place && isLiked && (
        <span className={styles.heart} style={place} aria-hidden onAnimationEnd={() => setPlace(undefined)}>
          <LikeHeart isLiked size={HEART_PX} />
        </span>
      )}
    </div>
  )
}
