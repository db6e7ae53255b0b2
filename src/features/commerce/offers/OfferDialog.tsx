import type { ReactNode } from 'react'
import { getI18nImage } from '#/foundation/i18n/getI18nImage'
import { i18n } from '#/foundation/i18n/i18n'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import styles from './OfferDialog.module.css'

interface OfferDialogProps {
  onClose: () => void
  children: ReactNode
}

/** An offer in the middle of the screen, under an awning, with its way out in the corner. */
export function OfferDialog({ onClose, children }: OfferDialogProps) {
  return (
    <div className={styles.card}>
      <img src={getI18nImage('PaidRetention_Top')} alt="" className={styles.top} />
      <HeaderButton
        icon="base-close"
        className={styles.close}
        aria-label={i18n.get('Common_Close_Action')}
        onClick={onClose}
      />
      <div className={styles.content}>{children}</div>
    </div>
  )
}
