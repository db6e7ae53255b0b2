import { useEffect, useState } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useOnline } from '#/ui-kit/hooks/useOnline'

const PATIENCE_MS = 6000

/**
 * For a view that waits for prices: they come from the store, which `queryStore` asks, and what they buy from the
 * server. Tells when they are late, and asks again when wanted or when the connection is back.
 */
export function useLatePrices(queryStore: () => void) {
  const [isLate, setIsLate] = useState(false)

  useEffect(() => {
    if (isLate) return
    queryStore()
    const { subscribeList_svip, fetchSubscribe } = useCreditsStore.getState()
    if (subscribeList_svip.length === 0) void fetchSubscribe()
    const timer = setTimeout(() => setIsLate(true), PATIENCE_MS)
    return () => clearTimeout(timer)
  }, [isLate, queryStore])

  const askAgain = () => setIsLate(false)
  useOnline(askAgain)
  return { isLate, askAgain }
}
