/*
 * Turns a draft into a stored post without likes, shares or uses. The row is in the world before
 * notify and noticePost are called with it, and the caller gets that same row back, not a copy.
 */
import type { Id } from '#/foundation/api/records/common'
import type { Image, PostRow, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { notify } from '../runs/tasks'
import { showPost } from '../show/showPost'
import { noticePost } from '../users/neighbours'
import { dateText } from '../util/clock'

type Draft = { content: string; images: Image[]; topicIds: Id[] }

/** Publishes pictures with a text, and tells the author's other screens. */
export function createPost(platform: Platform, user: User, { content, images, topicIds }: Draft): PostRow {
  const { world, catalogue } = platform
  // Topic ids that the catalogue does not know are dropped silently; the others keep their order.
  const topics = catalogue.labels.topics.map(({ id }) => id)
  const post: PostRow = {
    id: platform.createId(),
    shortId: platform.createShortId(),
    userId: user.id,
    content,
    publishDate: dateText(),
    imageIds: images.map(({ id }) => id),
    subjects: topicIds.filter(id => topics.includes(id)),
    likeTotal: 0,
    shareTotal: 0,
    useTotal: 0,
  }
  // Changes the caller's image objects in place.
  for (const image of images) image.isPublished = true
  world.posts[post.id] = post
  notify(platform, user.id, { postPublish: [showPost(platform, post, user)] })
  noticePost(platform, post)
  return post
}
