import { useState } from 'react'
import { leaveOnEnter } from '#/ui-kit/leaveOnEnter'
import styles from './PrefixedField.module.css'

interface PrefixedFieldProps {
  prefix: string
  placeholder: string
  value: string
  maxLength: number
  /** Hears what was written, once one has left. */
  onChange: (text: string) => void
}

/** One line, with its name before it. */
export function PrefixedField({ prefix, placeholder, value, maxLength, onChange }: PrefixedFieldProps) {
  const [typed, setTyped] = useState<string>()

  function leave() {
    const next = typed?.trim()
    setTyped(undefined)
    if (next !== undefined && next !== value) onChange(next)
  }

  return (
    <label className={styles.field} title={value}>
      <span className={styles.prefix}>{prefix}</span>
      <input
        dir="auto"
        value={typed ?? value}
        placeholder={placeholder}
        maxLength={maxLength}
        onChange={({ target }) => setTyped(target.value)}
        onKeyDown={leaveOnEnter}
        onBlur={leave}
      />
    </label>
  )
}
