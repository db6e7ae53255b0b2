import { requestCache } from '#/foundation/net/requestCache'
import { forgetChanges } from '#/foundation/state/liveRecords'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { loginSuccessCallback } from './loginSuccessCallback'
import { useCreditsStore } from './useCreditsStore'
import { useLoginPopupStore } from './useLoginPopupStore'
import { useUserBehaviorStore } from './useUserBehaviorStore'

/** Forgets what belonged to the user who was signed in until now. */
export function resetUserData(previousId: string): void {
  requestCache.clear()
  forgetChanges()
  useCreditsStore.getState().reset()
  useUserBehaviorStore.getState().reset()
  if (!previousId) return
  // Its apps carry the likes of the user before.
  localStorage.removeItem(STORAGE_KEYS.LAST_CACHED_FEEDS)
  // What a visitor asked for is still to be carried out; what another user asked for is not.
  useLoginPopupStore.getState().takePendingAction()
  loginSuccessCallback.callback = undefined
}
