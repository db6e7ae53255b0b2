/*
 * Holds the room of the plan cards while subscription prices are on their way. `useLatePrices`
 * decides between two looks: a loading sign, or a failure text with a button that calls
 * `askAgain`.
 */
import { queryPlaySubscriptions } from '#/domain/plans/store/storeProducts'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { LoadingIndicator } from '#/ui-kit/feedback/LoadingIndicator'
import { useLatePrices } from '../useLatePrices'
import styles from './PlansToCome.module.css'

/** Keeps the place of the plans until the store has sent their prices. */
export function PlansToCome() {
  const { isLate, askAgain } = useLatePrices(queryPlaySubscriptions)
  // Three empty places stand for the cards during loading; once late, a single one remains behind
  // the notice.
  return (
    <div className={styles.plans}>
      <i />
      {!isLate && (
        <>
          <i />
          <i />
        </>
      )}
      {isLate ? (
        <div className={styles.notice}>
          <p>{i18n.get('Module_Loading_Failed_Toast')}</p>
          <Button type="dark_secondary" size="small" onClick={askAgain}>
            {i18n.get('Chatbot_Message_Try_Again')}
          </Button>
        </div>
      ) : (
        <LoadingIndicator text="" size={28} color="var(--purple-300)" className={styles.notice} />
      )}
    </div>
  )
}
