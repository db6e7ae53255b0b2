import type { ReactNode } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import styles from './SheetHeader.module.css'

interface SheetHeaderProps {
  title: ReactNode
  /** A sentence below the title. */
  about?: string
  onClose: () => void
}

/** The top of a bottom sheet: the title at the start, the way out at the end. */
export function SheetHeader({ title, about, onClose }: SheetHeaderProps) {
  return (
    <header className={classNames(styles.header, about && styles.tall)}>
      <div className={styles.words}>
        <h2 className={styles.title}>{title}</h2>
        {about && <p className={styles.about}>{about}</p>}
      </div>
      <HeaderButton
        icon="base-close"
        className={styles.close}
        aria-label={i18n.get('Common_Close_Action')}
        onClick={onClose}
      />
    </header>
  )
}
