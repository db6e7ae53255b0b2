import type { ReactNode } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './DialogContent.module.css'

interface DialogContentProps {
  title?: ReactNode
  /** A picture or a view above the title. */
  picture?: ReactNode
  /** One or two sentences under the title. */
  children?: ReactNode
  /** The buttons, the one that acts last. */
  actions?: ReactNode
  /** Puts the buttons under each other, for long words. */
  isStacked?: boolean
  className?: string
  id?: string
}

/** What stands inside a dialog: a title, what it means, and what one can do. */
export function DialogContent({
  title,
  picture,
  children,
  actions,
  isStacked,
  className,
  id,
}: DialogContentProps) {
  return (
    <div className={classNames(styles.content, className)}>
      {picture}
      {title && (
        <h2 id={id} className={styles.title}>
          {title}
        </h2>
      )}
      {children && <div className={styles.text}>{children}</div>}
      {actions && <div className={classNames(styles.actions, isStacked && styles.stacked)}>{actions}</div>}
    </div>
  )
}
