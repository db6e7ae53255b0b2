/*
 * Gathers the visit's origin, tag, position and recommendation trace into a single report. The
 * context is read at the time of the call, so it has to run while the way to the post is still the
 * current one.
 */
import { tagContext } from '#/analytics/context/loggingContext'
import { postEnterOrigin } from '#/analytics/context/trackingOrigins'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import { tracker } from '#/analytics/tracker'
import type { PostView } from '#/domain/posts/model/postResources'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'

/** Reports that a post is being read, and how the reader came to it. */
export function reportPostVisit({ id, aiRecTraceInfo = '', resources }: PostView): void {
  // Kept in a variable because it also decides about the search fields: they are added for a visit
  // from search results alone, so stored words from an earlier search don't end up in other
  // visits.
  const origin = postEnterOrigin()
  const { labelId, labelName } = tagContext()
  tracker.visit.post_detail_visit({
    post_id: id,
    app_id: resources[0]?.resource?.appId,
    origin,
    trace_info: aiRecTraceInfo,
    tag_id: labelId,
    tag_name: labelName,
    ...trackRecorder.getPostVisitIndex(id),
    ...(origin === 'search_result' && {
      search_content: localStorage.getItem(STORAGE_KEYS.SEARCH_KEYWORD) ?? '',
      search_method: localStorage.getItem(STORAGE_KEYS.SEARCH_METHOD) ?? '',
    }),
  })
}
