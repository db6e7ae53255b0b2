import { useEffect } from 'react'
import { useAccountChangeSync } from '#/account/useAccountChangeSync'
import { useImageHistorySync } from '#/account/useImageHistorySync'
// These put themselves behind the handles of lower layers when they load.
import '#/features/app-detail/stores/imageHistoryStore'
import '#/features/app-detail/stores/trackAppVisit'
import '#/features/commerce/purchasePopupDispatcher'
import { ImagePreviewer } from '#/features/viewer/ImagePreviewer'
import { popupStackRef } from '#/foundation/popupStackRef'
import { useImagePreviewStore } from '#/ui-kit/media/useImagePreviewStore'
import { TaskFollower } from './TaskFollower'
import { trackContentEvents } from './trackContentEvents'
import { watchVisibility } from './watchVisibility'

trackContentEvents()

/** The way back closes the picture, and not the screen under it. */
function useBackClosesPreview() {
  const { openIndex, setOpenIndex } = useImagePreviewStore()
  const isOpen = openIndex >= 0
  useEffect(
    () => (isOpen ? popupStackRef.holdBack(() => setOpenIndex(-1)) : undefined),
    [isOpen, setOpenIndex],
  )
}

/** What features keep ready over all screens. It loads once the first screen is there. */
export default function FeatureRoutines() {
  useAccountChangeSync()
  useImageHistorySync()
  useEffect(watchVisibility, [])
  useBackClosesPreview()
  return (
    <>
      <TaskFollower />
      <ImagePreviewer />
    </>
  )
}
