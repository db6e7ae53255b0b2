import { DeviceIdManager } from '#/analytics/visitor/DeviceIdManager'
import { platform } from '#/foundation/platform/platform'
import { TouristLoginStatus, useUserStore } from './useUserStore'

/** In the app everybody is signed in as a guest within a moment. */
export function isGuestComing({
  touristLoginStatus,
  userState,
}: ReturnType<typeof useUserStore.getState>): boolean {
  return (
    platform.isInApp &&
    DeviceIdManager.isAvailable &&
    touristLoginStatus === TouristLoginStatus.Init &&
    !userState.userId
  )
}

/** Feeds wait for the guest: they are made for a user. */
export function useGuestLoginPending(): boolean {
  return useUserStore(isGuestComing)
}
