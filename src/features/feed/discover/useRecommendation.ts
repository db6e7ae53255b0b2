/*
 * Opens a popup with recommended apps for returning users of one experiment group, as long as they
 * have not seen it and isFree holds. The effect works in two passes: without apps it only starts
 * loading them, and once the entry store holds some, hasApps changes and the next pass opens the
 * popup.
 */
import { useEffect } from 'react'
import { useEntryStore } from '#/account/useEntryStore'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { OldUserOptGroup } from '#/analytics/experiments/commercialStore'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { loadRecommendedApps } from '../inserts/loadRecommendedApps'
import { useReturningGroup } from '../inserts/useReturningGroup'

/** Shows people who come back, once ever, a few apps that were picked for them. */
export function useRecommendation(isFree: boolean): void {
  const hasSeenIt = useUserBehaviorStore(state => state.hasExposedAppCommendPopup)
  const hasApps = useEntryStore(state => state.recommendApps.length > 0)
  const isDue = useReturningGroup() === OldUserOptGroup.TESTB && !hasSeenIt && isFree

  useEffect(() => {
    if (!isDue) return
    if (hasApps) openStack(PopupId.RecommendAppPopup)
    else void loadRecommendedApps()
  }, [isDue, hasApps])
}
