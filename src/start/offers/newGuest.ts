import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { TouristLoginStatus, useUserStore } from '#/account/useUserStore'
import { DeviceIdManager } from '#/analytics/visitor/DeviceIdManager'

/** Only the app has guests, and only one who is signed in, or soon will be, can be new. */
export function canBeGuest(): boolean {
  const { touristLoginStatus } = useUserStore.getState()
  const isOnItsWay =
    touristLoginStatus === TouristLoginStatus.Success || touristLoginStatus === TouristLoginStatus.Init
  return DeviceIdManager.isAvailable && isOnItsWay
}

/** Who has made a picture of their own, wherever they began, needs no introduction any more. */
export function hasSeenOnboarding(): boolean {
  const { skipButtonClickIsRead, generateButtonClickIsRead, fewerThanThreeIsRead, generateSuccessCount } =
    useUserBehaviorStore.getState()
  return (
    skipButtonClickIsRead || generateButtonClickIsRead || fewerThanThreeIsRead || generateSuccessCount > 0
  )
}
