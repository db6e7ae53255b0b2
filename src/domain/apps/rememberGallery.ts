import { trackRecorder } from '#/analytics/context/trackRecorder'
import type { Id } from '#/foundation/api/records/common'

/** What is opened or run next comes from this gallery, as events tell. */
export function rememberGallery(galleryId: Id = ''): void {
  trackRecorder.source.galleryId = galleryId
}
