import { useEffect } from 'react'
import { accountHooks } from './accountHooks'
import { useUserStore } from './useUserStore'

/** The list of recent pictures is that of the signed-in user. */
export function useImageHistorySync(): void {
  const userId = useUserStore(state => state.userState.userId)

  useEffect(() => {
    if (userId) accountHooks.updateImageHistory()
    return () => accountHooks.resetImageHistory()
  }, [userId])
}
