/*
 * Holds the rule for hiding a follow button, which covers forbidden follows, one's own profile and
 * people already followed, and the press that follows an app's creator.
 */
import { getTraceInfo } from '#/analytics/loggingContext'
import { isFollowed } from '#/domain/people/follow/FollowRelation'
import { pressFollow } from '#/domain/people/follow/pressFollow'
import type { Publication } from '#/foundation/api/records/apps'
import type { Author, FollowType } from '#/foundation/api/records/people'

/** Some servers send the relation as a text. */
export const isFollowButtonHidden = ({ userId, followType, forbiddenFollow }: Author, ownId?: string) =>
  forbiddenFollow === true || userId === ownId || isFollowed(Number(followType) as FollowType)

/**
 * The trace is looked up by the id of the resource, not by that of the publication around it.
 */
export function followAppCreator({ user, resource }: Publication): void {
  const { userId, followType } = user
  pressFollow({ userId, followType, from: 'app_detail', traceInfo: getTraceInfo(resource.id) })
}
