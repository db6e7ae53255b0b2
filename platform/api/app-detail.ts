import type { Id } from '#/foundation/api/records/common'
import type { Api } from '../Api'
import { dateText } from '../clock'
import { CODE, Refusal } from '../codes'
import { likeApp } from '../deeds'
import { essenceOf } from '../essentialsOf'
import { readGraph } from '../formAnswers'
import { newestFirst } from '../newestFirst'
import type { Platform } from '../Platform'
import { isMember } from '../rights'
import { findPublished, showAskedPublication, showDetail, showPublication } from '../show/showApp'
import { listFormItems, showNamedRecords } from '../show/showForm'
import { showPost } from '../show/showPost'
import type { App, User } from '../World'

const FORKABLE_STYLES = new Set(['flux.1dev', 'flux.1schnell', 'qwen-image', 'SDXL', 'SD1.5'])

/** What the builder's entrance offers is there to be copied. */
const TEMPLATE_SCENE = 50
const STITCHER_RIGHT = 106

/** One published app: its page, likes, shares and copies. */
export function answerAppDetail({ open, get, post, patch }: Api, platform: Platform) {
  const { world, catalogue } = platform

  open.get('/api/community/v1/publications/:id', call => {
    return showAskedPublication(platform, findPublished(platform, call.text('id'), call.user), call)
  })
  get('/api/community/v1/publications/appId/:appId', call => {
    return showPublication(platform, findPublished(platform, call.text('appId'), call.user), call.user)
  })

  open.get('/api/community/v1/publications/:id/posts', call => {
    const { id } = findPublished(platform, call.text('id'), call.user)
    const posts = Object.values(world.posts).filter(({ imageIds }) => world.images[imageIds[0]]?.appId === id)
    posts.sort(newestFirst(({ publishDate }) => publishDate))
    return call.page(posts, row => showPost(platform, row, call.user, call.text('language')), {
      size: 8,
    })
  })

  post('/api/community/v1/publications/:id/favorite', call => {
    const app = findPublished(platform, call.text('id'), call.user)
    likeApp(platform, call.user, app, call.flag('addition'))
  })

  open.post('/api/community/v1/publications/:id/share', call => {
    findPublished(platform, call.text('id'), call.user).publication.shareTotal++
  })

  patch('/api/community/v1/publications/:id/update-visibility', call => {
    const app = findPublished(platform, call.text('id'), call.user)
    if (app.userId !== call.user.id) throw new Refusal(CODE.NOT_YOURS, 'This app belongs to somebody else')
    const isPrivate = call.number('visibility') === 10
    if (isPrivate && !isMember(call.user)) throw new Refusal(CODE.REFUSED, 'Private apps are for members')
    app.publication.visibility = isPrivate ? 10 : 0
  })

  post('/api/community/v1/publications/:id/fork', call => {
    const source = findPublished(platform, call.text('id'), call.user)
    checkForkable(source, call.user)
    const now = dateText()
    const id = platform.createId()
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
    const folderOf = (appId: Id) => `assets/application/app_${appId}/form/`
    const [from, to] = [folderOf(sourceId), folderOf(id)]
    for (const [path, content] of Object.entries(world.files)) {
      if (path.startsWith(from)) platform.files.place(path.replace(from, to), content)
    }
    return { form: form?.replaceAll(from, to), node: node?.replaceAll(from, to) }
  }

  function checkForkable(app: App, caller: User) {
    const mayStitch = app.userScene === TEMPLATE_SCENE || caller.whiteType.includes(STITCHER_RIGHT)
    const isLongFilm = !mayStitch && readGraph(app.node).vertexes.some(({ type }) => type === '2060')
    const isBound = listFormItems(app).some(({ type }) => type === 'animate')
    const isOthers = app.isForMembers && app.userId !== caller.id
    const styles = showNamedRecords(platform, app).styleArr
    const isStyled = styles.every(({ sdVersion }) => FORKABLE_STYLES.has(sdVersion))
    if (app.appCategory === '2' || isLongFilm || isBound || isOthers || !isStyled) {
      throw new Refusal(CODE.REFUSED, 'This app cannot be copied')
    }
  }
}
