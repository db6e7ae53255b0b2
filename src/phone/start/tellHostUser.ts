/*
 * Inside the app, hands the host the stored unique id and the user id, at once and again when the
 * user id changes.
 */
import { useUserStore } from '#/account/useUserStore'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import type { Undo } from './runSteps'

/** Keeps the Android app informed of who is signed in. */
export function tellHostUser(): Undo | undefined {
  if (!platform.isInApp) return undefined
  const tell = (userId: string) => {
    // Read anew at each call; a missing entry goes out as an empty string.
    hostBridge.serUniqueId?.(localStorage.getItem(STORAGE_KEYS.UNIQUE_ID) ?? '')
    hostBridge.setUserId?.(userId)
  }
  // The store also notifies about other changes, so the last id told is kept for comparison.
  let known = useUserStore.getState().getUserId()
  tell(known)
  return useUserStore.subscribe(state => {
    const userId = state.getUserId()
    if (userId === known) return
    known = userId
    tell(userId)
  })
}
