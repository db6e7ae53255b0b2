import { useEffect, useEffectEvent } from 'react'
import { useRewardStore } from '#/domain/plans/useRewardStore'

/** Asks anew whether a new app may be shared: when a reward comes, as one does for that, or its creator comes back to the page. */
export function useApproval(isWaiting: boolean, ask: () => void): void {
  const askAgain = useEffectEvent(ask)
  useEffect(() => {
    if (!isWaiting) return
    const comeBack = () => document.visibilityState === 'visible' && askAgain()
    document.addEventListener('visibilitychange', comeBack)
    const stopListening = useRewardStore.subscribe(({ newPoint }, before) => {
      if (newPoint !== before.newPoint) askAgain()
    })
    return () => {
      document.removeEventListener('visibilitychange', comeBack)
      stopListening()
    }
  }, [isWaiting])
}
