import { vipStatusOf } from './model/userType'
import { useCreditsStore } from './useCreditsStore'

/** The member status as events name it. */
export function getVipStatus(): string {
  return vipStatusOf(useCreditsStore.getState())
}
