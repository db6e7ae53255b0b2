/*
 * Reads the follow lists of a user and changes whether the caller follows somebody.
 */
import { httpClient } from '#/foundation/net/httpClient'
import { path } from './path'
import type { PageQuery, UserId } from './records/common'
import type { FollowType } from './records/people'
import type { FollowUser } from './records/posts'
import type { PageReply, Reply } from './reply'

export const followApi = {
  /** `type` 10: followers, 20: followed, 30: both ways. */
  getFollowList: (query: PageQuery & { userId: UserId; type: 10 | 20 | 30 }): PageReply<FollowUser> =>
    httpClient.get({
      url: path`/api/interaction/v1/follow/${query.userId}/list`,
      data: { pageSize: 20, ...query },
    }),

  // The reply names the relation, for example 20 when only the caller follows and 30 when both do.
  // `keepalive` lets the request finish even if the page closes meanwhile.
  changeFollow: ({
    userId,
    addition,
  }: {
    userId: UserId
    addition: boolean
  }): Reply<{ relationType: FollowType }> =>
    httpClient.post({
      url: path`/api/interaction/v1/follow/${userId}`,
      data: { addition },
      config: { keepalive: true },
    }),
}
