/*
 * Draws the close button shared by both rating popups; what a press does is up to the caller.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './rating.module.css'

export const RatingClose = ({ onClick }: { onClick: () => void }) => (
  <button
    type="button"
    className={styles.close}
    aria-label={i18n.get('Common_Close_Action')}
    onClick={onClick}
  >
    <SvgIcon icon="base-close" size={20} />
  </button>
)
