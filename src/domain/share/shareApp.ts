/*
 * Turns a publication into the options of a share and hands them to the `shareApp` action made by
 * `createShareActions`. `describeApp` gathers what depends on the app alone, and the exported
 * function adds the place, the rights of the present user and the callback that raises the live
 * share total.
 */
import { useUserStore } from '#/account/useUserStore'
import { getTraceInfo, tagContext } from '#/analytics/context/loggingContext'
import type { TrackingParams } from '#/analytics/context/TrackingParamsProvider'
import { liveApps } from '#/domain/apps/liveApps'
import { getAbilityName } from '#/domain/apps/model/abilityName'
import { normalizeAppItem } from '#/domain/apps/model/appCards'
import type { Publication } from '#/foundation/api/records/apps'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { appImageUrl } from '#/foundation/media/assetUrls'
import { createShareActions } from './createShareActions'

/** Shares an app as a poster; in a browser, its link. */
export async function shareApp(
  app: Publication,
  entryPoint: TrackingParams['generatePlace'],
  shareOrigin = 'app_card',
): Promise<void> {
  // Only the owner's options carry `visibility`; for others the spread of `false` adds no key.
  const isOwn = useUserStore.getState().getIsMyself(app.user?.userId)
  await createShareActions().shareApp({
    ...describeApp(app),
    shareOrigin,
    entry_point: entryPoint,
    allowReport: !app.existsFeedback,
    ...(isOwn && { visibility: app.visibility }),
    inEffect: () => liveApps.add(app.id, { shareTotal: 1 }),
  })
}

function describeApp(appDetail: Publication) {
  // The link prefers the short id and falls back to the long one when that is empty, while the
  // share is counted by `longId`.
  const { id: longId, resource, user } = appDetail
  const { id: resId, shortId, sampleImage } = resource
  return {
    shareWay: 'poster',
    appData: normalizeAppItem(appDetail),
    userInfo: user,
    id: shortId || longId,
    resId,
    longId,
    imageSrc: appImageUrl(sampleImage?.appId, sampleImage?.appVersionId, sampleImage?.image),
    imageId: sampleImage?.id,
    ability_name: getAbilityName(appDetail),
    user_scene: userSceneName(appDetail),
    short_id: shortId,
    tagId: tagContext().labelId,
    traceInfo: getTraceInfo(resId),
  }
}
