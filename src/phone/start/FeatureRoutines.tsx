import { useEffect } from 'react'
import { useAccountChangeSync } from '#/account/useAccountChangeSync'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import { ImagePreviewer } from '#/features/viewer/ImagePreviewer'
import { TaskFollower } from './TaskFollower'
import { trackContentEvents } from './trackContentEvents'
import { watchVisibility } from './watchVisibility'

trackContentEvents()

/** What features keep ready over all screens. It loads once the first screen is there. */
export default function FeatureRoutines() {
  useAccountChangeSync()
  useEffect(watchVisibility, [])
  useEffect(() => void imageHistoryStore.getState().updateImageHistory(), [])
  return (
    <>
      <TaskFollower />
      <ImagePreviewer />
    </>
  )
}
