import { useEntryStore } from '#/account/useEntryStore'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { tracker } from '#/analytics/tracker'
import { useTaskGuideStore } from '#/domain/runs/entrance/useTaskGuideStore'
import type { Publication } from '#/foundation/api/records/apps'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { sampleCoverUrl } from './onboardingItem'

/** The user has run an app from here: the onboarding doesn't come back. */
export function markAsUsed(): void {
  useUserBehaviorStore.getState().setGenerateButtonClickIsRead(true)
  tracker.action.is_read({ scene: 'generate_button_click' })
}

/** The user has left: it doesn't come back either. `scene` says how they went. */
export function markAsSkipped(scene: '' | 'gesture_swipe'): void {
  useUserBehaviorStore.getState().setSkipButtonClickIsRead(true)
  tracker.action.is_read({ scene: 'skip_button_click' })
  tracker.action.skip_button_click({ location1: 'onboarding', scene })
}

export function closeOnboarding(): void {
  void popStack(PopupId.Onboarding)
  if (useEntryStore.getState().onBoardingTopAppIds.length > 0)
    useEntryStore.setState({ onBoardingTopAppIds: [] })
}

export function skipOnboarding(): void {
  markAsSkipped('')
  closeOnboarding()
}

/** The bubble shows it half as wide. */
const GUIDE_PICTURE = { resize: 320 }
export const guidePictureUrl = (app: Publication) => cdnImageUrl(sampleCoverUrl(app), GUIDE_PICTURE)

/** Lets a bubble show where the result will be found. */
export function pointAtTask(app: Publication): void {
  useTaskGuideStore.setState({ pictureUrl: guidePictureUrl(app) })
}
