import type { UserId } from '#/foundation/api/records/common'
import { useUserStore } from './useUserStore'

/**
 * Calls the listener each time somebody else, or nobody, is signed in, before any view sees the new user.
 * Stores that hold a user's data clear themselves here. Returns the undo.
 */
export function onUserChange(listener: (userId: UserId, previousId: UserId) => void): () => void {
  return useUserStore.subscribe((state, previous) => {
    const userId = state.userState.userId ?? ''
    const previousId = previous.userState.userId ?? ''
    if (userId !== previousId) listener(userId, previousId)
  })
}
