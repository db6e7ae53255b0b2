/*
 * A field that opens a calendar, in which two clicks make a range. The range itself is the
 * parent's: DayRange reports each change through onChange and keeps only whether the popover is
 * open. Calendar has one state that matters, the current day, which sets both the month on show
 * and the only day button in the tab order. Clicks go up through onChoose, while arrow and page
 * keys move the current day without choosing it.
 */
import dayjs, { type Dayjs } from 'dayjs'
import { type KeyboardEvent, useEffect, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import type { Day } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { currentLocale } from '#/foundation/i18n/localeNavigation'
import { Popover } from '#/ui-kit/controls/Popover'
import { SquareIconButton } from '#/ui-kit/controls/SquareIconButton'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './DayRange.module.css'

const DAY = 'YYYY-MM-DD'
const MONTH = 'YYYY-MM'
const WEEK = 7

/**
 * Days are compared as strings throughout, which works because YYYY-MM-DD sorts in the order of
 * time.
 */
export interface Range {
  /** Empty until a day is chosen. */
  start: Day | ''
  end: Day | ''
}

interface DayRangeProps {
  value: Range
  onChange: (range: Range) => void
}

/** Two days and what lies between them, chosen in a calendar. */
export function DayRange({ value: { start, end }, onChange }: DayRangeProps) {
  const [isOpen, setIsOpen] = useState(false)
  const [from, to] = [i18n.get('API_PaymentsFrom_Label'), i18n.get('API_PaymentsTo_Label')]

  function choose(day: Day) {
    // The second day completes it, whichever of the two is the earlier one.
    if (!start || end) return onChange({ start: day, end: '' })
    // Choosing 28 February and then 21 February gives start 21 and end 28. The same day twice is a
    // range of one day. Only this second choice closes the popover.
    onChange(day < start ? { start: day, end: start } : { start, end: day })
    setIsOpen(false)
  }

  return (
    <div className={styles.range}>
      <Popover
        trigger="click"
        position="bl"
        popupVisible={isOpen}
        onVisibleChange={setIsOpen}
        aria-label={`${from} – ${to}`}
        popup={() => <Calendar start={start} end={end} onChoose={choose} />}
      >
        <button type="button" className={styles.field}>
          <SvgIcon icon="base-calendar" size={20} />
          <span>
            {from} <bdi>{start || '…'}</bdi>
          </span>
          <span>
            {to} <bdi>{end || '…'}</bdi>
          </span>
        </button>
      </Popover>
      {start && (
        <SquareIconButton
          icon="base-close"
          size={44}
          iconSize={16}
          aria-label={i18n.get('API_ClearDays_Action')}
          onClick={() => onChange({ start: '', end: '' })}
        />
      )}
    </div>
  )
}

/** The days from one week's first to another one's last, around a month. */
function listDays(month: Dayjs, firstWeekday: number): Dayjs[] {
  // Days of the previous month that fill the first row. February 2026 begins on a Sunday: with
  // weeks from Monday that is (0 - 1 + 7) % 7 = 6. Adding WEEK keeps the remainder from being
  // negative.
  const before = (month.day() - firstWeekday + WEEK) % WEEK
  // Rounds up to full weeks: 6 + 28 = 34 days become 35. With weeks from Sunday the same month
  // needs exactly 28.
  const count = Math.ceil((before + month.daysInMonth()) / WEEK) * WEEK
  // The first indexes give negative offsets and so reach back into the previous month.
  return Array.from({ length: count }, (_, index) => month.add(index - before, 'day'))
}

/** 0 is Sunday. Where the browser doesn't know, weeks begin on Monday. */
function firstWeekdayOf(language: string): number {
  const locale = new Intl.Locale(language) as Intl.Locale & {
    getWeekInfo?: () => { firstDay: number }
    weekInfo?: { firstDay: number }
  }
  // Intl counts from Monday as 1 to Sunday as 7, and the remainder turns 7 into the 0 that dayjs
  // uses. Some browsers have the method, others only the property.
  return ((locale.getWeekInfo?.() ?? locale.weekInfo)?.firstDay ?? 1) % WEEK
}

const focusDay = (days: HTMLElement | null) => days?.querySelector<HTMLElement>('[tabindex="0"]')?.focus()

interface CalendarProps extends Range {
  onChoose: (day: Day) => void
}

/**
 * Opens on the end of the range, else on its start, else on today. The empty string has to become
 * undefined, because dayjs reads undefined as now but can't read an empty string as a date.
 */
function Calendar({ start, end, onChoose }: CalendarProps) {
  // The one day that the Tab key finds. Its month is on show.
  const [current, setCurrent] = useState(() => dayjs(end || start || undefined).startOf('day'))
  const [language] = useState(currentLocale)
  const daysRef = useRef<HTMLDivElement>(null)
  const days = listDays(current.startOf('month'), firstWeekdayOf(language))
  // The suffix asks for the Gregorian calendar and Latin digits in any language, so that the
  // spoken and written dates agree with the numbers in the grid.
  const write = (day: Dayjs, options: Intl.DateTimeFormatOptions) =>
    new Intl.DateTimeFormat(`${language}-u-ca-gregory-nu-latn`, options).format(day.toDate())

  // Puts the focus on the current day at once, so the arrow keys work without a press of Tab.
  useEffect(() => focusDay(daysRef.current), [])

  function move(event: KeyboardEvent<HTMLElement>) {
    // From right to left the next day stands on the left, so the two horizontal arrows change
    // their signs.
    const ahead = getComputedStyle(event.currentTarget).direction === 'rtl' ? -1 : 1
    const steps: Record<string, [number, 'day' | 'month']> = {
      ArrowRight: [ahead, 'day'],
      ArrowLeft: [-ahead, 'day'],
      ArrowDown: [WEEK, 'day'],
      ArrowUp: [-WEEK, 'day'],
      PageDown: [1, 'month'],
      PageUp: [-1, 'month'],
    }
    const step = steps[event.key]
    // Other keys keep their usual effect: Enter and Space still click the focused day, and Tab
    // leaves the grid.
    if (!step) return
    // Otherwise the page would scroll along with the arrow and page keys.
    event.preventDefault()
    // The new day must be in the DOM with its tabindex before focusDay looks for it. Without
    // flushSync the query would still find the old one. A month's step from 31 January ends on the
    // last day of February.
    flushSync(() => setCurrent(current.add(...step)))
    focusDay(daysRef.current)
  }

  return (
    <div className={styles.calendar}>
      <div className={styles.month}>
        <SquareIconButton
          icon="base-arrowLeft"
          size={40}
          aria-label={i18n.get('API_PreviousMonth_Action')}
          onClick={() => setCurrent(current.subtract(1, 'month'))}
        />
        <b aria-live="polite">{write(current, { month: 'long', year: 'numeric' })}</b>
        <SquareIconButton
          icon="base-arrowRight"
          size={40}
          aria-label={i18n.get('API_NextMonth_Action')}
          onClick={() => setCurrent(current.add(1, 'month'))}
        />
      </div>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the arrow keys go from one of its buttons to another. */}
      <div ref={daysRef} className={styles.days} onKeyDown={move}>
        {days.slice(0, WEEK).map(day => (
          <span key={day.day()} className={styles.weekday} aria-hidden>
            {write(day, { weekday: 'short' })}
          </span>
        ))}
        {days.map(day => {
          const text = day.format(DAY)
          // An empty end matches no day, so after the first click only the start is marked.
          const isEnd = text === start || text === end
          return (
            <button
              key={text}
              type="button"
              className={styles.day}
              tabIndex={day.isSame(current, 'day') ? 0 : -1}
              aria-label={write(day, { dateStyle: 'full' })}
              aria-pressed={isEnd}
              data-between={(start && end && start < text && text < end) || undefined}
              data-outside={day.format(MONTH) !== current.format(MONTH) || undefined}
              onClick={() => onChoose(text)}
            >
              {day.date()}
            </button>
          )
        })}
      </div>
    </div>
  )
}
