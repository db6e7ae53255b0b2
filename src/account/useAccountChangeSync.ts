/*
 * While a user is signed in, puts each bucket list pushed to their room into the credits store; a
 * new userId ends the old listener and starts another.
 */
import { useEffect } from 'react'
import { socketClient } from '#/foundation/realtime/socketClient'
import { useCreditsStore } from './useCreditsStore'
import { useUserStore } from './useUserStore'

/** Keeps the balance in step with what the server books. */
export function useAccountChangeSync(): void {
  const userId = useUserStore(state => state.userState.userId)

  useEffect(() => {
    if (!userId) return
    const room = socketClient.join(userId, 'subscribe_base', 'account_change')
    return room.listen(({ data }) => useCreditsStore.getState().setCredit(data.detailList))
  }, [userId])
}
