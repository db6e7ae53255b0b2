import type { ReactNode } from 'react'
import styles from './CheckRow.module.css'

interface CheckRowProps {
  isChecked: boolean
  onChange: (isChecked: boolean) => void
  children: ReactNode
}

/** Something that can be agreed to, with a tap anywhere on the row. */
export function CheckRow({ isChecked, onChange, children }: CheckRowProps) {
  return (
    <label className={styles.row}>
      <input
        type="checkbox"
        className={styles.mark}
        checked={isChecked}
        onChange={event => onChange(event.target.checked)}
      />
      {children}
    </label>
  )
}
