import type { ReactNode } from 'react'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './CheckRow.module.css'

interface CheckRowProps {
  isChecked: boolean
  onChange: (isChecked: boolean) => void
  children: ReactNode
}

/** Something that can be agreed to, with a tap anywhere on the row. */
export function CheckRow({ isChecked, onChange, children }: CheckRowProps) {
  return (
    <button
      type="button"
      role="checkbox"
      aria-checked={isChecked}
      className={styles.row}
      onClick={() => onChange(!isChecked)}
    >
      <span className={styles.mark}>{isChecked && <SvgIcon icon="base-check" size={14} />}</span>
      {children}
    </button>
  )
}
