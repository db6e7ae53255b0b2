/*
 * Applies runs, likes and follows to the records they concern. Likes and follows go through
 * `toggle`, whose `step` is the real change: 1 when added, -1 when taken back, 0 when nothing
 * changed. That one number then moves the total, the creator's daily gains and the decision to
 * send a message, so repeating a deed changes nothing.
 */
import type { FollowType } from '#/foundation/api/records/people'
import { nameCommented } from '../content/createComment'
import type { CommentRow, PostRow, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { CODE, Refusal } from '../serving/codes'
import type { PublishedApp } from '../show/showApp'
import { relate } from '../show/showUser'
import { toggle } from '../util/toggle'
import { noteGain } from './creatorDays'
import { sendMessage } from './messages'

// What people do to each other's things. A deed counts once however often it is done, and whom it concerns hears of it.

const MAX_FOLLOWS = 2000

/**
 * Unlike a like, a run is counted every time, and nobody gets a message about it.
 */
export function countRuns(platform: Platform, { publication, userId }: PublishedApp, runs = 1) {
  publication.useTotal += runs
  noteGain(platform, userId, 'newRunCnt', runs)
}

export function likePost(platform: Platform, user: User, post: PostRow, isWanted = true) {
  const { ids, step } = toggle(user.likes.posts, post.id, isWanted)
  user.likes.posts = ids
  post.likeTotal += step
  // The gain is booked on the day of the change, so a heart taken back lowers today's number and
  // not that of the day it was given.
  noteGain(platform, post.userId, 'newLikedCnt', step)
  if (step === 1)
    sendMessage(platform, user, post.userId, { type: 1, resType: '30', resId: post.id, postId: post.id })
}

export function likeApp(platform: Platform, user: User, app: PublishedApp, isWanted = true) {
  const { ids, step } = toggle(user.likes.apps, app.id, isWanted)
  user.likes.apps = ids
  app.publication.favoriteTotal += step
  noteGain(platform, app.userId, 'newLikedCnt', step)
  if (step === 1)
    sendMessage(platform, user, app.userId, { type: 1, resType: '10', resId: app.id, appId: app.id })
}

/**
 * A liked comment raises its own total but does not enter the daily gains of its writer.
 */
export function likeComment(platform: Platform, user: User, comment: CommentRow, isWanted = true) {
  const { ids, step } = toggle(user.likes.comments, comment.id, isWanted)
  user.likes.comments = ids
  comment.likeTotal += step
  if (step !== 1) return
  const about = { ...nameCommented(platform, comment), commentId: comment.id }
  sendMessage(platform, user, comment.userId, { type: 1, resType: '40', resId: comment.id, ...about })
}

export function follow(platform: Platform, user: User, other: User, isWanted = true): FollowType {
  if (other.id === user.id) throw new Refusal(CODE.REFUSED, 'You cannot follow yourself')
  // Checked only when following, so somebody with 2000 follows can still unfollow. At that number
  // even a repeated follow is refused, because the check comes before `toggle`.
  if (isWanted && user.follows.length >= MAX_FOLLOWS)
    throw new Refusal(CODE.FOLLOW_LIMIT, 'You follow as many people as possible')
  const { ids, step } = toggle(user.follows, other.id, isWanted)
  user.follows = ids
  noteGain(platform, other.id, 'newFansCnt', step)
  if (step === 1) sendMessage(platform, user, other.id, { type: 3, resType: '20', resId: other.id })
  // Read after `user.follows` has been replaced, so the answer already reflects this change.
  return relate(user, other)
}
