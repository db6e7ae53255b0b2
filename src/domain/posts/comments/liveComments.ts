import type { Comment } from '#/foundation/api/records/posts'
import { createLiveRecords, useLiveRecord } from '#/foundation/state/liveRecords'

/** What can change about a comment while it is shown. */
type LiveComment = Pick<Comment, 'id' | 'isLiked' | 'likeTotal'>

export const liveComments = createLiveRecords({
  kind: 'comment',
  getId: ({ id }: LiveComment) => id,
  totals: { isLiked: 'likeTotal' },
})

/** A comment as it is now, whatever list its record came with. */
export const useComment = <Shown extends LiveComment>(comment: Shown): Shown =>
  useLiveRecord(liveComments, comment)
