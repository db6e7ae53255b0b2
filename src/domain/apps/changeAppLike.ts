import { getTraceInfo } from '#/analytics/context/loggingContext'
import { createPopupOrigin, notePlace } from '#/analytics/context/trackingOrigins'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { Publication } from '#/foundation/api/records/apps'
import { contentEvents } from '#/foundation/events/contentEvents'
import { liveApps } from './liveApps'
import { getAbilityName } from './model/abilityName'

export interface AppLikeOptions {
  /** Given or taken back in the list of what the user likes, which keeps the app until it is opened again. */
  staysInList?: boolean
  /** A feed says by itself where liked apps are found. */
  isInFeed?: boolean
  isSearch?: boolean
}

/** Gives an app the user's heart, or takes it back. Answers whether the server took it; only then others hear of it. */
export async function changeAppLike(
  app: Publication,
  { staysInList, isInFeed, isSearch = false }: AppLikeOptions = {},
): Promise<boolean> {
  const { id, resource, userScene } = app
  const isLiked = !liveApps.read(app).isFavored
  const place = notePlace(createPopupOrigin())
  const isAccepted = await liveApps.change(app, 'isFavored', isLiked, addition =>
    publicationApi.postPublicationFavorite(id, addition, resource.id, resource.shortId),
  )
  if (!isAccepted) return false
  contentEvents.emit('appLiked', {
    appId: id,
    appResourceId: resource.id,
    isLiked,
    place,
    staysInList,
    isInFeed,
    trace_info: getTraceInfo(resource.id),
    ability_name: getAbilityName(app),
    user_scene: userScene === undefined ? undefined : String(userScene),
    isSearch,
  })
  return true
}
