/*
 * Shows a short notice with a list of points until it is closed, and remembers in the browser's
 * storage that it has been shown. The flag is read once for the first render and written after it.
 */
import { useEffect, useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { FIRST_SHOW_V2_POPUP } from '#/foundation/storage/localKeys'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './PictureNews.module.css'

const POINTS = [
  'Workflow_Update_Popup_Tip_1',
  'Workflow_Update_Popup_Tip_2',
  'Workflow_Update_Popup_Tip_3',
] as const

/** What pictures can do since they were made anew. Shown once in each browser. */
export function PictureNews() {
  // Read in the initializer, before the effect below writes the flag. Reading it at each render
  // would hide the notice at the next one.
  const [isOpen, setIsOpen] = useState(() => !encryptedLocalStorage.getItem(FIRST_SHOW_V2_POPUP))
  // Written on showing, not on closing: a notice that was left open does not come back either.
  useEffect(() => encryptedLocalStorage.setItem(FIRST_SHOW_V2_POPUP, true), [])
  if (!isOpen) return null
  return (
    <aside className={styles.news}>
      <h4 className={styles.title}>{i18n.get('Workflow_Update_Popup_Title')}</h4>
      <ul className={styles.points}>
        {POINTS.map(text => (
          <li key={text}>{i18n.get(text)}</li>
        ))}
      </ul>
      <button
        type="button"
        className={styles.close}
        aria-label={i18n.get('Common_Close_Action')}
        onClick={() => setIsOpen(false)}
      >
        <SvgIcon icon="base-close" size={14} />
      </button>
    </aside>
  )
}
