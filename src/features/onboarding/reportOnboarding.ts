/*
 * Reports the shown apps in two forms: one exposure event that carries the whole list, then a
 * visit event for each app. An empty list still sends the exposure, with no entries, but no
 * visits.
 */
import { tracker } from '#/analytics/tracker'
import { getAbilityName } from '#/domain/apps/model/abilityName'
import { userSceneName } from '#/foundation/api/userSceneApi'
import type { OnboardingItem } from './onboardingItem'

/** Tells which apps a new user was shown. */
export function reportOnboarding(items: OnboardingItem[]): void {
  tracker.exposure.app_exposure_direct({
    location1: 'onboarding',
    search_method: '',
    exposureList: items.map(({ appDetail }) => ({
      app_id: appDetail.resource.id,
      trace_info: appDetail.resource.aiRecTraceInfo ?? '',
      user_scene: userSceneName(appDetail),
      ability_name: getAbilityName(appDetail),
    })),
  })
  for (const { appDetail } of items) {
    // This id belongs to the publication; the app's own is resource.id, and the visit carries
    // both.
    const { id, resource } = appDetail
    tracker.visit.app_visit({
      app_id: resource.id,
      short_id: resource.shortId,
      pub_id: id,
      ability_name: getAbilityName(appDetail),
      user_scene: userSceneName(appDetail),
      location1: 'onboarding',
    })
  }
}
