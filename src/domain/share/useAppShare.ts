import { useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { getTraceInfo, tagContext } from '#/analytics/context/loggingContext'
import { useTrackingParams } from '#/analytics/context/TrackingParamsProvider'
import { liveApps } from '#/domain/apps/liveApps'
import { getAbilityName } from '#/domain/apps/model/abilityName'
import { isAudited } from '#/domain/apps/model/appAudience'
import { normalizeAppItem } from '#/domain/apps/model/appCards'
import type { Publication } from '#/foundation/api/records/apps'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { appImageUrl } from '#/foundation/media/assetUrls'
import { platform } from '#/foundation/platform/platform'
import { createShareActions } from './createShareActions'

/** Shares an app as a poster; one share at a time. */
export function useAppShare(appDetail: Publication) {
  const [isSharing, setIsSharing] = useState(false)
  const { generatePlace } = useTrackingParams()

  async function share() {
    if (isSharing) return
    setIsSharing(true)
    const isOwn = useUserStore.getState().getIsMyself(appDetail.user?.userId)
    await createShareActions().shareApp({
      ...describeApp(appDetail),
      entry_point: generatePlace,
      allowReport: !appDetail.existsFeedback,
      ...(isOwn && { visibility: appDetail.visibility }),
      inEffect: () => liveApps.add(appDetail.id, { shareTotal: 1 }),
    })
    setIsSharing(false)
  }

  return { isShareable: platform.isInApp || isAudited(appDetail), isSharing, share }
}

function describeApp(appDetail: Publication) {
  const { id: longId, resource, user } = appDetail
  const { id: resId, shortId, sampleImage } = resource
  return {
    shareWay: 'poster',
    shareOrigin: 'app_card',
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
