/*
 * Shows seconds with their unit; bdi shields them from the surrounding text direction.
 */
import { i18n } from '#/foundation/i18n/i18n'
import styles from './emailFlow.module.css'

export function SecondsLeft({ seconds }: { seconds: number }) {
  return (
    <bdi className={styles.countdown}>
      {seconds} {i18n.get('Unit_S')}
    </bdi>
  )
}
