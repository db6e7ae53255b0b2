import { type CSSProperties, type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { watchSeen } from '#/ui-kit/media/watchSeen'
import styles from './StackedCarousel.module.css'

const STAY_MS = 5000
/** A film shows itself to its end, if it is there by then. */
const FILM_LIMIT_MS = 10_000
const SWIPE_PX = 20

interface StackedCarouselProps<Item> {
  items: Item[]
  getKey: (item: Item) => string
  isFilm: (item: Item) => boolean
  /** `goOn` ends a film's turn. */
  renderItem: (item: Item, view: { isFront: boolean; position: number; goOn: () => void }) => ReactNode
}

/** Cards in a ring: one in front, its neighbours behind it. They take turns for as long as somebody sees them. */
export function StackedCarousel<Item>({ items, getKey, isFilm, renderItem }: StackedCarouselProps<Item>) {
  const ringRef = useRef<HTMLUListElement>(null)
  const [index, setIndex] = useState(0)
  const [isSeen, setIsSeen] = useState(false)
  const pressX = useRef<number>(undefined)
  const count = items.length
  const front = items[index % count]
  const move = (steps: number) => setIndex((index + steps + count) % count)

  useEffect(() => (ringRef.current ? watchSeen(ringRef.current, setIsSeen) : undefined), [])
  const takeTurns = useEffectEvent(() => move(1))
  const stayMs = isFilm(front) ? FILM_LIMIT_MS : STAY_MS
  useEffect(() => {
    // Whoever has opened one of them finds it in front again.
    if (!isSeen || count < 2 || wantsLessMotion()) return
    const timer = setTimeout(() => takeTurns(), stayMs)
    return () => clearTimeout(timer)
  }, [index, isSeen, count, stayMs])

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
          <li key={getKey(item)} className={styles.item} style={style as CSSProperties} inert={!isFront}>
            {renderItem(item, { isFront: isFront && isSeen, position, goOn: () => move(1) })}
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
