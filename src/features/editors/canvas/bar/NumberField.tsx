/*
 * Edits a whole number as free text and keeps that text apart from `value` until the field is
 * left. Each readable entry goes to `onInput` on the way, and leaving the field sends the result
 * to `onChange`.
 */
import { type KeyboardEvent, useState } from 'react'
import styles from './bar.module.css'

interface NumberFieldProps {
  label: string
  value: number
  min?: number
  max: number
  /** While somebody types, or presses the arrow keys. */
  onInput?: (value: number) => void
  /** Once they have finished. */
  onChange: (value: number) => void
}

const STEPS: Record<string, number | undefined> = { ArrowUp: 1, ArrowDown: -1 }

export function NumberField({ label, value, min = 0, max, onInput, onChange }: NumberFieldProps) {
  const [typed, setTyped] = useState<string>()

  // Rounds, then caps at `max`, but doesn't lift to `min`: with a range of 1 to 1000, '12.6' is
  // 13, '5000' is 1000 and '0' is undefined. The trim matters because Number('') is 0; letters
  // give NaN, which fails the comparison.
  const read = (text: string) => {
    const number = Math.min(Math.round(Number(text)), max)
    return text.trim() && number >= min ? number : undefined
  }
  function type(text: string) {
    setTyped(text)
    const number = read(text)
    if (number !== undefined) onInput?.(number)
  }
  function leave() {
    // Leaving without having typed reports nothing. Unreadable text falls back to `value`, which
    // still ends the gesture.
    if (typed === undefined) return
    setTyped(undefined)
    onChange(read(typed) ?? value)
  }
  function press(event: KeyboardEvent<HTMLInputElement>) {
    const { key, currentTarget } = event
    // Leaving the field does the rest: the blur runs `leave`.
    if (key === 'Enter') currentTarget.blur()
    const step = STEPS[key]
    // Arrow keys work only where `onInput` is given. A step from unreadable text starts at
    // `value`, and the result stays between `min` and `max`.
    if (!step || !onInput) return
    event.preventDefault()
    type(String(Math.max(min, Math.min((read(currentTarget.value) ?? value) + step, max))))
  }

  return (
    <span className={styles.number}>
      <input
        inputMode="numeric"
        aria-label={label}
        value={typed ?? String(Math.round(value))}
        onChange={({ target }) => type(target.value)}
        onBlur={leave}
        onKeyDown={press}
      />
    </span>
  )
}
