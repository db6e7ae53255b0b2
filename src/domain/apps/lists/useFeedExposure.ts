import { useRef, useState } from 'react'
import { trackAppClick } from '#/analytics/actionReports'
import { reportAppExposure } from '#/analytics/exposure/exposureReports'
import { useExposureObserver } from '#/analytics/exposure/useExposureObserver'
import { getAbilityName } from '#/domain/apps/model/abilityName'
import type { AppCardData } from '#/domain/apps/model/appCards'
import type { Id } from '#/foundation/api/records/common'
import { userSceneName } from '#/foundation/api/userSceneApi'

interface FeedExposureOptions {
  /** The list, as events name it. */
  origin: string
  isSearch?: boolean
  restExposeParams?: { app_source?: string; type?: string }
  /** Cards that play by themselves must hear which of them came into view last: each time the list is drawn anew. */
  followsLatest: boolean
}

export const sceneOf = (app: AppCardData): string =>
  userSceneName(app) ?? userSceneName(app.resource) ?? userSceneName(app.resource.pubInfo ?? undefined) ?? ''

/** Reports which apps of a list were seen and tapped, and tells which one has come into view last. */
export function useFeedExposure(options: FeedExposureOptions) {
  const { origin, isSearch = false, restExposeParams, followsLatest } = options
  const ratioRef = useRef(new Map<string, number>())
  const [latestId, setLatestId] = useState<Id>('')

  const observer = useExposureObserver({
    ratioRef,
    send: (ids, items) =>
      reportAppExposure(ids, items, { ...restExposeParams, location: origin, search: isSearch }),
    onSendInView: followsLatest ? setLatestId : undefined,
  })

  function reportClick(app: AppCardData, position: number): void {
    const { id, aiRecTraceInfo } = app.resource
    const ratio = ratioRef.current.get(id)
    trackAppClick({
      app_id: id,
      ability_name: getAbilityName(app),
      exposure_ratio: ratio === undefined ? '0' : ratio.toFixed(3),
      sort: position,
      user_scene: sceneOf(app),
      search: isSearch,
      trace_info: aiRecTraceInfo,
    })
  }

  return { observer, latestId, reportClick }
}
