import { type CSSProperties, type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { watchSeen } from '#/ui-kit/media/watchSeen'
import styles from './StackedCarousel.module.css'

const STAY_MS = 5000
/** So long a film may take to begin. Then it shows itself to its end. */
const FILM_LIMIT_MS = 10_000
const SWIPE_PX = 20

interface StackedCarouselProps<Item> {
  items: Item[]
  getKey: (item: Item) => string
  isFilm: (item: Item) => boolean
  renderItem: (item: Item, view: CardView) => ReactNode
}

interface CardView {
  isFront: boolean
  /** It is in front and on the screen. */
  isShown: boolean
  position: number
  /** A film's turn lasts from one to the other. */
  film: { onPlaying: () => void; onEnded: () => void }
}

/** Cards in a ring: one in front, its neighbours behind it. They take turns for as long as somebody sees them. */
export function StackedCarousel<Item>({ items, getKey, isFilm, renderItem }: StackedCarouselProps<Item>) {
  const ringRef = useRef<HTMLUListElement>(null)
  const [{ index, isPlaying }, setTurn] = useState({ index: 0, isPlaying: false })
  const [isSeen, setIsSeen] = useState(false)
  const pressX = useRef<number>(undefined)
  const count = items.length
  const front = items[index % count]
  const bringToFront = (position: number) => setTurn({ index: position, isPlaying: false })
  const move = (steps: number) => bringToFront((index + steps + count) % count)
  const film = { onPlaying: () => setTurn({ index, isPlaying: true }), onEnded: () => move(1) }

  useEffect(() => (ringRef.current ? watchSeen(ringRef.current, setIsSeen) : undefined), [])
  const takeTurns = useEffectEvent(() => move(1))
  const stayMs = isFilm(front) ? FILM_LIMIT_MS : STAY_MS
  useEffect(() => {
    // Whoever has opened one of them finds it in front again.
    if (!isSeen || isPlaying || count < 2 || wantsLessMotion()) return
    const timer = setTimeout(() => takeTurns(), stayMs)
    return () => clearTimeout(timer)
  }, [index, isSeen, isPlaying, count, stayMs])

  function endSwipe(x: number) {
    const distance = x - (pressX.current ?? x)
    pressX.current = undefined
    if (Math.abs(distance) <= SWIPE_PX || !ringRef.current) return
    const isMirrored = getComputedStyle(ringRef.current).direction === 'rtl'
    move(distance < 0 === isMirrored ? -1 : 1)
  }

  return (
    <ul
      ref={ringRef}
      className={styles.ring}
      onTouchStart={({ touches }) => {
        pressX.current = touches[0].clientX
      }}
      onTouchEnd={({ changedTouches }) => endSwipe(changedTouches[0].clientX)}
    >
      {items.map((item, position) => {
        const away = ringDistance(position - index, count)
        const isFront = away === 0
        const style = { '--away': away, '--far': Math.abs(away), zIndex: count - Math.abs(away) }
        return (
          <li
            key={getKey(item)}
            className={styles.item}
            style={style as CSSProperties}
            inert={Math.abs(away) > 1}
            onClickCapture={() => !isFront && bringToFront(position)}
          >
            {renderItem(item, { isFront, isShown: isFront && isSeen, position, film })}
          </li>
        )
      })}
    </ul>
  )
}

/** The shorter way round. */
function ringDistance(distance: number, count: number): number {
  if (distance > count / 2) return distance - count
  return distance < -count / 2 ? distance + count : distance
}
