/*
 * Draws one month of usage as a figure: a caption with the month's total, a list of days and, for
 * the curve look, a line behind them. The daily totals go through `scaleAxis` to get the top of
 * the axis, and each day's height is its share of that top, handed to the stylesheet as a custom
 * property. The only state is the index of the chosen day, which the arrow keys move and leaving
 * the list clears.
 */
import { type CSSProperties, type KeyboardEvent, useState } from 'react'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { i18n } from '#/foundation/i18n/i18n'
import { Curve } from '#/ui-kit/charts/Curve'
import { scaleAxis } from '#/ui-kit/charts/scaleAxis'
import styles from './UsageChart.module.css'
import { RESOURCES, type UsageDay } from './usageDays'

interface UsageChartProps {
  look: 'bars' | 'curve'
  title: string
  /** Of the whole month, as the server counts it. */
  total: number
  /**
   * Must hold at least one day: the labels under the plot read the first and the last, and an
   * empty list would throw there.
   */
  days: UsageDay[]
}

/**
 * Drops the year and its dash, so "2026-02-28" becomes "02-28".
 */
const monthAndDay = ({ date }: UsageDay) => date.slice(5)

/** The days of a month. The one under the pointer or a finger, or that the arrow keys reach, tells what it is made of. */
export function UsageChart({ look, title, total, days }: UsageChartProps) {
  const { top } = scaleAxis(days.map(day => day.total))
  // -1 stands for no day. From there either arrow leads to the first day, as both -1 + 1 and the
  // lower bound of 0 give index 0.
  const [chosen, setChosen] = useState(-1)

  function move(event: KeyboardEvent<HTMLElement>) {
    if (event.key !== 'ArrowLeft' && event.key !== 'ArrowRight') return
    // Keeps the arrows from scrolling as well. It comes after the check above so that Tab and
    // other keys keep their usual effect.
    event.preventDefault()
    const isRtl = getComputedStyle(event.currentTarget).direction === 'rtl'
    // Ahead means later in the month. Where text runs from right to left the days do too, so there
    // the left arrow goes ahead.
    const isAhead = (event.key === 'ArrowRight') !== isRtl
    // Stops at both ends instead of wrapping: in a month of 28 days the index stays within 0 and
    // 27.
    setChosen(isAhead ? Math.min(chosen + 1, days.length - 1) : Math.max(chosen - 1, 0))
  }

  return (
    <figure className={styles.chart} data-look={look} style={{ '--days': days.length } as CSSProperties}>
      <figcaption className={styles.title}>
        {title} <b>{formatNumber(total)}</b>
      </figcaption>
      <div className={styles.plot}>
        <span className={styles.top} aria-hidden>
          {formatNumber(top)}
        </span>
        {look === 'curve' && <Curve shares={days.map(day => day.total / top)} className={styles.curve} />}
        {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys go through it. */}
        <ol className={styles.days} tabIndex={0} onKeyDown={move} onBlur={() => setChosen(-1)}>
          {days.map((day, index) => (
            <li
              key={day.date}
              className={styles.day}
              data-chosen={index === chosen || undefined}
              // Whoever listens hears of the days on which something happened.
              aria-hidden={day.total === 0 || undefined}
              style={{ '--share': day.total / top, '--index': index } as CSSProperties}
            >
              <div className={styles.details}>
                <time dateTime={day.date}>{day.date}</time>
                <dl>
                  {RESOURCES.map(({ resource, title: name }, part) => (
                    <div key={resource}>
                      <dt>{i18n.get(name)}</dt>
                      <dd>{formatNumber(day.parts[part])}</dd>
                    </div>
                  ))}
                </dl>
              </div>
            </li>
          ))}
        </ol>
      </div>
      <div className={styles.ends} aria-hidden>
        <bdi>{monthAndDay(days[0])}</bdi>
        <bdi>{monthAndDay(days[days.length - 1])}</bdi>
      </div>
    </figure>
  )
}
