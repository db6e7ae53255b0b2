import { createPortal } from 'react-dom'
import styles from './DevModeBadge.module.css'

/** Says that the developer mode is on. */
export function DevModeBadge() {
  return createPortal(
    <div className={styles.badge} data-react-aria-top-layer>
      <i />
      Dev Mode
    </div>,
    document.body,
  )
}
