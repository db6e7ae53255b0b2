/*
 * A controlled input that gives its parent trimmed text while it keeps the raw text on screen.
 */
import { useState } from 'react'
import { leaveOnEnter } from '#/ui-kit/leaveOnEnter'
import styles from './PrefixedField.module.css'

interface PrefixedFieldProps {
  prefix: string
  placeholder: string
  value: string
  maxLength: number
  /** Hears what is written, letter by letter. */
  onChange: (text: string) => void
}

/** One line, with its name before it. */
export function PrefixedField({ prefix, placeholder, value, maxLength, onChange }: PrefixedFieldProps) {
  // Undefined means that nobody is writing, and the field then shows the value. Leaving the field
  // sets it back to that.
  const [typed, setTyped] = useState<string>()

  // With the value "red", typing "red " shows the space but reports nothing, since the trimmed
  // text is the same.
  function type(text: string) {
    setTyped(text)
    if (text.trim() !== value) onChange(text.trim())
  }

  return (
    <label className={styles.field} title={value}>
      <span className={styles.prefix}>{prefix}</span>
      <input
        dir="auto"
        value={typed ?? value}
        placeholder={placeholder}
        maxLength={maxLength}
        onChange={({ target }) => type(target.value)}
        onKeyDown={leaveOnEnter}
        onBlur={() => setTyped(undefined)}
      />
    </label>
  )
}
