import { useEffect } from 'react'
import { useUserStore } from '#/account/useUserStore'

/** Tells the experiment service whose variants to answer with. Draws nothing. */
export function AbTestUserBinder() {
  const userId = useUserStore(state => state.userState.userId)

  useEffect(() => {
    if (!userId) return
    const countryId = useUserStore.getState().userState.annex?.countryId
    window.collectEvent?.('config', { user_unique_id: userId, countryId })
    window.collectEvent?.('getToken', () => {})
  }, [userId])

  return null
}
