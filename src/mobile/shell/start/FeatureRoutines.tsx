import { useImageHistorySync } from '#/account/useImageHistorySync'
// These put themselves behind the handles of lower layers when they load.
import '#/features/app-detail/stores/imageHistoryStore'
import '#/features/app-detail/stores/trackAppVisit'
import '#/features/commerce/purchasePopupDispatcher'
import { TaskFollower } from './TaskFollower'

/** What features keep ready over all screens. It loads once the first screen is there. */
export default function FeatureRoutines() {
  useImageHistorySync()
  return <TaskFollower />
}
