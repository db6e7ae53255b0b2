import { useEffect } from 'react'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { useUserBehaviorStore } from './useUserBehaviorStore'
import { useUserStore } from './useUserStore'

/** Keeps the ad campaign that the user came from with their behaviour data. */
export function useRegisterDataInit(): void {
  const userState = useUserStore(state => state.userState)

  useEffect(() => {
    if (!userState.userId) return
    const referrer = localStorage.getItem(STORAGE_KEYS.REFERRER_DECODE_RESULT) ?? ''
    useUserBehaviorStore.getState().initUserRegisterData(referrer)
  }, [userState])
}
