/*
 * Creates the posts of the world with one or two images each, and places the files of these
 * images. A post takes its look from the first sample of its app and its content from its own
 * answers, which go through the same steps as those of samples. The short id of each post is noted
 * in the opening, where likes, comments and messages look it up later. Apps have to be added
 * before.
 */
import type { Id } from '#/foundation/api/records/common'
import type { StoredApp, StoredPicture, StoredPost } from '../keeping/Catalogue'
import type { Image } from '../keeping/World'
import { createImage } from '../runs/createImage'
import { readForm, SIZES } from '../runs/formAnswers'
import { fillIn, placeResult, readWishes } from './makeResults'
import { OPENING_TRACE, type Opening } from './Opening'

export function addPosts(opening: Opening) {
  for (const post of opening.catalogue.posts.posts) {
    const app = opening.appsByShortId.get(post.app)
    if (!app) throw new Error(`Post ${post.shortId} names an unknown app`)
    opening.postIds.set(post.shortId, post.id)
    // The first image swaps the leading 186 of the post's id for 187 and the second for 188, so
    // 186001 has images 187001 and 188001. An id with another beginning would stay as it is, and
    // both images would then share it.
    const images = [post, ...(post.second ? [post.second] : [])].map((picture, index) => {
      return createPostImage(opening, app, post, picture, post.id.replace(/^186/, String(187 + index)))
    })
    for (const image of images) opening.world.images[image.id] = image
    opening.world.posts[post.id] = {
      id: post.id,
      shortId: post.shortId,
      userId: post.userId,
      content: post.content,
      ...(post.contentOriginLanguage ? { contentOriginLanguage: post.contentOriginLanguage } : {}),
      ...(post.en ? { en: post.en } : {}),
      publishDate: post.publishDate,
      imageIds: images.map(({ id }) => id),
      subjects: post.subjects ?? [],
      likeTotal: post.likeTotal,
      shareTotal: Math.round(post.likeTotal / 6),
      useTotal: post.useTotal,
    }
  }
}

function createPostImage(
  opening: Opening,
  app: StoredApp,
  post: StoredPost,
  made: StoredPicture,
  id: Id,
): Image {
  const { picture, with: answers, seed } = made
  // The app needs at least one sample: it gives the style, the theme colour and, unless the
  // picture names its own, the size.
  const model = app.samples[0]
  const size = made.size ?? model.size
  // A sample with a cover means that the app makes films, so the post's file becomes a film with a
  // cover too.
  const isVideo = Boolean(model.cover)
  const file = isVideo ? `${picture}.mp4` : `${picture}.jpg`
  const cover = isVideo ? `${picture}.jpg` : undefined
  const param = fillIn(opening, app, answers, size)
  // The description is passed as a function because readWishes needs it only when the form yields
  // neither inputs nor writing.
  const wishes = readWishes(opening, app, param, answers, () => describe(opening, app, answers))
  placeResult(opening, app, { image: file, cover, seed, size, style: model.style, ...wishes })
  const { width, height } = SIZES[size]
  return createImage({
    id,
    shortId: picture,
    userId: post.userId,
    traceId: `${OPENING_TRACE}${picture}`,
    appId: app.id,
    appVersionId: app.versionId,
    image: file,
    ...(cover ? { cover } : {}),
    title: nameResult(opening, app, answers),
    param: JSON.stringify(param),
    creationInfo: `size:${width}*${height}`,
    themeColor: model.themeColor,
    createDate: post.publishDate,
    isPublished: true,
    likeTotal: Math.round(post.likeTotal / 2),
    sameTotal: post.useTotal,
  })
}

/** What somebody wrote, or else what their photo shows, and who made a picture of it. */
function nameResult(opening: Opening, app: StoredApp, answers: string[]): string {
  const { photos, clips } = opening.catalogue.apps
  const given = (answer: string) => photos[answer] ?? clips[answer]
  const [first = ''] = answers
  // With an app called Poster, the answers of a photo and "red fox" give "Red fox · Poster"; with
  // the photo alone, its prompt is used.
  const words = answers.find(answer => !given(answer)) ?? given(first)?.prompt ?? first
  return `${words.charAt(0).toUpperCase()}${words.slice(1)} · ${app.name}`
}

/** The app's prompt with the answers in it; pictures add what they show. */
function describe(opening: Opening, app: StoredApp, answers: string[]): string {
  const { photos, clips } = opening.catalogue.apps
  const words = answers.map(answer => photos[answer]?.prompt ?? clips[answer]?.prompt ?? answer)
  // The typed answers form a queue: each item below takes its share from the front, so their order
  // must be that of the form.
  const texts = answers.filter(answer => !photos[answer] && !clips[answer])
  // Has to be worked out before the queue is emptied, or typed answers would count as shown and
  // appear twice.
  const shown = words.filter(word => !texts.includes(word))
  // What a workflow paints last is what one sees.
  const painted = readForm(app.node?.vertexes.findLast(({ form }) => form)?.form)
  // A form kept as text has no items here, so its answers are simply joined.
  const items = typeof app.form === 'string' ? [] : (app.form ?? painted)
  const prompts = items.flatMap(item => {
    if (item.type === 'description') {
      // An open item without inputs takes one whole answer. Otherwise answers replace the
      // placeholders in turn, and once they run out the input's own value steps in.
      if (!item.inputs.length && !item.isLock) return texts.splice(0, 1)
      return [
        item.inputs.reduce(
          (text, { id, value }) => text.replace(`\${${id}}`, texts.shift() ?? value),
          item.text,
        ),
      ]
    }
    return item.type === 'videoGen' ? [item.prompt] : []
  })
  // Answers that no item has taken still make it into the prompt, at its end.
  return [...shown, ...prompts, ...texts].join('; ')
}
