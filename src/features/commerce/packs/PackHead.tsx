import type { ReactNode } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import styles from './packs.module.css'

interface PackHeadProps {
  picture: string
  className?: string
  title: string
  /** What is good to know before buying. */
  children: ReactNode
  onClose: () => void
}

/** The top of both offers: jars in moonlight, and what they are. */
export function PackHead({ picture, className, title, children, onClose }: PackHeadProps) {
  return (
    <header>
      <div className={classNames(styles.picture, className)}>
        <img src={picture} alt="" />
        <HeaderButton
          icon="base-close"
          aria-label={i18n.get('Common_Close_Action')}
          className={styles.close}
          onClick={onClose}
        />
      </div>
      <h2 className={styles.title}>{title}</h2>
      <p className={styles.about}>{children}</p>
    </header>
  )
}
