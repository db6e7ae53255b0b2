import { type ChangeEvent, type ClipboardEvent, type KeyboardEvent, useEffect, useRef } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './OtpInput.module.css'

/** A code that the keyboard fills in arrives whole in one cell. */
const MIN_CELL_LENGTH = 6

interface OtpInputProps {
  /** Number of cells. */
  length: number
  /** The digits typed so far, without gaps. */
  value: string
  onChange: (value: string) => void
  /** Called in the next tick, when the caller holds the full value. */
  onComplete?: () => void
  autoFocus?: boolean
  /** Style of every cell. */
  className?: string
  'aria-label'?: string
}

export function OtpInput({
  length,
  value,
  onChange,
  onComplete,
  autoFocus,
  className,
  ...rest
}: OtpInputProps) {
  const rowRef = useRef<HTMLDivElement>(null)
  const latestOnComplete = useRef(onComplete)
  useEffect(() => {
    latestOnComplete.current = onComplete
  })
  useEffect(() => {
    if (autoFocus) rowRef.current?.querySelector('input')?.focus()
  }, [])

  const cellAt = (index: number) => rowRef.current?.querySelectorAll('input')[Math.min(index, length - 1)]

  function finish(next: string, cellToLeave?: HTMLInputElement) {
    if (next.length < length) return
    setTimeout(() => {
      latestOnComplete.current?.()
      cellToLeave?.blur()
    })
  }

  function writeRun(index: number, digits: string) {
    const run = digits.slice(0, length - index)
    const next = (value.slice(0, index) + run + value.slice(index + run.length)).slice(0, length)
    onChange(next)
    const cell = cellAt(index + run.length)
    cell?.focus()
    finish(next, cell)
  }

  function type(index: number, event: ChangeEvent<HTMLInputElement>) {
    const digits = event.target.value.replace(/\D/g, '')
    if (digits.length > 1) {
      writeRun(index, digits)
      return
    }
    const next = (value.slice(0, index) + digits + value.slice(index + 1)).slice(0, length)
    onChange(next)
    if (digits && index < length - 1) cellAt(index + 1)?.focus()
    finish(next)
  }

  function stepBack(index: number, event: KeyboardEvent<HTMLInputElement>) {
    if (event.key === 'Backspace' && !value[index] && index > 0) {
      event.preventDefault()
      cellAt(index - 1)?.focus()
    }
  }

  function paste(index: number, event: ClipboardEvent) {
    event.preventDefault()
    const digits = event.clipboardData.getData('text/plain').replace(/\D/g, '')
    if (digits) writeRun(index, digits)
  }

  return (
    // Codes run from left to right in every language.
    // biome-ignore lint/a11y/useSemanticElements: a fieldset can't be laid out as a row in older web views.
    <div ref={rowRef} role="group" dir="ltr" className={styles.row} {...rest}>
      {Array.from({ length }, (_, index) => (
        <input
          // biome-ignore lint/suspicious/noArrayIndexKey: a cell is its place.
          key={index}
          className={classNames(styles.cell, className)}
          value={value[index] ?? ''}
          type="text"
          inputMode="numeric"
          pattern="[0-9]*"
          autoComplete={index === 0 ? 'one-time-code' : 'off'}
          maxLength={Math.max(MIN_CELL_LENGTH, length + 1)}
          aria-label={`${index + 1} / ${length}`}
          onFocus={event => event.target.select()}
          onChange={event => type(index, event)}
          onKeyDown={event => stepBack(index, event)}
          onPaste={event => paste(index, event)}
        />
      ))}
    </div>
  )
}
