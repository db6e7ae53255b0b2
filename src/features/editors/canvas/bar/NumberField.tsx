import { type KeyboardEvent, useState } from 'react'
import styles from './bar.module.css'

interface NumberFieldProps {
  label: string
  value: number
  min?: number
  max: number
  /** While somebody types. */
  onInput?: (value: number) => void
  /** Once they have finished. */
  onChange: (value: number) => void
}

export function NumberField({ label, value, min = 0, max, onInput, onChange }: NumberFieldProps) {
  const [typed, setTyped] = useState<string>()

  const read = (text: string) => {
    const number = Math.round(Number(text))
    return text.trim() && number >= min && number <= max ? number : undefined
  }
  function type(text: string) {
    setTyped(text)
    const number = read(text)
    if (number !== undefined) onInput?.(number)
  }
  function leave() {
    if (typed === undefined) return
    setTyped(undefined)
    onChange(read(typed) ?? value)
  }
  function press({ key, currentTarget }: KeyboardEvent<HTMLInputElement>) {
    if (key === 'Enter') currentTarget.blur()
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
