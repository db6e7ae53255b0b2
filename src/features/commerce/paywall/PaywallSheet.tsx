import type { ReactNode } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import type { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { classNames } from '#/ui-kit/classNames'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import styles from './PaywallSheet.module.css'

interface PaywallSheetProps {
  id: PopupId
  title: ReactNode
  /** The picture behind the title. */
  ground: string
  /** It has a moon where others begin with the title. */
  hasMoon?: boolean
  children: ReactNode
}

/** A dark sheet that sells something, with its way out in the corner. */
export function PaywallSheet({ id, title, ground, hasMoon, children }: PaywallSheetProps) {
  return (
    <div className={classNames(styles.sheet, hasMoon && styles.low)} data-tone="night">
      <div className={styles.ground} style={{ backgroundImage: `url(${ground})` }} />
      <HeaderButton
        icon="base-close"
        className={styles.close}
        aria-label={i18n.get('Common_Close_Action')}
        onClick={() => void popStack(id)}
      />
      <h2 className={styles.title}>{title}</h2>
      {children}
    </div>
  )
}
