import type { EachRun } from '#/domain/runs/session/SessionState'
import { livePosts } from './livePosts'
import type { PostView } from './model/postResources'

/** For runs that began at a post: it tells how often people have made something like it. */
export const countForPost = ({ id, user, resources }: PostView): EachRun => ({
  postParam: { postId: id, userId: user.userId },
  originImageId: resources[0]?.resource?.id,
  onAnswer: ({ task }) => task && livePosts.add(id, { useTotal: 1 }),
})
