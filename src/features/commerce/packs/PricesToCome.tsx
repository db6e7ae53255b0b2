/*
 * Fills the place of the prices with a loading sign or, once `useLatePrices` reports them late,
 * with a failure text and a button that asks the store again.
 */
import { queryPlayOneTimeProducts } from '#/domain/plans/store/storeProducts'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { LoadingIndicator } from '#/ui-kit/feedback/LoadingIndicator'
import { useLatePrices } from '../useLatePrices'
import styles from './packs.module.css'

/** Stands where the prices will be. */
export function PricesToCome() {
  // The query is handed over uncalled, so the hook decides when it runs.
  const { isLate, askAgain } = useLatePrices(queryPlayOneTimeProducts)
  return (
    <div className={styles.waiting}>
      {isLate ? (
        <>
          <p>{i18n.get('Module_Loading_Failed_Toast')}</p>
          <Button type="secondary" onClick={askAgain}>
            {i18n.get('Chatbot_Message_Try_Again')}
          </Button>
        </>
      ) : (
        <LoadingIndicator text="" size={24} />
      )}
    </div>
  )
}
