import type { Post } from '#/foundation/api/records/posts'
import { createLiveRecords } from '#/foundation/state/liveRecords'

/** What can change about a post while it is shown. */
export type LivePost = Pick<Post, 'id' | 'isLiked' | 'likeTotal'>

export const livePosts = createLiveRecords({
  kind: 'post',
  getId: ({ id }: LivePost) => id,
  totals: { isLiked: 'likeTotal' },
})
