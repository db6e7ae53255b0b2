/*
 * Answers the requests with which somebody makes, edits, upgrades, translates and copies apps.
 * Edits go to an app's draft, which is opened, changed as a separate object and stored again, so
 * what is published stays as it was. A save checks ownership, revision, content and rights before
 * it touches the app, then decides on the version and works out category and cost. The fields
 * testedContent and needsTest stay on the app itself and carry that decision from one save to the
 * next. The functions at the end are plain calculations on the content.
 */
import type { ApplicationDetail } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { openDraft, saveDraft } from '../../content/drafts'
import { essenceOf } from '../../content/essentialsOf'
import { translatePrompt } from '../../content/phrases'
import { moveResult } from '../../flows/moveResult'
import { findNeeded } from '../../flows/planFlow'
import type { App, AppContent, Image, User } from '../../keeping/World'
import type { Platform } from '../../Platform'
import { readForm, readFormRun, readGraph } from '../../runs/formAnswers'
import type { Api } from '../../serving/Api'
import type { Call } from '../../serving/Call'
import { CODE, Refusal } from '../../serving/codes'
import { findOwnApp, findPublished, showDetail } from '../../show/showApp'
import { listFormItems, showNamedRecords } from '../../show/showForm'
import { showImage } from '../../show/showImage'
import { dateText } from '../../util/clock'
import { checkRights, hasStitcher, LARGE_WORKFLOW } from './checkRights'

const NAME_LENGTH = 80
/**
 * Counted in characters as JavaScript does, so the same content may take more bytes than this.
 */
const MAX_CONTENT_LENGTH = 2_000_000

/**
 * Compared letter for letter with the version of each style in an app; a single style outside this
 * set keeps the app from being copied.
 */
const FORKABLE_STYLES = new Set(['flux.1dev', 'flux.1schnell', 'qwen-image', 'SDXL', 'SD1.5'])

/** What the builder's entrance offers is there to be copied. */
const TEMPLATE_SCENE = 50

/** The apps that somebody makes, forms and workflows: drafts and their versions, and copies of others' apps. */
export function answerOwnApps({ get, post, patch }: Api, platform: Platform) {
  const { world, catalogue } = platform

  post('/api/resources/v1/applications', (call): ApplicationDetail => {
    // Any type but 'node' makes a form, so an app starts with exactly one of the two contents.
    const isWorkflow = call.text('type') === 'node'
    const now = dateText()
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
    // Comes before any change, so a refused save leaves the app as it was.
    checkRevision(app, call)
    const { type } = app
    // A type that was not sent keeps the draft's content, which lets a save change the name alone.
    // One that was sent empty does replace it.
    const content = call.isSent(type) ? call.text(type) : (draft[type] ?? '')
    if (content.length > MAX_CONTENT_LENGTH) throw new Refusal(CODE.BAD_PARAMETER, 'This app is too large')
    // A new object, so the checks below can still refuse without leaving traces in the app.
    const edited: App = { ...draft, name: call.words('name', NAME_LENGTH), [type]: content }
    checkContent(edited)
    checkRights(platform, edited, call.user)
    const avatarId = call.text('digitalAvatarId')
    // An avatar that is unknown or belongs to somebody else is passed over without an error, and
    // the draft's avatar stays.
    if (avatarId && world.avatars[avatarId]?.userId === call.user.id) edited.digitalAvatarId = avatarId
    // Has to stand before the comparison: when a result was moved along, the new content counts as
    // tested and no new version opens.
    if (moveResult(platform, draft, call.record('nodeInfo'))) app.testedContent = content
    if (testedPartOf(type, content) !== testedPartOf(type, app.testedContent)) {
      // A workflow needs a test after every change that matters; for a form the caller says
      // whether it does.
      app.needsTest = type === 'node' || call.flag('needTest')
      // Say 'A' was tested and 'B' is saved: a new version opens and testedContent is emptied.
      // Saving 'C' next finds nothing tested and keeps that version, so a row of edits makes one
      // version and not many.
      if (app.testedContent && app.needsTest) {
        edited.versionId = platform.createId()
        app.testedContent = ''
      }
    }
    const appCategory = findCategory(edited)
    // The cost of a form follows from its category, so the category has to be found first.
    const cost = findCost({ ...edited, appCategory })
    saveDraft(app, pickContent({ ...edited, appCategory, cost }))
    app.updateDate = dateText()
    // The caller's own revision makes a repeated save recognisable. Without one, a fresh id still
    // makes saves built on the earlier state outdated.
    app.revision = call.text('revision') || platform.createId()
    return { appVersionId: edited.versionId, cost, revision: app.revision }
  })

  /** What was made elsewhere meanwhile is not overwritten. A save that comes twice is the same one. */
  function checkRevision({ revision = '' }: App, call: Call<User>) {
    // Callers that send no builtOn are not checked at all. An app never saved has no revision and
    // counts as '', which is what its first save builds on.
    if (!call.isSent('builtOn') || [call.text('builtOn'), call.text('revision')].includes(revision)) return
    throw new Refusal(CODE.OUTDATED_SAVE, 'This app has changed elsewhere', { revision })
  }

  /** An app that cannot be shown would break every list in which it stands. */
  function checkContent(app: App) {
    // Both calls are made for what they throw; their results are dropped. They read the app as a
    // list and a run would, here with no answers given.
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
    // An empty form is refused just like one that is already at version 2.
    if (draft.formVersion !== 1 || !items.length) {
      throw new Refusal(CODE.STAYS_VERSION_1, 'This app stays as it is')
    }
    // An existing meta item is raised to version 2 in its place and keeps its other fields;
    // otherwise one is added at the end.
    const hasMeta = items.some(({ type }) => type === 'meta')
    const meta = { isLock: false, type: 'meta', id: '', version: 2, uid: '' }
    const form = JSON.stringify(
      hasMeta ? items.map(item => (item.type === 'meta' ? { ...item, version: 2 } : item)) : [...items, meta],
    )
    saveDraft(app, { ...pickContent(draft), formVersion: 2, form })
    // A new revision, so that an editor still holding the old form cannot save over the upgraded
    // one.
    app.revision = platform.createId()
    return showDetail(platform, openDraft(app))
  })

  get('/api/resources/v1/applications/:id/temp-creations', call => {
    const app = findOwnApp(platform, call.text('id'), call.user)
    // Covers are let in by themselves, so a published picture stays listed even when it is not
    // marked as a test.
    const isCover = ({ id }: Image) => app.samples.some(sample => sample.id === id)
    const isWork = (image: Image) =>
      image.appId === app.id && (image.isTest || isCover(image)) && !image.isStep && !image.isDeleted
    // No date is read here: newest first relies on later ids comparing greater than earlier ones.
    const works = Object.values(world.images)
      .filter(isWork)
      .sort((a, b) => (a.id < b.id ? 1 : -1))
    return call.page(works, image => showImage(platform, image, call.user))
  })

  post('/api/resources/v1/llm/translate', call => {
    const { appId } = call.record('resource')
    const items = readForm(openDraft(findOwnApp(platform, String(appId), call.user)).form)
    const type = call.number('type') === 13 ? 'videoGen' : 'description'
    const item = items.find(other => other.type === type)
    // Covers a missing item and also narrows the type, since the search above does not tell the
    // compiler which item it found.
    if (item?.type !== 'videoGen' && item?.type !== 'description')
      throw new Refusal(CODE.REFUSED, 'There is no text to translate')
    // Turns 'pt_BR' into 'pt-BR'. The translation is only returned; the draft stays unchanged.
    return { result: JSON.stringify(translatePrompt(item, call.text('language').replace('_', '-'))) }
  })

  post('/api/community/v1/publications/:id/fork', call => {
    const source = findPublished(platform, call.text('id'), call.user)
    // Stands before the copying, so that a refusal leaves no files behind.
    checkForkable(source, call.user)
    const now = dateText()
    const id = platform.createId()
    // Whatever is not named after the spread comes from the source, such as type and category.
    // Fields that belong to the original's life have to be reset here, and a new one of that kind
    // must be added. Labels stay only if the catalogue still lists them for apps.
    const app: App = {
      ...source,
      id,
      name: '',
      summary: '',
      description: '',
      ...copyContent(source, id),
      labels: source.labels.filter(label => catalogue.labels.labels.app?.some(({ id }) => id === label)),
      userScene: undefined,
      isTool: undefined,
      draft: undefined,
      revision: undefined,
      copiedEssence: essenceOf(source),
      versionId: platform.createId(),
      shortId: platform.createShortId(),
      userId: call.user.id,
      state: 0,
      samples: [],
      isForMembers: false,
      createDate: now,
      updateDate: now,
      pinDate: undefined,
      digitalAvatarId: undefined,
      forkedFrom: source.id,
      testedContent: '',
      needsTest: false,
      publication: undefined,
    }
    world.apps[app.id] = app
    source.publication.forkTotal++
    return showDetail(platform, app)
  })

  /** A copy has files of its own: the original may go. */
  function copyContent({ id: sourceId, form, node }: App, id: Id): Pick<App, 'form' | 'node'> {
    // The closing part of the path matters: 'app_7/form/' does not match the folder of app 70.
    const folderOf = (appId: Id) => `assets/application/app_${appId}/form/`
    const [from, to] = [folderOf(sourceId), folderOf(id)]
    // The entries are listed before the loop begins, so files placed inside it are not visited
    // again.
    for (const [path, content] of Object.entries(world.files)) {
      if (path.startsWith(from)) platform.files.place(path.replace(from, to), content)
    }
    // The same exchange in the text, at every place; otherwise the copy would go on pointing at
    // the original's files.
    return { form: form?.replaceAll(from, to), node: node?.replaceAll(from, to) }
  }

  function checkForkable(app: App, caller: User) {
    const mayStitch = app.userScene === TEMPLATE_SCENE || caller.whiteType.includes(LARGE_WORKFLOW)
    const isLongFilm = !mayStitch && hasStitcher(app)
    const isBound = listFormItems(app).some(({ type }) => type === 'animate')
    const isOthers = app.isForMembers && app.userId !== caller.id
    const styles = showNamedRecords(platform, app).styleArr
    // An app without any styles passes, since every holds for an empty list.
    const isStyled = styles.every(({ sdVersion }) => FORKABLE_STYLES.has(sdVersion))
    if (app.appCategory === '2' || isLongFilm || isBound || isOthers || !isStyled) {
      throw new Refusal(CODE.REFUSED, 'This app cannot be copied')
    }
  }
}

/**
 * Leaves out owner, state, samples and test marks, which belong to the app and not to a draft. A
 * new content field has to be named on both lines, or a save loses it.
 */
const pickContent = (app: App): AppContent => {
  const { versionId, name, formVersion, form, node, appCategory, cost, digitalAvatarId } = app
  return { versionId, name, formVersion, form, node, appCategory, cost, digitalAvatarId }
}

/** The part of an app's content that its results depend on. */
function testedPartOf(type: App['type'], content: string): string {
  // A form is compared as plain text, so even a different order of its keys counts as a change.
  if (type === 'form') return content
  const { vertexes, edges } = readGraph(content)
  // Title and extra are left out, so renaming a node keeps the version. The order of nodes and
  // edges does count.
  return JSON.stringify([vertexes.map(({ title: _, extra: __, ...node }) => node), edges])
}

const VIDEO_NODES = new Set(['2050', '2060'])

/**
 * The first match wins: a face swap comes before all else, then a '2060' node, final or not. A
 * '2050' node makes the app a film only when it is final.
 */
function findCategory(app: App): App['appCategory'] {
  const items = readForm(app.form)
  if (items.some(({ type }) => type === 'faceSwap')) return '2'
  if (readGraph(app.node).vertexes.some(({ type }) => type === '2060')) return '3'
  const isFilm = readGraph(app.node).vertexes.some(({ type, isFinal }) => isFinal && VIDEO_NODES.has(type))
  return isFilm || items.some(({ type }) => type === 'videoGen' || type === 'animate') ? '1' : '0'
}

/** Whatever no run needs costs nothing. */
function findCost(app: App): number {
  if (app.type === 'node') {
    const graph = readGraph(app.node)
    if (!graph.vertexes.some(({ type }) => type.startsWith('2'))) return 1
    // If the needed nodes are one '2050' and two '2010', the cost is 6 + 1 + 1 = 8. A graph with
    // no node type starting with '2' has already left with 1.
    return findNeeded(graph).reduce((sum, { type }) => sum + (VIDEO_NODES.has(type) ? 6 : 1), 0)
  }
  return { 0: 1, 1: 6, 2: 6, 3: 12 }[app.appCategory]
}
