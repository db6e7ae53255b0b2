import { useEffect, useState } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import { queryPlayOneTimeProducts } from '#/domain/plans/store/storeProducts'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { LoadingIndicator } from '#/ui-kit/feedback/LoadingIndicator'
import { useOnline } from '#/ui-kit/hooks/useOnline'
import styles from './packs.module.css'

const PATIENCE_MS = 6000

/** Stands where the prices will be: they come from the store, and what they buy from the server. */
export function PricesToCome() {
  const [isLate, setIsLate] = useState(false)

  useEffect(() => {
    if (isLate) return
    queryPlayOneTimeProducts()
    const { subscribeList_svip, fetchSubscribe } = useCreditsStore.getState()
    if (subscribeList_svip.length === 0) void fetchSubscribe()
    const timer = setTimeout(() => setIsLate(true), PATIENCE_MS)
    return () => clearTimeout(timer)
  }, [isLate])

  const askAgain = () => setIsLate(false)
  useOnline(askAgain)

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
