import { useEffect } from 'react'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { getUrlParam } from '#/foundation/util/urlQuery'

/** Remembers what the feed shows in which order, for the visits that start in it. */
export function useSavedAppOrder(isSaved: boolean, apps: readonly AppCardData[]): void {
  useEffect(() => {
    if (!isSaved) return
    if (getUrlParam('labelId')) trackRecorder.allTagPostList = []
    else trackRecorder.allTagAppList = apps.map(({ resource }) => resource.id)
  }, [isSaved, apps])
}
