import { getTraceInfo } from '#/analytics/loggingContext'
import { getAbilityName } from '#/domain/apps/model/abilityName'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { contentEvents } from '#/foundation/events/contentEvents'

/** Tells other screens that an app of a list was liked, or no longer is. `app` is the app before that. */
export function announceAppLike(app: AppCardData, from: string): void {
  contentEvents.emit('appLiked', {
    appId: app.id,
    appResourceId: app.resource.id,
    isLiked: !app.isFavored,
    from,
    trace_info: getTraceInfo(app.resource.id),
    ability_name: getAbilityName(app),
    user_scene: userSceneName(app),
    isSearch: false,
  })
}
