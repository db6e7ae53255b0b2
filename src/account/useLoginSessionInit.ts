import { useEffect } from 'react'
import type { UserId } from '#/foundation/api/records/common'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'
import { onUserChange } from './onUserChange'
import { openLoginWithReason } from './requireLogin'
import { resetUserData } from './resetUserData'
import { useCreditsStore } from './useCreditsStore'
import { usePushBinding } from './usePushBinding'
import { useUserBehaviorStore } from './useUserBehaviorStore'
import { useUserStore } from './useUserStore'

/** Loads what the signed-in user owns, and forgets it before the next one is shown. */
export function useLoginSessionInit(): void {
  usePushBinding()
  useEffect(() => {
    startSession(useUserStore.getState().getUserId())
    const stopWatching = onUserChange((userId, previousId) => {
      resetUserData(previousId)
      startSession(userId)
    })
    return () => {
      stopWatching()
      resetUserData('')
    }
  }, [])
}

function startSession(userId: UserId): void {
  if (!userId) return
  useUserBehaviorStore.getState().initUserBehaviorData()
  useCreditsStore.getState().init()

  const isAskedToBind = sessionStorage.getItem(SESSION_KEYS.NEED_SHOW_LOGIN_BIND_POPUP) !== null
  if (isAskedToBind && useUserStore.getState().getIsTourist()) {
    sessionStorage.removeItem(SESSION_KEYS.NEED_SHOW_LOGIN_BIND_POPUP)
    openLoginWithReason('tourist_subscribe')
  }
}
