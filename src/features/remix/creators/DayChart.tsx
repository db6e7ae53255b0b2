import { type CSSProperties, useLayoutEffect, useRef, useState } from 'react'
import type { Day } from '#/foundation/api/records/common'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { Curve } from '#/ui-kit/charts/Curve'
import { scaleAxis } from '#/ui-kit/charts/scaleAxis'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import styles from './DayChart.module.css'

/** Beyond this, numbers are too wide to stand side by side. */
const LONG = 10_000

interface DayChartProps {
  /** What is counted. */
  title: string
  days: readonly { dt: Day; value: number }[]
  /** Shows the line as it is; otherwise it draws itself. */
  isDrawn: boolean
  onDrawn: () => void
}

/**
 * A line through the days, with the last one in front. Days and numbers are a list, so that they can be read without
 * the picture; where there are many, they run off the edge.
 */
export function DayChart({ title, days, isDrawn, onDrawn }: DayChartProps) {
  const scrollerRef = useRef<HTMLDivElement>(null)
  // While it is drawn for the first time, nothing may take that away from it.
  const [isStill] = useState(isDrawn)
  const { top, step } = scaleAxis(days.map(({ value }) => value))
  const ticks = Array.from({ length: top / step + 1 }, (_, index) => index * step)
  const shareOf = (value: number) => value / top

  useLayoutEffect(() => {
    const scroller = scrollerRef.current
    // The newest day stands at the end, which is on the left where the page runs from right to left.
    const way = getComputedStyle(scroller ?? document.body).direction === 'rtl' ? -1 : 1
    scroller?.scrollTo({ left: way * scroller.scrollWidth, behavior: 'instant' })
  }, [])

  return (
    <figure
      className={styles.chart}
      style={{ '--steps': top / step, '--days': days.length } as CSSProperties}
      data-still={isStill || undefined}
      aria-label={title}
    >
      <div className={styles.axis} aria-hidden>
        {ticks.map(value => (
          <span key={value} style={{ '--share': shareOf(value) } as CSSProperties}>
            <Count value={value} isShort={top >= LONG} />
          </span>
        ))}
      </div>
      <div ref={scrollerRef} className={styles.scroller}>
        <div className={styles.plot}>
          <div className={styles.curtain} onAnimationEnd={onDrawn}>
            <Curve shares={days.map(({ value }) => shareOf(value))} />
          </div>
          <ol className={styles.days}>
            {days.map(({ dt, value }, index) => (
              <li key={dt} style={{ '--share': shareOf(value), '--index': index } as CSSProperties}>
                <time dateTime={dt}>{monthAndDay(dt)}</time>
                <b>
                  <Count value={value} isShort={top >= LONG} />
                </b>
              </li>
            ))}
          </ol>
        </div>
      </div>
    </figure>
  )
}

const monthAndDay = (day: Day) => day.slice(5)

const Count = ({ value, isShort }: { value: number; isShort: boolean }) =>
  isShort ? <CompactNumber num={value} /> : formatNumber(value)
