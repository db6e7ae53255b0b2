import type { ReactNode } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import type { IconName } from '#/ui-kit/icons/iconNames'
import styles from './Header.module.css'
import { HeaderButton } from './HeaderButton'

interface HeaderProps {
  title?: ReactNode
  /** Draws the back arrow at the start. */
  onBack?: () => void
  /** Another sign for leaving: a page that came from below closes with a cross. */
  backIcon?: IconName
  backClassName?: string
  /** Stands between the back arrow and the end, in place of a title. */
  children?: ReactNode
  /** Icons and buttons at the end. */
  end?: ReactNode
  /** Stays at the top while the page scrolls. */
  isSticky?: boolean
  className?: string
}

/** The bar under the status bar of every page. */
export function Header({
  title,
  onBack,
  backIcon = 'base-arrowLeft',
  backClassName,
  children,
  end,
  isSticky,
  className,
}: HeaderProps) {
  return (
    <header className={classNames(styles.header, isSticky && styles.sticky, className)}>
      {onBack && (
        <HeaderButton
          icon={backIcon}
          aria-label={i18n.get('Common_Back_Action')}
          className={backClassName}
          onClick={onBack}
        />
      )}
      {title !== undefined && <h1 className={styles.title}>{title}</h1>}
      {children}
      {end && <div className={styles.end}>{end}</div>}
    </header>
  )
}
