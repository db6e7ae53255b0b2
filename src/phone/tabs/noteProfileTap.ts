import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { tracker } from '#/analytics/tracker'
import { getUserLevel } from '#/features/remix/model/getUserLevel'
import { clearRemixRedDot } from '#/navigation/redDots/redDotRegistry'

/** Tells how events know that the creator's tools were looked for from the tab bar. */
const FROM_TAB_BAR = 1

/** The profile is also the way to the creator's tools: what was new there has been seen. */
export function noteProfileTap(): void {
  clearRemixRedDot()
  const behavior = useUserBehaviorStore.getState()
  if (!behavior.remixEnable) return
  tracker.action.creator_center_click({
    click_behaviour: FROM_TAB_BAR,
    user_level: getUserLevel(behavior),
  })
}
