import { useGreenVersionStore } from '#/analytics/visitor/useGreenVersionStore'
import { UserOrigin, useUserOriginStore } from '#/analytics/visitor/useUserOriginStore'
import { brandConfig } from '#/foundation/config/brandConfig'
import { feConfig } from '#/foundation/config/feConfig'
import { platform } from '#/foundation/platform/platform'

/** Users of unknown origin, and in an emergency everybody, only see content that is safe for all. */
export function getIsOtherUser(): boolean {
  return isRestricted(useUserOriginStore.getState().userType)
}

export function useIsOtherUser(): boolean {
  return useUserOriginStore(({ userType }) => isRestricted(userType))
}

function isRestricted(userType: UserOrigin): boolean {
  return userType === UserOrigin.OTHER_USER || feConfig.EmergencyDisableRiskContent === true
}

/** The feed label that restricted users are held to; empty for everybody else. */
export function getDefaultGreenLabel(): string {
  const isHeldToLabel = platform.isPhone ? getIsOtherUser() : useGreenVersionStore.getState().isGreenVersion
  if (!isHeldToLabel) return ''
  return feConfig.appSpec[brandConfig.productKey]?.defaultGreenLabel ?? ''
}
