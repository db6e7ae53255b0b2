/*
 * Fills in what people have done: likes, comments, messages and rewards. The catalogue names apps
 * and posts by short ids, and these functions swap them for the ids kept in the opening. Users,
 * apps and posts must therefore be in place before any of this runs.
 */
import type { Id } from '#/foundation/api/records/common'
import type { Catalogue } from '../keeping/Catalogue'
import { timeOf } from '../util/clock'
import type { Opening } from './Opening'

export function addLikes(opening: Opening) {
  const { creators, accounts } = opening.catalogue.users
  for (const { userId, likes } of [...creators, ...accounts]) {
    if (!likes) continue
    // The user must exist by now, as the lists are written into their own record.
    const own = opening.world.users[userId].likes
    own.apps = likes.apps.map(shortId => opening.findApp(shortId).id)
    // An unknown post is dropped silently, whereas an unknown app in the line before throws.
    own.posts = likes.posts.flatMap(shortId => opening.postIds.get(shortId) ?? [])
  }
}

export function addComments(opening: Opening) {
  // Calls itself for answers, passing the comment's id as root: an answer to comment 7 gets 7 as
  // both rootId and answersId.
  const add = (objType: 5 | 11, objId: Id, comments: Catalogue['comments']['posts'][string], rootId?: Id) => {
    for (const { subComments = [], languageType = 'en_US', ...comment } of comments) {
      const answered = rootId ? { rootId, answersId: rootId } : {}
      opening.world.comments[comment.id] = { ...comment, objType, objId, languageType, ...answered }
      add(objType, objId, subComments, comment.id)
    }
  }
  for (const [shortId, comments] of Object.entries(opening.catalogue.comments.posts)) {
    add(5, opening.postIds.get(shortId) ?? '', comments)
  }
  for (const [shortId, comments] of Object.entries(opening.catalogue.comments.apps)) {
    add(11, opening.appsByShortId.get(shortId)?.pubId ?? '', comments)
  }
}

export function addMessages(opening: Opening) {
  opening.world.messages = opening.catalogue.messages.messages.map(message => {
    const { id, to, from, type, resType, createDate, readState, gone } = message
    const postId = message.post && opening.postIds.get(message.post)
    const appId = message.app && opening.appsByShortId.get(message.app)?.id
    const commentId = message.comment ?? message.liked
    // The kind of resource decides which id it points to; a kind outside these four, or an id that
    // wasn't found, gives an empty text.
    const resId = { 10: appId, 20: to, 30: postId, 40: commentId }[resType] ?? ''
    const things = { postId, appId, commentId, answersId: message.answers, gone }
    // Missing ids are left out of the message rather than stored as undefined.
    const known = Object.entries(things).filter(([, value]) => value)
    return {
      id,
      to,
      from,
      type,
      resType,
      resId,
      isRead: readState === 1,
      createDate,
      ...Object.fromEntries(known),
    }
  })
}

export function addRewards(opening: Opening) {
  // A reward's picture is named by its post, and stands for the first image of it.
  const pictures = new Map(Object.values(opening.world.posts).map(post => [post.shortId, post.imageIds[0]]))
  // A record without an expiry is measured by its creation, so it has something left only if it
  // was created after the opening.
  opening.world.rewards = opening.catalogue.rewards.records.map(({ app, picture, user, ...record }) => ({
    ...record,
    ...(app ? { appId: opening.appsByShortId.get(app)?.id } : {}),
    ...(picture ? { imageId: pictures.get(picture) } : {}),
    ...(user ? { invitedId: user } : {}),
    ...(timeOf(record.expireDate ?? record.createDate) > opening.world.openedAt
      ? { left: record.value }
      : {}),
  }))
}
