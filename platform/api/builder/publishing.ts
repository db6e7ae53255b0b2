/*
 * Changes the public life of an app: publishing, withdrawing, deleting, pinning and its picture
 * for search engines. Publishing checks the draft and the cover first, then settles the draft,
 * updates the app and its samples, and at last sends notices and perhaps a post. Both withdrawing
 * routes share one step, and deletion also cleans up comments and likes. App rows are changed in
 * place in the world.
 */
import type { FormItem } from '#/foundation/api/records/forms'
import { createPost } from '../../content/createPost'
import { openDraft, settleDraft } from '../../content/drafts'
import { essenceOf } from '../../content/essentialsOf'
import { newestFirst } from '../../content/newestFirst'
import type { App, Image, User } from '../../keeping/World'
import type { Platform } from '../../Platform'
import { readGraph } from '../../runs/formAnswers'
import { isForbidden } from '../../runs/isForbidden'
import { notify } from '../../runs/tasks'
import type { Api } from '../../serving/Api'
import type { Call } from '../../serving/Call'
import { CODE, Refusal } from '../../serving/codes'
import { findOwnApp, findPublished, isPublished } from '../../show/showApp'
import { listFormItems } from '../../show/showForm'
import { findOwnImage, showImage } from '../../show/showImage'
import { noticeApp } from '../../users/neighbours'
import { isMember } from '../../users/rights'
import { dateText } from '../../util/clock'

const POST_LENGTH = 500

/** What becomes of an app that somebody has made: published, pinned, withdrawn, deleted. */
export function answerPublishing({ post, delete: remove }: Api, platform: Platform) {
  const { world } = platform

  post('/api/resources/v2/applications/:appId/publish', call => {
    const { user } = call
    const app = findOwnApp(platform, call.text('appId'), user)
    const cover = findOwnImage(platform, call.text('imageId'), user)
    const draft = openDraft(app)
    // This check and the one for membership come before settleDraft, so a refused call leaves the
    // draft unsettled.
    checkPublishable(app, draft, cover)
    const isPrivate = call.number('visibility') === 10
    if (isPrivate && !isMember(user)) throw new Refusal(CODE.REFUSED, 'Private apps are for members')
    settleDraft(app)
    // Accepts three to six hex digits without a hash sign: "1a2b3c" passes, "#fff" falls back to
    // the color of the cover.
    const themeColor = /^[0-9a-f]{3,6}$/i.test(call.text('themeColor'))
      ? call.text('themeColor')
      : cover.themeColor
    const { id, image, cover: still, creationInfo, param } = cover
    const sample = { id, appId: app.id, appVersionId: app.versionId, image, creationInfo, param, themeColor }
    // The cover becomes the first sample, and an older entry with its id is dropped. With samples
    // 1, 2 and cover 2 the result is 2, 1.
    app.samples = [
      { ...sample, ...(still ? { cover: still } : {}) },
      ...app.samples.filter(other => other.id !== id),
    ]
    app.state = 10
    app.updateDate = dateText()
    const visibility = isPrivate ? 10 : 0
    // Publishing again keeps the id, the first publish date and the totals, and changes only the
    // visibility.
    app.publication = app.publication
      ? { ...app.publication, visibility }
      : {
          id: platform.createId(),
          publishDate: dateText(),
          useTotal: 0,
          favoriteTotal: 0,
          shareTotal: 0,
          forkTotal: 0,
          visibility,
          auditState: 0,
        }
    noticeApp(platform, app)
    cover.isTest = false
    cover.isPublished = true
    notify(platform, user.id, { imagePublish: [showImage(platform, cover, user)] })
    if (call.flag('publishPost')) {
      // The post comes from the request unchecked, so the content is made a string and cut, and
      // topicIds that are no array count as none.
      const { content = '', topicIds } = call.record('postReq')
      const topics = Array.isArray(topicIds) ? topicIds.map(String) : []
      createPost(platform, user, {
        content: String(content).slice(0, POST_LENGTH),
        images: [cover],
        topicIds: topics,
      })
    }
    return { id: app.publication.id }
  })

  function checkPublishable(app: App, draft: App, cover: Image) {
    // The cover must belong to the draft's version, not merely to the same app.
    if (cover.appId !== app.id || cover.appVersionId !== draft.versionId) {
      throw new Refusal(CODE.REFUSED, 'Please choose a cover that was made with the current version')
    }
    if (app.needsTest) throw new Refusal(CODE.REFUSED, 'Please try the app again: it has changed')
    if (!draft.name) throw new Refusal(CODE.REFUSED, 'Please give the app a name')
    const items = listFormItems(draft)
    if (app.copiedEssence === essenceOf(draft)) {
      throw new Refusal(CODE.REFUSED, 'Please change something first: this app is still a copy')
    }
    // Gathers descriptions and video prompts from the form, then the prompts in the graph, so that
    // one check covers them together with the name.
    const texts = items.flatMap(item => (item.type === 'description' ? item.text : listVideoPrompt(item)))
    for (const { llmInfo, videoInfo } of readGraph(draft.node).vertexes)
      texts.push(llmInfo?.prompt?.text ?? '', videoInfo?.prompt?.text ?? '')
    if (isForbidden([draft.name, ...texts].join(' '))) {
      throw new Refusal(CODE.UNSAFE_CONTENT, 'This content is against our guidelines')
    }
  }

  post('/api/resources/v2/applications/upload/publication/seo_img', async call => {
    const app = findPublished(platform, call.text('pubId'), call.user)
    const [file] = call.files
    // The app was looked up by its publication id, so ownership is checked separately.
    if (app.userId !== call.user.id) throw new Refusal(CODE.NOT_YOURS, 'This app belongs to somebody else')
    // A call without a file is refused here too, as its type is undefined.
    if (file?.type !== 'image/png') throw new Refusal(CODE.BAD_FILE, 'This needs a PNG picture')
    await platform.files.keepUpload(`assets/world/seo/${app.id}.png`, file.bytes, 'image/png')
  })

  // Leaves the publication on the app, so publishing later goes on with the same id and totals.
  // The app is returned for the route that deletes it next.
  const unpublish = (call: Call<User>) => {
    const app = findOwnApp(platform, call.text('id'), call.user)
    settleDraft(app)
    app.state = 0
    app.pinDate = undefined
    app.updateDate = dateText()
    return app
  }
  const deleteApp = ({ id, publication }: App) => {
    delete world.apps[id]
    // Object.values makes a list beforehand, so deleting during the loop is fine.
    for (const comment of Object.values(world.comments))
      if (comment.objId === publication?.id) delete world.comments[comment.id]
    for (const user of Object.values(world.users))
      user.likes.apps = user.likes.apps.filter(other => other !== id)
  }
  // The void keeps the app row out of the answer.
  post('/api/resources/v1/applications/:id/unpublish', call => void unpublish(call))
  post('/api/resources/v1/applications/:id/unpublish-and-delete', call => deleteApp(unpublish(call)))
  remove('/api/resources/v1/applications/:id', call => {
    const app = findOwnApp(platform, call.text('id'), call.user)
    if (app.state !== 0) throw new Refusal(CODE.REFUSED, 'Please withdraw this app first')
    deleteApp(app)
  })

  post('/api/resources/v1/applications/:id/pin', call => {
    const app = findOwnApp(platform, call.text('id'), call.user)
    if (!isPublished(app)) throw new Refusal(CODE.REFUSED, 'Only published apps can be pinned')
    app.pinDate = dateText()
    const pinned = Object.values(world.apps).filter(
      ({ userId, pinDate }) => userId === call.user.id && pinDate,
    )
    pinned.sort(newestFirst(({ pinDate }) => pinDate))
    // At most two pins remain: this app and the newest of the others. With A and then B pinned,
    // pinning C releases A. Leaving this app out of the list means that equal dates cannot unpin
    // it.
    for (const old of pinned.filter(other => other !== app).slice(1)) old.pinDate = undefined
  })
  post('/api/resources/v1/applications/:id/unpin', call => {
    findOwnApp(platform, call.text('id'), call.user).pinDate = undefined
  })
}

/**
 * Gives an array, so that flatMap drops items of other types.
 */
const listVideoPrompt = (item: FormItem) => (item.type === 'videoGen' ? [item.prompt] : [])
