import type { ReactNode } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { EditorTitleBar } from '#/ui-kit/controls/EditorTitleBar'
import { LoadingOverlay } from '#/ui-kit/feedback/LoadingOverlay'
import styles from './PhotoSheet.module.css'

interface PhotoSheetProps {
  title: string
  /** The picture is being saved: nothing can be touched. */
  isBusy: boolean
  onClose: () => void
  onSave: () => void
  /** Stand between the picture and the bar. */
  tools: ReactNode
  className?: string
  children: ReactNode
}

/** A picture on the whole screen, with the tools that change it. */
export function PhotoSheet({ title, isBusy, onClose, onSave, tools, className, children }: PhotoSheetProps) {
  return (
    <div className={classNames(styles.sheet, className)} data-tone="night" aria-busy={isBusy}>
      {children}
      <div className={styles.tools}>{tools}</div>
      <div className={styles.tools}>
        <EditorTitleBar title={title} onClose={onClose} onUpdate={onSave} />
      </div>
      <LoadingOverlay isLoading={isBusy} spinnerSize={72} spinnerColor="var(--over-picture)" />
    </div>
  )
}
