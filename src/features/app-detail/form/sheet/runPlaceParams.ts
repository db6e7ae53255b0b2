import type { TrackingParams } from '#/analytics/context/TrackingParamsProvider'
import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import { usePopupStackStore } from '#/navigation/popupStack'

/** Where a sheet that runs an app was opened, for the events inside. */
export function runPlaceParams(opener: { topicId?: Id; galleryId?: Id; origin?: string }): TrackingParams {
  const { stack } = usePopupStackStore.getState()
  const isOverComments = stack.some(({ id }) => id === PopupId.CommentFactsView)
  return { ...opener, generatePlace: isOverComments ? 'comment' : 'half-direct' }
}
