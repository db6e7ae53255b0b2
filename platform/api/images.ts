/*
 * Answers requests about finished pictures and films. Handlers find a picture through findOwnImage
 * where it must belong to the user, and through findShownImage where being allowed to see it is
 * enough; lists of the user's own pictures start from ownImages. Counters and deletion marks are
 * written straight into the rows of the world, and deleted rows stay there, so code that reads
 * world.images directly has to filter them. Files are never copied here: a new path is placed as a
 * link to an existing one.
 */
import { newestFirst } from '../content/newestFirst'
import type { Image, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { notify } from '../runs/tasks'
import type { Api } from '../serving/Api'
import type { Call } from '../serving/Call'
import { CODE, Refusal } from '../serving/codes'
import {
  findOwnImage,
  findShownImage,
  folderOf,
  showGalleryImage,
  showImage,
  stillOf,
} from '../show/showImage'

const MAX_DELETED = 50
const COPY_SECONDS = 2

/** Finished pictures: looking at them, liking, downloading, sharing and deleting them. */
export function answerImages({ open, get, post, patch, delete: remove }: Api, platform: Platform) {
  const { world } = platform
  // Test pictures are still included, since some lists show them and others don't; callers filter
  // by isTest themselves.
  const ownImages = (user: User) =>
    Object.values(world.images)
      .filter(image => image.userId === user.id && !image.isDeleted && !image.isStep)
      .sort(newestFirst(({ createDate }) => createDate))
  const isCover = (image: Image) =>
    world.apps[image.appId]?.samples.some(sample => sample.image === image.image)

  open.get('/api/resources/v1/images/:id', call => {
    return showGalleryImage(platform, findShownImage(platform, call.text('id'), call.user), call.user)
  })

  get('/api/resources/v1/images/home', call => {
    if (call.text('userId') !== call.user.id) {
      throw new Refusal(CODE.NOT_YOURS, 'These pictures are private')
    }
    const images = ownImages(call.user).filter(({ isTest }) => !isTest)
    return call.page(images, image => showImage(platform, image, call.user))
  })

  get('/api/resources/v1/images/generations', call => {
    const isVideoAsked = call.text('classify') === 'video'
    // A picture with a cover is a film. Test pictures stay in this list, unlike in the home list
    // above.
    const images = ownImages(call.user).filter(image => Boolean(image.cover) === isVideoAsked)
    return call.page(images, image => showImage(platform, image, call.user))
  })

  open.get('/api/resources/v1/images/like', call => {
    const owner = platform.findUser(call.text('userId')) ?? call.user
    // Keeps the order of the likes, latest first, and skips pictures that are gone or deleted. A
    // visitor who isn't signed in and names no known user gets an empty page.
    const images = (owner?.likes.images ?? [])
      .map(id => world.images[id])
      .filter(image => image && !image.isDeleted)
    return call.page(images, image => ({ resource: showGalleryImage(platform, image, call.user) }))
  })

  // One's own pictures of an app, newest first.
  get('/api/community/v1/publications/:id/creations', call => {
    // The id in the path may be that of the publication or the short id of the app.
    const app = Object.values(world.apps).find(({ publication, shortId }) => {
      return publication?.id === call.text('id') || shortId === call.text('id')
    })
    const images = ownImages(call.user).filter(({ appId, isTest }) => appId === app?.id && !isTest)
    return call.page(images, image => showImage(platform, image, call.user))
  })

  get('/api/community/v1/publications/creations', call => {
    const pubIds = call.texts('pubIdList')
    const apps = Object.values(world.apps).filter(
      ({ publication }) => publication && pubIds.includes(publication.id),
    )
    const ids = new Set(apps.map(({ id }) => id))
    const images = ownImages(call.user).filter(({ appId, isTest }) => ids.has(appId) && !isTest)
    // The ids are taken out for the reply and put back for stillOf, which needs the whole picture.
    return call.page(images, ({ id, appId, appVersionId, ...image }) => {
      return {
        id,
        path: `/${stillOf({ ...image, id, appId, appVersionId })}`,
        image: image.image,
        appId,
        appVersionId,
      }
    })
  })

  const like = (call: Call<User>) => {
    const image = findShownImage(platform, call.text('id'), call.user)
    const { images } = call.user.likes
    const isLiked = images.includes(image.id)
    const addition = call.flag('addition')
    // Asking for the state that already holds is refused, so likeTotal moves by exactly one for
    // each real change and a repeated like can't count twice.
    if (isLiked === addition) {
      throw new Refusal(addition ? CODE.ALREADY_LIKED : CODE.ALREADY_UNLIKED, 'This is already so')
    }
    // New likes go to the front, which is what keeps the list of liked pictures latest first.
    call.user.likes.images = addition ? [image.id, ...images] : images.filter(id => id !== image.id)
    image.likeTotal += addition ? 1 : -1
  }
  post('/api/resources/v1/images/:id/like', like)

  post('/api/resources/v1/images/:id/same', call => {
    findShownImage(platform, call.text('id'), call.user).sameTotal++
  })

  open.patch('/api/resources/v1/images/:id/share', call => {
    findShownImage(platform, call.text('id'), call.user).shareTotal++
  })

  patch('/api/resources/v1/images/:id/copy', call => {
    const image = findOwnImage(platform, call.text('id'), call.user)
    // A form looks for its pictures in the app's own folder.
    const copy = `assets/application/app_${image.appId}/form/${image.cover ?? image.image}`
    platform.files.place(copy, { kind: 'link', to: stillOf(image) })
  })

  patch('/api/resources/v1/images/:id/download', call => {
    const image = findShownImage(platform, call.text('id'), call.user)
    image.downloadTotal++
    call.message = 'Saved'
    return showImage(platform, image, call.user)
  })

  // A film's copy with the mark in it is made once; the client waits for it in the room of its submission.
  patch('/api/resources/v2/images/:id/download', call => {
    const image = findShownImage(platform, call.text('id'), call.user)
    const watermark = `marked-${image.image}`
    const path = `${folderOf(image)}${watermark}`
    // The client gets one of two replies: the finished copy's name at once, or a submissionId to
    // wait with.
    if (platform.files.find(path)) return { watermark }
    const submissionId = platform.createId()
    const room = `${submissionId}_${call.origin || '100000'}`
    // Ties the room to the user before the reply goes out, so the entry is there when the client
    // comes to join.
    world.jobs[room] = call.user.id
    // The file is placed before the message is sent, since a client may fetch it as soon as it
    // hears of it.
    platform.later(COPY_SECONDS, () => {
      platform.files.place(path, { kind: 'link', to: `${folderOf(image)}${image.image}` })
      const copy = { type: 'VIDEO_WATERMARK', watermark }
      platform.realtime.send('media_task', room, 'video_watermark', copy)
    })
    return { submissionId }
  })

  post('/api/resources/v1/images/download/calTotal', call => {
    const { appId } = findShownImage(platform, call.text('imageId'), call.user)
    // Counted per app on the user's side: two pictures of the same app make 2. The picture's own
    // downloadTotal isn't touched.
    call.user.downloads[appId] = (call.user.downloads[appId] ?? 0) + 1
  })

  const deleteImages = (user: User, images: Image[]) => {
    // The whole selection is checked before the first mark is set, so one cover in it leaves every
    // picture as it was.
    if (images.some(isCover)) throw new Refusal(CODE.REFUSED, 'This picture is the cover of an app')
    for (const image of images) image.isDeleted = true
    // A post goes once its last picture is deleted; one with two pictures stays while either
    // remains. This must follow the marking above, which it reads.
    for (const { id, imageIds } of Object.values(world.posts)) {
      if (imageIds.every(imageId => world.images[imageId]?.isDeleted)) delete world.posts[id]
    }
    notify(platform, user.id, { imageDelete: images.map(({ id }) => ({ imageId: id })) })
  }

  remove('/api/resources/v1/images/:id', call => {
    deleteImages(call.user, [findOwnImage(platform, call.text('id'), call.user)])
  })

  post('/api/resources/v1/images/delete', call => {
    const ids = call.texts('imageIds')
    if (ids.length > MAX_DELETED)
      throw new Refusal(CODE.BAD_PARAMETER, `Please choose ${MAX_DELETED} pictures at most`)
    // Every id is looked up before deleteImages begins, so a single picture that isn't the user's
    // own refuses the whole request.
    deleteImages(
      call.user,
      ids.map(id => findOwnImage(platform, id, call.user)),
    )
  })
}
