/*
 * Lets the creators named in the catalogue react when a user posts, comments, follows or brings
 * out an app. Each notice function picks its people at once through `listNeighbours` and hands
 * callbacks to `platform.later`. The callbacks look up posts, comments, apps and the acting user
 * again by id, because these may have changed or gone by then. Words go through `say` to
 * `createComment`, other reactions through the deeds and `grantReward`.
 */
import { createComment } from '../content/createComment'
import { seedOf } from '../keeping/ids'
import type { App, CommentRow, PostRow, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { isPublished } from '../show/showApp'
import { shuffle } from '../util/shuffle'
import { countRuns, follow, likeApp, likeComment, likePost } from './deeds'
import { grantReward } from './rewards'

// The people of the world notice what users do. What follows comes after seconds first, then minutes; `speed` shortens
// it, and moving the clock brings it at once.

export function noticePost(platform: Platform, { id, userId }: PostRow) {
  const neighbours = listNeighbours(platform, userId)
  const [first, writer, ...others] = neighbours
  // May be the same person as `first` or `writer`, and is undefined when all of them follow the
  // user already.
  const follower = neighbours.find(({ follows }) => !follows.includes(userId))
  const like = (neighbour: User | undefined) => {
    const post = platform.world.posts[id]
    if (post && neighbour) likePost(platform, neighbour, post)
  }
  platform.later(spread(6), () => like(first))
  platform.later(spread(20), () => {
    // `say` does not check that its place still exists, so a post deleted in the meantime has to
    // stop here.
    if (!platform.world.posts[id] || !writer) return
    like(writer)
    say(platform, writer, 'post', { objType: 5, objId: id })
  })
  platform.later(spread(35), () => {
    const author = platform.findUser(userId)
    if (author && follower) follow(platform, follower, author)
  })
  // Up to five more people like the post, about a minute apart; the second and fourth of them
  // (index 1 and 3) also raise `useTotal`.
  others.slice(0, 5).forEach((neighbour, index) => {
    platform.later(spread(60 * (index + 1)), () => {
      like(neighbour)
      const post = platform.world.posts[id]
      if (post && index % 2) post.useTotal++
    })
  })
}

/** Who was answered answers back, else the author, else somebody who reads along. */
export function noticeComment(platform: Platform, { id, objType, objId, userId, answersId }: CommentRow) {
  const { world } = platform
  const neighbours = listNeighbours(platform, userId)
  // Type 5 is a comment on a post; for others `objId` is the id of a publication, not of the app
  // that holds it.
  const host = objType === 5 ? world.posts[objId] : findPublication(platform, objId)
  const named = [answersId && world.comments[answersId]?.userId, host?.userId]
  const answerer = neighbours.find(neighbour => named.includes(neighbour.id)) ?? neighbours[0]
  if (!answerer) return
  // At the latest the like is due after 8 × 1.3 = 10.4 seconds, and the answer below at the
  // earliest after 16 × 0.7 = 11.2, so the like is due first.
  platform.later(spread(8), () => {
    if (world.comments[id]) likeComment(platform, answerer, world.comments[id])
  })
  platform.later(spread(16), () => {
    if (world.comments[id]) say(platform, answerer, 'answer', { objType, objId, replyCommentId: id })
  })
}

/** Every other one follows back. */
export function noticeFollower(platform: Platform, { id }: User, followed: User) {
  // `includes` compares objects, so `followed` must be the very object that `platform.findUser`
  // returns, not a copy.
  const isNeighbour = listNeighbours(platform, id).includes(followed)
  if (!isNeighbour || seedOf(`${id}${followed.id}`) % 2) return
  platform.later(spread(15), () => {
    const user = platform.findUser(id)
    // The user may have stopped following while this waited; then nobody follows back.
    if (user?.follows.includes(followed.id)) follow(platform, followed, user)
  })
}

/** The editors look at a new app, and people try it. */
export function noticeApp(platform: Platform, { id, userId }: App) {
  const neighbours = listNeighbours(platform, userId)
  // Wraps an action so that it looks for the app only when it runs, and does nothing if the app is
  // no longer public.
  const withApp = (action: (app: NonNullable<ReturnType<typeof findPublic>>) => void) => () => {
    const app = findPublic(platform, id)
    if (app) action(app)
  }
  // The waits grow with the square of the position: about 12, 48, 108, 192, 300 and 432 seconds.
  // Each person adds 1 to 9 runs, the first, third and fifth also like the app, and only the third
  // writes a comment.
  neighbours.slice(0, 6).forEach((neighbour, index) => {
    const tryApp = withApp(app => {
      countRuns(platform, app, 1 + Math.floor(Math.random() * 9))
      if (index % 2 === 0) likeApp(platform, neighbour, app)
      if (index === 2) say(platform, neighbour, 'post', { objType: 11, objId: app.publication.id })
    })
    platform.later(spread(12 * (index + 1) ** 2), tryApp)
  })
  const approve = withApp(app => {
    const author = platform.findUser(userId)
    // An app that has state 10 already is passed over, so the reward is not paid a second time.
    if (app.publication.auditState === 10 || !author) return
    app.publication.auditState = 10
    grantReward(platform, author, {
      type: 9,
      value: platform.catalogue.rewards.grants.appFeatured,
      appId: id,
    })
  })
  platform.later(spread(30), approve)
}

/** Creators who are here, in any order. Nobody notices themselves, and creators need no encouragement. */
function listNeighbours(platform: Platform, userId: string): User[] {
  const ids = platform.catalogue.comments.reactions.map(reaction => reaction.userId)
  // For a creator the list is empty, so their own comments and follows set off no further
  // reactions.
  if (!platform.isLively || ids.includes(userId)) return []
  const people = ids.flatMap(id => platform.findUser(id) ?? []).filter(({ isFrozen }) => !isFrozen)
  return shuffle(people)
}

/** Everybody has a sentence for each occasion, and says it once in a place. */
function say(
  platform: Platform,
  neighbour: User,
  occasion: 'post' | 'answer',
  place: { objType: 5 | 11; objId: string; replyCommentId?: string },
) {
  const line = platform.catalogue.comments.reactions.find(({ userId }) => userId === neighbour.id)?.[occasion]
  // Compares the English text if there is one, else the content. `replyCommentId` plays no part,
  // so a second answer with the same sentence under one post is left out.
  const isSaid = Object.values(platform.world.comments).some(({ objId, userId, en, content }) => {
    return objId === place.objId && userId === neighbour.id && (en ?? content) === (line?.en ?? line?.content)
  })
  if (line && !isSaid) createComment(platform, neighbour, { ...line, ...place })
}

function findPublication({ world }: Platform, id: string): App | undefined {
  return Object.values(world.apps).find(({ publication }) => publication?.id === id)
}

function findPublic({ world }: Platform, id: string) {
  const app: App | undefined = world.apps[id]
  return isPublished(app) && app.publication.visibility === 0 ? app : undefined
}

/** Nobody is punctual. */
function spread(seconds: number): number {
  // The factor runs from 0.7 to just under 1.3, so 60 seconds become 42 to 78.
  return seconds * (0.7 + Math.random() * 0.6)
}
