import type { EachRun } from '#/domain/runs/session/SessionState'
import { livePosts } from './livePosts'
import type { PostView } from './model/postResources'

/** For runs that began at a post: it tells how often people have made something like it. */
export const countForPost = ({ id, user }: PostView): EachRun => ({
  postParam: { postId: id, userId: user.userId },
  onAnswer: ({ task }) => task && livePosts.add(id, { useTotal: 1 }),
})
