/*
 * Registers the routes with which users make apps: creating, editing, testing, publishing and
 * withdrawing them, and browsing styles, sounds, actions and canvas templates to build with. Edits
 * go into a draft through openDraft and saveDraft, and publishing settles the draft into the app.
 * A version id ties pictures to the content that made them, so editing decides when a new one is
 * due and publishing insists on a cover of the current one. Category and cost are derived from the
 * content on every edit.
 */
import type { ApplicationDetail } from '#/foundation/api/records/apps'
import type { ControlNet, FormItem } from '#/foundation/api/records/forms'
import type { GenerateParams } from '#/foundation/api/records/runs'
import type { Api } from '../Api'
import { type Call, isRecord } from '../Call'
import type { Catalogue, StoredStyle } from '../Catalogue'
import { CANVAS_SIZES } from '../canvases/writeCanvas'
import { dateText } from '../clock'
import { CODE, Refusal } from '../codes'
import { createPost } from '../createPost'
import { openDraft, saveDraft, settleDraft } from '../drafts'
import { essenceOf } from '../essentialsOf'
import { moveResult } from '../flows/moveResult'
import { readForm, readFormRun, readGraph } from '../formAnswers'
import { isForbidden } from '../isForbidden'
import { localName, withLocalName } from '../localName'
import { noticeApp } from '../neighbours'
import { newestFirst } from '../newestFirst'
import type { Platform } from '../Platform'
import { translatePrompt } from '../phrases'
import { readJson } from '../readJson'
import { isMember } from '../rights'
import { findOwnApp, findPublished, isPublished, isSecret, showDetail } from '../show/showApp'
import {
  listChoices,
  listFormItems,
  showActions,
  showNamedRecords,
  showSounds,
  showStyle,
} from '../show/showForm'
import { findOwnImage, showGalleryImage, showImage } from '../show/showImage'
import { notify } from '../tasks'
import { toggle } from '../toggle'
import type { App, AppContent, Image, User } from '../World'

type Caller = User | undefined

const NAME_LENGTH = 80
const POST_LENGTH = 500
const MAX_CONTENT_LENGTH = 2_000_000

/** Making apps: drafts and their versions, publishing, and the libraries that a builder picks from. */
export function answerBuilder({ open, get, post, patch, delete: remove }: Api, platform: Platform) {
  const { world, catalogue } = platform
  const { styles } = catalogue

  // == drafts

  post('/api/resources/v1/applications', (call): ApplicationDetail => {
    const isWorkflow = call.text('type') === 'node'
    const now = dateText()
    // testedContent starts empty, which means that nothing was tested: edits keep this first
    // versionId until a test has been recorded.
    const app: App = {
      id: platform.createId(),
      shortId: platform.createShortId(),
      versionId: platform.createId(),
      userId: call.user.id,
      name: '',
      summary: '',
      description: '',
      type: isWorkflow ? 'node' : 'form',
      formVersion: 2,
      ...(isWorkflow ? { node: '{"vertexes":[],"edges":[]}' } : { form: '[]' }),
      appCategory: '0',
      cost: 1,
      labels: [],
      state: 0,
      samples: [],
      isForMembers: false,
      createDate: now,
      updateDate: now,
      testedContent: '',
      needsTest: false,
    }
    world.apps[app.id] = app
    return showDetail(platform, app)
  })

  get('/api/resources/v1/applications/:id', call =>
    showDetail(platform, openDraft(findOwnApp(platform, call.text('id'), call.user))),
  )

  /** A new version opens only when something that was tested has changed: its pictures stay good until then. */
  patch('/api/resources/v1/applications', call => {
    const app = findOwnApp(platform, call.text('appId'), call.user)
    const draft = openDraft(app)
    const { type } = app
    // `type` is 'form' or 'node' and also names the field that holds the content. If that field is
    // not sent, the draft's content stays, so a rename alone is possible.
    const content = call.isSent(type) ? call.text(type) : (draft[type] ?? '')
    if (content.length > MAX_CONTENT_LENGTH) throw new Refusal(CODE.BAD_PARAMETER, 'This app is too large')
    // Edits go into a copy, so when checkContent refuses it the stored draft is still as it was.
    const edited: App = { ...draft, name: call.words('name', NAME_LENGTH), [type]: content }
    checkContent(edited)
    const avatarId = call.text('digitalAvatarId')
    // An avatar of somebody else, or an unknown one, is passed over without an error and the
    // draft's own stays.
    if (avatarId && world.avatars[avatarId]?.userId === call.user.id) edited.digitalAvatarId = avatarId
    // After a move the content just sent counts as tested, so the comparison below finds no
    // difference and the version stays.
    if (moveResult(platform, draft, call.record('nodeInfo'))) app.testedContent = content
    // Suppose A was tested. Saving B with needTest opens a new version and empties testedContent;
    // saving C after that finds nothing tested and stays in the version of B. Saving A unchanged
    // skips the whole block.
    if (testedPartOf(type, content) !== testedPartOf(type, app.testedContent)) {
      // A workflow needs a test after any such change; for a form the flag that was sent decides.
      app.needsTest = type === 'node' || call.flag('needTest')
      if (app.testedContent && app.needsTest) {
        edited.versionId = platform.createId()
        app.testedContent = ''
      }
    }
    // The category comes first because the cost of a form is looked up by it.
    const appCategory = findCategory(edited)
    const cost = findCost({ ...edited, appCategory })
    saveDraft(app, pickContent({ ...edited, appCategory, cost }))
    app.updateDate = dateText()
    return { appVersionId: edited.versionId, cost }
  })

  /** An app that cannot be shown would break every list in which it stands. */
  function checkContent(app: App) {
    // A trial run whose results are thrown away: whatever fails while the parts are listed or an
    // empty run is read becomes a refusal before the draft is saved.
    try {
      showNamedRecords(platform, app)
      readFormRun(app.id, listFormItems(app), { cnet: [], description: [] })
    } catch {
      throw new Refusal(CODE.BAD_PARAMETER, 'This app has parts that nobody knows')
    }
  }

  patch('/api/resources/v1/applications/:id/upgrade', call => {
    const app = findOwnApp(platform, call.text('id'), call.user)
    const draft = openDraft(app)
    const items = readForm(draft.form)
    // Only a version 1 form with at least one item can be raised, so a second request is refused.
    if (draft.formVersion !== 1 || !items.length) {
      throw new Refusal(CODE.STAYS_VERSION_1, 'This app stays as it is')
    }
    const hasMeta = items.some(({ type }) => type === 'meta')
    // The form carries its version in a meta item as well. An existing one is changed where it
    // stands; otherwise this one is added at the end.
    const meta = { isLock: false, type: 'meta', id: '', version: 2, uid: '' }
    const form = JSON.stringify(
      hasMeta ? items.map(item => (item.type === 'meta' ? { ...item, version: 2 } : item)) : [...items, meta],
    )
    // pickContent carries the versionId over, so pictures made before the upgrade still belong to
    // the current version.
    saveDraft(app, { ...pickContent(draft), formVersion: 2, form })
    return showDetail(platform, openDraft(app))
  })

  get('/api/resources/v1/applications/:id/temp-creations', call => {
    const app = findOwnApp(platform, call.text('id'), call.user)
    // Publishing clears isTest on the cover, so covers have to be recognised by the app's samples
    // to stay in this list.
    const isCover = ({ id }: Image) => app.samples.some(sample => sample.id === id)
    const isWork = (image: Image) =>
      image.appId === app.id && (image.isTest || isCover(image)) && !image.isStep && !image.isDeleted
    const works = Object.values(world.images)
      .filter(isWork)
      .sort((a, b) => (a.id < b.id ? 1 : -1))
    return call.page(works, image => showImage(platform, image, call.user))
  })

  // The publication itself is kept, so an app published again has its old id and totals. The app
  // is returned for the route that goes on to delete it.
  const unpublish = (call: Call<User>) => {
    const app = findOwnApp(platform, call.text('id'), call.user)
    settleDraft(app)
    app.state = 0
    app.pinDate = undefined
    app.updateDate = dateText()
    return app
  }
  // Takes the comments on the publication and the likes of all users along, so that nothing refers
  // to an app that is gone. Ownership must be checked by the caller.
  const deleteApp = ({ id, publication }: App) => {
    delete world.apps[id]
    for (const comment of Object.values(world.comments))
      if (comment.objId === publication?.id) delete world.comments[comment.id]
    for (const user of Object.values(world.users))
      user.likes.apps = user.likes.apps.filter(other => other !== id)
  }
  // `void` drops the returned app, so it does not become the reply.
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
    // At most two pins remain: this app and the latest of the others. If A and then B were pinned,
    // pinning C leaves B and unpins A. This app is left out by identity, so equal dates cannot
    // cost it its new pin.
    for (const old of pinned.filter(other => other !== app).slice(1)) old.pinDate = undefined
  })
  post('/api/resources/v1/applications/:id/unpin', call => {
    findOwnApp(platform, call.text('id'), call.user).pinDate = undefined
  })

  post('/api/resources/v2/applications/:appId/publish', call => {
    const { user } = call
    const app = findOwnApp(platform, call.text('appId'), user)
    const cover = findOwnImage(platform, call.text('imageId'), user)
    const draft = openDraft(app)
    // All checks come before settleDraft, so a refused request leaves both the draft and the
    // published app alone.
    checkPublishable(app, draft, cover)
    const isPrivate = call.number('visibility') === 10
    if (isPrivate && !isMember(user)) throw new Refusal(CODE.REFUSED, 'Private apps are for members')
    settleDraft(app)
    // Three to six hex digits without a leading #. Anything else falls back to the colour of the
    // cover.
    const themeColor = /^[0-9a-f]{3,6}$/i.test(call.text('themeColor'))
      ? call.text('themeColor')
      : cover.themeColor
    const { id, image, cover: still, creationInfo, param } = cover
    const sample = { id, appId: app.id, appVersionId: app.versionId, image, creationInfo, param, themeColor }
    // The newest cover stands first and earlier ones follow. Publishing with the same picture
    // again moves it to the front instead of listing it twice.
    app.samples = [
      { ...sample, ...(still ? { cover: still } : {}) },
      ...app.samples.filter(other => other.id !== id),
    ]
    app.state = 10
    app.updateDate = dateText()
    const visibility = isPrivate ? 10 : 0
    // Publishing again keeps the id, the date and the totals, so links and likes survive; only the
    // visibility is renewed.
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
    // From here on the picture counts as published, which also lets it appear among the images of
    // its style.
    cover.isTest = false
    cover.isPublished = true
    notify(platform, user.id, { imagePublish: [showImage(platform, cover, user)] })
    if (call.flag('publishPost')) {
      const { content = '', topicIds } = call.record('postReq')
      // Topics that are not sent as a list are ignored, and the app is published all the same.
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
    // The comparison is with the draft's version, so after an edit that opened a new version an
    // older picture cannot stand for it.
    if (cover.appId !== app.id || cover.appVersionId !== draft.versionId) {
      throw new Refusal(CODE.REFUSED, 'Please choose a cover that was made with the current version')
    }
    if (app.needsTest) throw new Refusal(CODE.REFUSED, 'Please try the app again: it has changed')
    if (!draft.name) throw new Refusal(CODE.REFUSED, 'Please give the app a name')
    const items = listFormItems(draft)
    // A copied app must differ from what it was copied from before it can be published.
    if (app.copiedEssence === essenceOf(draft)) {
      throw new Refusal(CODE.REFUSED, 'Please change something first: this app is still a copy')
    }
    // Prompts can sit in form items or in the nodes of a graph. Both are gathered and checked
    // together with the name in one text.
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
    if (app.userId !== call.user.id) throw new Refusal(CODE.NOT_YOURS, 'This app belongs to somebody else')
    if (file?.type !== 'image/png') throw new Refusal(CODE.BAD_FILE, 'This needs a PNG picture')
    await platform.files.keepUpload(`assets/world/seo/${app.id}.png`, file.bytes, 'image/png')
  })

  post('/api/resources/v1/llm/translate', call => {
    const { appId } = call.record('resource')
    const items = readForm(openDraft(findOwnApp(platform, String(appId), call.user)).form)
    // Type 13 picks the video prompt, any other value the description. The first item of that type
    // is taken.
    const type = call.number('type') === 13 ? 'videoGen' : 'description'
    const item = items.find(other => other.type === type)
    if (item?.type !== 'videoGen' && item?.type !== 'description')
      throw new Refusal(CODE.REFUSED, 'There is no text to translate')
    // The language may come with an underscore: pt_BR is passed on as pt-BR.
    return { result: JSON.stringify(translatePrompt(item, call.text('language').replace('_', '-'))) }
  })

  // == libraries

  const listStyles = (call: Call<Caller>, from: StoredStyle[]) => {
    // An empty keyword is contained in every name, so it filters nothing. A match in either the
    // stored or the local name is enough.
    const keyword = call.text('keyword').toLowerCase()
    const isWanted = (style: StoredStyle) =>
      [style.name, localName(style.name)].some(name => name.toLowerCase().includes(keyword)) &&
      (!call.has('labelId') || style.labels.includes(call.text('labelId'))) &&
      (!call.has('sdVersion') || style.sdVersion === call.text('sdVersion'))
    return from.filter(isWanted)
  }
  // Keeps the order of the ids and skips those whose style has left the catalogue.
  const pickStyles = (ids: string[]) => ids.flatMap(id => styles.styles.find(style => style.id === id) ?? [])
  // Does not look at the state, so a style that is no longer listed can still be opened by id. The
  // favourite route checks the state itself.
  const findStyle = (id: string) => {
    const style = styles.styles.find(other => other.id === id)
    if (!style) throw new Refusal(CODE.STYLE_OFFLINE, 'This style is not available any more')
    return style
  }

  open.get('/api/resources/v2/styles', call => {
    const isPopularFirst = call.number('sortType') === 200
    const online = styles.styles.filter(({ state }) => state === 10)
    const sorted = online.toSorted(
      isPopularFirst ? (a, b) => b.images - a.images : newestFirst(({ updateDate }) => updateDate),
    )
    return call.page(listStyles(call, sorted), style => showStyle(platform, style, call.user), { size: 32 })
  })
  // Takes a function because the user is known only once a call arrives. Favourites and recents
  // differ just in where their ids come from.
  const showStyles = (ids: (user: User) => string[]) => (call: Call<User>) => {
    const found = listStyles(call, pickStyles(ids(call.user)))
    return call.page(found, style => ({ resource: showStyle(platform, style, call.user) }), { size: 32 })
  }
  get(
    '/api/resources/v2/styles/favorites',
    showStyles(user => user.likes.styles),
  )
  get('/api/resources/v2/styles/recents', showStyles(findUsedStyles))
  open.get('/api/resources/v2/styles/:id', call => showStyle(platform, findStyle(call.text('id')), call.user))
  open.get('/api/resources/v2/styles/:id/images', call => {
    // `param` is JSON text and is searched as such. The closing quote matters: without it, style 1
    // would also match the images of style 12.
    const mark = `"styleId":"${findStyle(call.text('id')).id}"`
    const images = Object.values(world.images).filter(({ isPublished: isShown, isDeleted, param, appId }) => {
      const app = world.apps[appId]
      // Images of an app that is secret to this viewer stay out. An image whose app no longer
      // exists is still shown.
      return isShown && !isDeleted && param.includes(mark) && !(app && isSecret(app, call.user))
    })
    images.sort(newestFirst(({ createDate }) => createDate))
    return call.page(images, image => showGalleryImage(platform, image, call.user), { size: 32 })
  })
  post('/api/resources/v2/styles/:id/favorite', call => {
    const style = findStyle(call.text('id'))
    if (style.state !== 10) throw new Refusal(CODE.STYLE_OFFLINE, 'This style is not available any more')
    call.user.likes.styles = toggle(call.user.likes.styles, style.id, call.flag('addition')).ids
  })

  function findUsedStyles(user: User): string[] {
    const runs = Object.values(world.tasks).filter(({ userId }) => userId === user.id)
    // Reversed so that the last stored run comes first. The Set then keeps the first place of each
    // id, so a style used in runs 1 and 3 is listed by run 3.
    const ids = runs.reverse().flatMap(({ param }) => (JSON.parse(param) as GenerateParams).styleId ?? [])
    return [...new Set(ids)]
  }

  const showNet = (net: Catalogue['styles']['controlNets'][number]): ControlNet => {
    return { ...net, gifImage: net.gifImage ?? '', hasGif: net.hasGif ?? false }
  }
  // Both versions of the address answer in the same way, each with the nets of its own version.
  for (const version of [1, 2]) {
    open.get(`/api/resources/v${version}/control_net`, () => ({
      list: styles.controlNets.filter(net => net.version === version).map(showNet),
    }))
  }

  /** What a user's own apps hold, latest first. */
  const findUsed = (user: User, kind: 'sounds' | 'actions') =>
    Object.values(world.apps).flatMap(app => (app.userId === user.id ? listChoices(app)[kind] : []))
  // Takes the call first and the row second, so that isNamed(call) can be handed to filter.
  const isNamed =
    (call: Call<User>) =>
    ({ name }: { name: string }) => {
      return name.toLowerCase().includes(call.text('keyword').toLowerCase())
    }
  post('/api/resources/v1/audio-template/list', call => {
    const labelId = call.text('labelId')
    const ids = styles.sounds.filter(({ labels }) => !labelId || labels.includes(labelId)).map(({ id }) => id)
    return call.page(showSounds(platform, ids).filter(isNamed(call)), sound => sound, { size: 32 })
  })
  post('/api/resources/v1/audio-template/recents', call => {
    return call.page(
      showSounds(platform, findUsed(call.user, 'sounds')).filter(isNamed(call)),
      sound => sound,
    )
  })
  post('/api/resources/v1/action-template/list', call => {
    const labelId = call.text('labelId')
    // `selected` has three cases: not sent means both kinds, while true and false each pick one.
    // Reading the flag alone would turn a missing value into a filter.
    const isWanted = ({ labels, selected }: (typeof styles.actions)[number]) =>
      (!labelId || labels.includes(labelId)) &&
      (!call.isSent('selected') || selected === call.flag('selected'))
    const ids = styles.actions.filter(isWanted).map(({ id }) => id)
    return call.page(showActions(platform, ids).filter(isNamed(call)), action => action, { size: 32 })
  })
  post('/api/resources/v1/action-template/recents', call => {
    return call.page(
      showActions(platform, findUsed(call.user, 'actions')).filter(isNamed(call)),
      action => action,
    )
  })

  // == canvas templates

  const showCanvas =
    (viewer: Caller) =>
    ({ id, name, size, cover }: (typeof world.canvases)[string]) => {
      return { id, name, size, coverImage: cover, isFavored: viewer?.likes.canvases.includes(id) ?? false }
    }
  const listCanvases = (call: Call<Caller>) => {
    const name = call.text('name').toLowerCase()
    const size = call.number('size')
    // A size of 0 sets no limit, and an empty name matches every template.
    return Object.values(world.canvases)
      .filter(canvas => canvas.name.toLowerCase().includes(name) && (!size || canvas.size === size))
      .filter(({ labels }) => !call.has('labelId') || labels.includes(call.text('labelId')))
      .sort(newestFirst(() => ''))
  }
  const findCanvas = (id: string) => {
    // Asks for an own key, because an id such as 'constructor' would otherwise find something
    // every object inherits.
    if (!Object.hasOwn(world.canvases, id))
      throw new Refusal(CODE.REFUSED, 'This template does not exist any more')
    return world.canvases[id]
  }
  open.get('/api/resources/v1/canvas-templates', call => call.page(listCanvases(call), showCanvas(call.user)))
  open.get('/api/resources/v1/canvas-templates/labels', () => ({
    list: catalogue.canvases.labels.map(withLocalName),
  }))
  get('/api/resources/v1/canvas-templates/favorites', call => {
    const liked = listCanvases(call).filter(({ id }) => call.user.likes.canvases.includes(id))
    return call.page(liked, canvas => ({ resource: showCanvas(call.user)(canvas) }))
  })
  open.get('/api/resources/v1/canvas-templates/:id', call => {
    const canvas = findCanvas(call.text('id'))
    return { ...showCanvas(call.user)(canvas), content: canvas.content }
  })
  post('/api/resources/v1/canvas-templates/:id/favorite', call => {
    const { id } = findCanvas(call.text('id'))
    call.user.likes.canvases = toggle(call.user.likes.canvases, id, call.flag('addition')).ids
  })
  post('/api/resources/v1/canvas-templates', call => {
    if (!call.user.whiteType.includes(80))
      throw new Refusal(CODE.NOT_YOURS, 'Only template makers can do this')
    const content = call.text('content')
    // The content is JSON whose `json` field is again JSON text, as in {"json":"{}"}. Both levels
    // must parse, and the inner one must be a record.
    if (!isRecord(readJson(String((readJson(content) as { json?: unknown } | undefined)?.json))))
      throw new Refusal(CODE.BAD_PARAMETER, 'This template holds no canvas')
    // An unknown size is stored as 1 instead of being refused.
    const size = call.text('size') in CANVAS_SIZES ? (call.number('size') as keyof typeof CANVAS_SIZES) : 1
    const id = platform.createId()
    const cover = `${id}.jpg`
    const name = call.words('name', NAME_LENGTH)
    platform.files.place(`assets/canvas/cover_image/${cover}`, { kind: 'canvas', id })
    world.canvases[id] = {
      id,
      userId: call.user.id,
      name,
      size,
      labels: [],
      content,
      cover,
    }
  })
}

/**
 * Gives a list so that flatMap adds nothing for items of other types.
 */
const listVideoPrompt = (item: FormItem) => (item.type === 'videoGen' ? [item.prompt] : [])

/**
 * Names exactly the fields that pass into a draft; state, samples and publication stay with the
 * app. A content field added to App must be added here too, or saving loses it.
 */
const pickContent = (app: App): AppContent => {
  const { versionId, name, formVersion, form, node, appCategory, cost, digitalAvatarId } = app
  return { versionId, name, formVersion, form, node, appCategory, cost, digitalAvatarId }
}

/** The part of an app's content that its results depend on. */
function testedPartOf(type: App['type'], content: string): string {
  // Every change to a form counts, as the whole text is compared. For a graph, the title and extra
  // of each node are left out, so renaming a node keeps the version while a changed edge does not.
  if (type === 'form') return content
  const { vertexes, edges } = readGraph(content)
  return JSON.stringify([vertexes.map(({ title: _, extra: __, ...node }) => node), edges])
}

const VIDEO_NODES = new Set(['2050', '2060'])

/**
 * The first match decides: a face swap gives '2' even if the form also has a video item, and a
 * 2060 node gives '3' wherever it stands in the graph. A 2050 node gives '1' only when it is
 * final.
 */
function findCategory(app: App): App['appCategory'] {
  const items = readForm(app.form)
  if (items.some(({ type }) => type === 'faceSwap')) return '2'
  if (readGraph(app.node).vertexes.some(({ type }) => type === '2060')) return '3'
  const isFilm = readGraph(app.node).vertexes.some(({ type, isFinal }) => isFinal && VIDEO_NODES.has(type))
  return isFilm || items.some(({ type }) => type === 'videoGen' || type === 'animate') ? '1' : '0'
}

function findCost(app: App): number {
  // Only nodes whose type begins with '2' cost anything. A graph with 2050, 2010 and 1001 costs 6
  // + 1 = 7, and one without such nodes still costs 1.
  const work = readGraph(app.node).vertexes.filter(({ type }) => type.startsWith('2'))
  if (app.type === 'node')
    return Math.max(
      1,
      work.reduce((sum, { type }) => sum + (VIDEO_NODES.has(type) ? 6 : 1), 0),
    )
  // A form pays by category, whatever the number of its items: '0' costs 1, and a video or face
  // swap form 6.
  return { 0: 1, 1: 6, 2: 6, 3: 12 }[app.appCategory]
}
