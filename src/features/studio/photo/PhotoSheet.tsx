import type { ReactNode } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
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
      <EditorTitleBar title={title} onClose={onClose} onUpdate={onSave} />
      <LoadingOverlay isLoading={isBusy} spinnerSize={72} spinnerColor="var(--over-picture)" />
    </div>
  )
}

interface EditorTitleBarProps {
  title: string
  onClose: () => void
  onUpdate: () => void
}

/** Leaves without a trace at the start, keeps what was done at the end. */
export function EditorTitleBar({ title, onClose, onUpdate }: EditorTitleBarProps) {
  return (
    <header className={styles.bar}>
      <HeaderButton icon="base-close" aria-label={i18n.get('Common_Close_Action')} onClick={onClose} />
      <h1 className={styles.title}>{title}</h1>
      <HeaderButton icon="base-checkMark" aria-label={i18n.get('Common_Confirm_Action')} onClick={onUpdate} />
    </header>
  )
}
