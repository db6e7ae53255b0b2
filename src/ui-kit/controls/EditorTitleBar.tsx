import { i18n } from '#/foundation/i18n/i18n'
import styles from './EditorTitleBar.module.css'
import { HeaderButton } from './HeaderButton'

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
