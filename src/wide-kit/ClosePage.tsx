import { i18n } from '#/foundation/i18n/i18n'
import type { PopupId } from '#/foundation/popupIds'
import { usePopupBack } from '#/navigation/usePopupBack'
import { SquareIconButton } from '#/ui-kit/controls/SquareIconButton'
import styles from './page.module.css'

/** Of a page that lies over the one before: leads back there, or home for who entered here. */
export const ClosePage = ({ id, className }: { id: PopupId; className?: string }) => (
  <SquareIconButton
    icon="base-close"
    size={44}
    borderRadius={12}
    className={className ?? styles.close}
    aria-label={i18n.get('Common_Close_Action')}
    onClick={usePopupBack(id, '/')}
  />
)
