import type { ReactNode } from 'react'
import { useKeptPage } from '#/domain/forms/photos/useFileDrop'
import { BarUser } from '#/wide-kit/BarUser'
import styles from './EditorBar.module.css'

interface EditorBarProps {
  /** The way out. */
  start: ReactNode
  middle?: ReactNode
  /** Before the user. */
  end?: ReactNode
}

/** Stands over an editor in place of the layout's bar. */
export function EditorBar({ start, middle, end }: EditorBarProps) {
  useKeptPage()
  return (
    <header className={styles.bar}>
      <div className={styles.start}>{start}</div>
      {middle && <div className={styles.middle}>{middle}</div>}
      <div className={styles.end}>
        {end}
        <BarUser />
      </div>
    </header>
  )
}
