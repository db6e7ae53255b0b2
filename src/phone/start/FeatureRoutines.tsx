import { useEffect } from 'react'
import { useAccountChangeSync } from '#/account/useAccountChangeSync'
import { useImageHistorySync } from '#/account/useImageHistorySync'
// These put themselves behind the handles of lower layers when they load.
import '#/domain/forms/imageHistoryStore'
import '#/features/app-detail/stores/trackAppVisit'
import '#/domain/plans/purchasePopupDispatcher'
import { ImagePreviewer } from '#/features/viewer/ImagePreviewer'
import { TaskFollower } from './TaskFollower'
import { trackContentEvents } from './trackContentEvents'
import { watchVisibility } from './watchVisibility'

trackContentEvents()

/** What features keep ready over all screens. It loads once the first screen is there. */
export default function FeatureRoutines() {
  useAccountChangeSync()
  useImageHistorySync()
  useEffect(watchVisibility, [])
  return (
    <>
      <TaskFollower />
      <ImagePreviewer />
    </>
  )
}
