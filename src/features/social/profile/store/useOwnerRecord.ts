import { useEffect } from 'react'
import { useRetry } from '#/ui-kit/hooks/useRetry'
import { usePersonalStore } from './usePersonalStore'

/** Asks who the profile belongs to, and for their numbers. What did not come is asked for again: answers how. */
export function useOwnerRecord(): () => void {
  const store = usePersonalStore()

  useEffect(() => {
    void store.getState().fetchUserInfo()
    void store.getState().fetchBanner()
  }, [store])

  return useRetry(() => {
    const { userInfoProblem, isBannerFailed, fetchUserInfo, fetchBanner } = store.getState()
    if (userInfoProblem) void fetchUserInfo()
    if (isBannerFailed) void fetchBanner()
  })
}
