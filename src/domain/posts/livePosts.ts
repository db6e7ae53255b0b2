import type { Post } from '#/foundation/api/records/posts'
import { createLiveRecords, useLiveRecord, useMatching, useRemaining } from '#/foundation/state/liveRecords'

/** What can change about a post while it is shown. */
type LivePost = Pick<Post, 'id' | 'isLiked' | 'likeTotal'> &
  Partial<Pick<Post, 'commentTotalNum' | 'useTotal' | 'shareTotal'>>

export const livePosts = createLiveRecords({
  kind: 'post',
  getId: ({ id }: LivePost) => id,
  totals: { isLiked: 'likeTotal' },
})

/** A post as it is now, whatever list or page its record came with. */
export const usePost = <Shown extends LivePost | undefined>(post: Shown): Shown =>
  useLiveRecord(livePosts, post)

/** The posts of a list without those that were deleted since. */
export const useRemainingPosts = <Shown extends LivePost>(posts: readonly Shown[]): readonly Shown[] =>
  useRemaining(livePosts, posts)

/** The posts of a list that have the user's heart. */
export const useLikedPosts = <Shown extends LivePost>(posts: readonly Shown[]): Shown[] =>
  useMatching(livePosts, posts, ({ isLiked }) => isLiked !== false)
