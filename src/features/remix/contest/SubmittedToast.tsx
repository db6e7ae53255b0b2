/*
 * Renders two translated lines and throws confetti once, on mounting; whatever throwConfetti
 * returns is handed to React as the effect's cleanup.
 */
import { useEffect } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { throwConfetti } from '#/ui-kit/feedback/throwConfetti'
import styles from './SubmittedToast.module.css'

/** Says that apps take part in the contest. */
export function SubmittedToast() {
  useEffect(() => throwConfetti(), [])
  return (
    <div className={styles.words}>
      <b>{i18n.get('Creator_Event_Page_Submitted1')}</b>
      <p>{i18n.get('Creator_Event_Page_Submitte2')}</p>
    </div>
  )
}
