import { TouristLoginStatus, useUserStore } from '#/account/useUserStore'
import { DeviceIdManager } from '#/analytics/DeviceIdManager'
import { platform } from '#/foundation/platform/platform'

/** In the app everybody is signed in as a guest within a moment. Feeds wait for it: they are made for a user. */
export function useGuestLoginPending(): boolean {
  return useUserStore(
    ({ touristLoginStatus, userState }) =>
      platform.isInApp &&
      DeviceIdManager.isAvailable &&
      touristLoginStatus === TouristLoginStatus.Init &&
      !userState.userId,
  )
}
