import type { Id } from '#/foundation/api/records/common'
import { PUBLISHED } from '#/foundation/api/records/published'
import type { GalleryImage } from '#/foundation/api/records/tasks'
import { createLiveRecords, useLiveRecord } from '#/foundation/state/liveRecords'

/** What can change about a picture while it is shown. */
type LivePicture = { id: Id } & Partial<
  Pick<GalleryImage, 'state' | 'isLiked' | 'likeTotal' | 'shareTotal' | 'downloadTotal' | 'sameTotal'>
>

export const livePictures = createLiveRecords({
  kind: 'picture',
  getId: ({ id }: LivePicture) => id,
  totals: { isLiked: 'likeTotal' },
})

/** A picture as it is now, whatever list or post its record came with. */
export const usePicture = <Shown extends LivePicture | undefined>(picture: Shown): Shown =>
  useLiveRecord(livePictures, picture)

/** Everybody can see it. */
export const isPublished = ({ state }: LivePicture): boolean => state === PUBLISHED
