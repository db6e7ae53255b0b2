import type { FollowType } from '#/foundation/api/records/people'

/** How the user and another person follow each other, from the user's side. */
export const FollowRelation = { None: 0, Follower: 10, Following: 20, Friends: 30 } as const

// Some servers send the relation as a text.
const isOneOf = (relation: FollowType | undefined, ...relations: number[]) =>
  relations.includes(Number(relation))

/** Whether the user follows the other person. */
export const isFollowed = (relation?: FollowType): boolean =>
  isOneOf(relation, FollowRelation.Following, FollowRelation.Friends)

/** What becomes of a relation when the user begins or ceases to follow. */
export function relationAfter(relation: FollowType | undefined, follows: boolean): FollowType {
  const isFollowingBack = isOneOf(relation, FollowRelation.Follower, FollowRelation.Friends)
  if (follows) return isFollowingBack ? FollowRelation.Friends : FollowRelation.Following
  return isFollowingBack ? FollowRelation.Follower : FollowRelation.None
}
