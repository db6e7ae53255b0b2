/*
 * Turns stored pictures and tasks into the records that go out, and finds a picture for whoever
 * asks. The find functions refuse by throwing, so their callers hold a picture that exists and
 * isn't deleted. showImage builds the common record: showGalleryImage spreads it and adds totals,
 * while showTask calls it for each picture that is left or falls back to showWaitingImage. The
 * result depends on the viewer, because secret apps are held back and the run and download counts
 * of an app are the viewer's own.
 */
import type { Folder, Id, Path } from '#/foundation/api/records/common'
import type { GalleryImage, ResultImage, Task } from '#/foundation/api/records/tasks'
import type { Image, TaskRow, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { CODE, Refusal } from '../serving/codes'
import { findLevel } from '../users/rights'
import { isSecret, showApplication } from './showApp'
import { showBrief } from './showUser'

export function findImage({ world }: Platform, id: string): Image {
  // The id may be a full or a short one; a short one costs a walk through the pictures. The check
  // for an own key keeps inherited names such as "constructor" from being taken for pictures.
  const image = Object.hasOwn(world.images, id)
    ? world.images[id]
    : Object.values(world.images).find(({ shortId }) => shortId === id)
  if (!image || image.isDeleted) throw new Refusal(CODE.IMAGE_UNKNOWN, 'This picture does not exist any more')
  return image
}

/** A result that its owner has neither posted nor shared is there for nobody else. */
export function findShownImage(platform: Platform, id: string, viewer: User | undefined): Image {
  const image = findImage(platform, id)
  const { apps, comments } = platform.world
  // Being a sample of its app or hanging on a comment also makes a picture visible. Without a
  // viewer the first comparison fails, as no owner's id is undefined. The refusal is the same as
  // for an unknown id, so it doesn't tell that the picture exists.
  const isShown =
    image.userId === viewer?.id ||
    image.isPublished ||
    image.shareTotal > 0 ||
    apps[image.appId]?.samples.some(sample => sample.id === image.id) ||
    Object.values(comments).some(({ imageId }) => imageId === image.id)
  if (!isShown) throw new Refusal(CODE.IMAGE_UNKNOWN, 'This picture does not exist any more')
  return image
}

export function findOwnImage(platform: Platform, id: string, user: User): Image {
  // A deleted picture is refused as unknown before owners are compared, even when its own owner
  // asks.
  const image = findImage(platform, id)
  if (image.userId !== user.id) throw new Refusal(CODE.NOT_YOURS, 'This picture belongs to somebody else')
  return image
}

export function folderOf({ path, appId, appVersionId }: Image): Folder {
  // A path such as a/b/c.png gives a/b/, with the slash at its end, so that a file name can follow
  // directly. Without a path the folder is made from the app and its version.
  return path ? path.slice(0, path.lastIndexOf('/') + 1) : `assets/images/app_${appId}/${appVersionId}/`
}

/** The address of the picture; of a film, that of its cover. */
export function stillOf(image: Image): Path {
  return `${folderOf(image)}${image.cover ?? image.image}`
}

/** Without a plan that spares it, pictures carry our mark. */
function isMarked(platform: Platform, ownerId: Id): boolean {
  const owner = platform.findUser(ownerId)
  // An owner who can't be found counts as having no such plan, so the picture is marked.
  return !owner || !findLevel(platform, owner).benefits.includes('NO_WATERMARK')
}

/** What a picture says of its app. */
function showAppInfo(platform: Platform, appId: string, viewer: User | undefined) {
  const app = Object.hasOwn(platform.world.apps, appId) ? platform.world.apps[appId] : undefined
  // An unknown app and a secret one look alike from outside: an empty pubId and no appInfo.
  if (!app || isSecret(app, viewer)) return { pubId: '' }
  // These are spread after the fields of showApplication, so they win over any of the same name.
  const counts = { generateTotal: viewer?.runs[appId] ?? 0, downloadTotal: viewer?.downloads[appId] ?? 0 }
  return {
    pubId: app.publication?.id ?? '',
    ...(app.userScene ? { userScene: app.userScene } : {}),
    ...(app.isForMembers ? { vipTag: 1 as const } : {}),
    appInfo: { ...showApplication(platform, app, viewer), ...counts },
  }
}

export function showImage(
  platform: Platform,
  image: Image,
  viewer: User | undefined,
  { isRelatedShown = true } = {},
): ResultImage {
  const { world } = platform
  // A deleted related picture is still read, because optimizedOperate depends on it; only
  // relatedImage leaves it out.
  const related = image.relatedId ? world.images[image.relatedId] : undefined
  const isCover = world.apps[image.appId]?.samples.some(sample => sample.image === image.image) ?? false
  // The inner call for relatedImage passes isRelatedShown as false, so nesting ends after one
  // level even where two pictures point at each other. sourceId doesn't depend on that and stays
  // when the related picture is deleted.
  return {
    ...showAppInfo(platform, image.appId, viewer),
    id: image.id,
    shortId: image.shortId,
    traceId: image.traceId,
    tranceId: image.traceId,
    appId: image.appId,
    appVersionId: image.appVersionId,
    image: image.image,
    ...(image.cover ? { cover: image.cover } : {}),
    ...(image.path ? { path: image.path } : {}),
    param: image.param,
    creationInfo: image.creationInfo,
    sourceType: image.sourceType,
    state: image.isPublished ? 10 : 0,
    user: showBrief(world.users[image.userId]),
    ...(related && !related.isDeleted && isRelatedShown
      ? { relatedImage: showImage(platform, related, viewer, { isRelatedShown: false }) }
      : {}),
    ...(image.isEnhanced && image.relatedId ? { sourceId: image.relatedId } : {}),
    isOptimizeImage: image.isEnhanced,
    optimizedOperate: image.isEnhanced || related?.isEnhanced === true,
    isCoverImage: isCover,
    isWatermarkImage: isMarked(platform, image.userId),
    themeColor: image.themeColor,
    sameTotal: image.sameTotal,
  }
}

export function showGalleryImage(platform: Platform, image: Image, viewer: User | undefined): GalleryImage {
  const found = platform.world.apps[image.appId]
  // A secret app leaves the title and description empty, in step with showAppInfo.
  const app = found && !isSecret(found, viewer) ? found : undefined
  return {
    ...showImage(platform, image, viewer),
    publishDate: image.createDate,
    createDate: image.createDate,
    seo: { title: app?.name ?? '', description: app?.summary ?? '', appendTitle: image.title ?? '' },
    isLiked: viewer?.likes.images.includes(image.id) ?? false,
    likeTotal: image.likeTotal,
    shareTotal: image.shareTotal,
    downloadTotal: image.downloadTotal,
  }
}

export function showTask(platform: Platform, task: TaskRow): Task {
  const { world } = platform
  const user = world.users[task.userId]
  // Ids without a picture and deleted pictures drop out. If none is left, the placeholder stands
  // in, so the list that goes out has at least one entry.
  const images = task.imageIds.map(id => world.images[id]).filter(image => image && !image.isDeleted)
  return {
    id: task.id,
    traceId: task.traceId,
    tranceId: task.traceId,
    type: task.type,
    state: task.state,
    readState: task.isRead ? 1 : 0,
    images: images.length
      ? images.map(image => showImage(platform, image, user))
      : [showWaitingImage(platform, task)],
    processTime: task.seconds,
    originProcessTime: task.seconds,
    ...(task.startDate ? { startDate: task.startDate } : {}),
    ...(task.failure ? { respCode: task.failure } : {}),
  }
}

/** The picture to come: everything that is known of it, but no id and no file. */
function showWaitingImage(platform: Platform, task: TaskRow): ResultImage {
  const user = platform.world.users[task.userId]
  const source = task.job.sourceImageId ? platform.world.images[task.job.sourceImageId] : undefined
  // Only type 20 shows its source, and without the source's own related picture. The mark follows
  // the same rule as for a stored picture.
  return {
    ...showAppInfo(platform, task.appId, user),
    shortId: '',
    traceId: task.traceId,
    tranceId: task.traceId,
    appId: task.appId,
    appVersionId: task.appVersionId,
    image: '',
    param: task.param,
    creationInfo: task.creationInfo,
    sourceType: task.sourceType,
    state: 0,
    user: showBrief(user),
    ...(source && task.type === 20
      ? { relatedImage: showImage(platform, source, user, { isRelatedShown: false }), sourceId: source.id }
      : {}),
    isOptimizeImage: false,
    optimizedOperate: false,
    isCoverImage: false,
    isWatermarkImage: isMarked(platform, task.userId),
    themeColor: '101828',
    sameTotal: 0,
  }
}
