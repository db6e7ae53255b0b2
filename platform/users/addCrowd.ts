/*
 * Fills the world with rows copied from what it already holds, so that lists can be tried at
 * length. `addCrowd` checks the wishes first and then lets one Crowd write each kind straight into
 * the platform's world. Dates, pictures and totals come from shared helpers: `spread` lays rows
 * out in time, `copyImage` and `copyFiles` give each copy its own file, and `pickTotal` and
 * `pickCreator` draw from one random sequence. Because of that sequence, and because later kinds
 * build on earlier ones, the order of the calls matters.
 */
import type { AppSample } from '#/foundation/api/records/apps'
import type { DateText, Id, Path } from '#/foundation/api/records/common'
import type {
  ApiCallRow,
  App,
  CommentRow,
  Image,
  MessageRow,
  PostRow,
  StoredContent,
  User,
} from '../keeping/World'
import { OPENING_TRACE } from '../opening/Opening'
import type { Platform } from '../Platform'
import { createRandom, pickFrom } from '../pictures/kit/chance'
import { createImage } from '../runs/createImage'
import { announceUnread } from '../runs/tasks'
import { CODE, Refusal } from '../serving/codes'
import { canBeOpened, findApp, isPublished, listPublicApps, type PublishedApp } from '../show/showApp'
import { folderOf, stillOf } from '../show/showImage'
import { findPost } from '../show/showPost'
import { currentTime, DAY_MS, dateText, MINUTE_MS, timeOf } from '../util/clock'
import { announceNewMessages } from './messages'

/**
 * Holds for each kind by itself, not for their sum.
 */
const MAX_COUNT = 20_000
const LONGEST_MS = 60 * DAY_MS
/** So many pictures are drawn of each scene, and kept: a second crowd finds them ready. */
const VARIANTS = 4
/**
 * Each round through the source apps takes the next ending, so copies of one app differ in name.
 */
const NAME_ENDS = [
  'Again',
  'at Night',
  'in Winter',
  'for Two',
  'by the Sea',
  'on a Sunday',
  'Before Breakfast',
  'in Green',
  'for My Aunt',
  'After Work',
  'from Memory',
  'with a Hat',
  'in the Rain',
  'One Size Larger',
  'Without Words',
  'on the Way Home',
]

const KINDS = ['posts', 'apps', 'comments', 'likes', 'messages', 'results', 'talk', 'calls'] as const
/** What is somebody's own. */
const OWN_KINDS = ['likes', 'messages', 'results', 'talk', 'calls'] as const
type Counts = Record<(typeof KINDS)[number], number>
/**
 * For a post, `id` and `objId` are the same. For an app they differ: comments hang on the id of
 * its publication, while messages name the app itself.
 */
type Thing = { objType: CommentRow['objType']; objId: Id; userId: Id; date: DateText; id: Id }

/**
 * Adds many posts, apps, comments, messages or results: `{"posts": 1000, "user": "plus@example.com"}`. They are made
 * from what the world opened with. `user` (e-mail address, id or name) owns the posts, apps and results, gets the
 * messages and gives the likes, `app` and `post` say what they belong to. `talk` lengthens the user's latest conversation with a character;
 * `calls` are requests that the user's own programs sent.
 */
export function addCrowd(platform: Platform, wishes: Record<string, unknown>): Counts {
  // Every count is read before anything is added, so one bad number refuses the whole order. A
  // kind that isn't named counts as 0.
  const counts = Object.fromEntries(KINDS.map(kind => [kind, readCount(wishes[kind])])) as Counts
  const user = wishes.user === undefined ? undefined : findSomebody(platform, String(wishes.user))
  const app = wishes.app === undefined ? undefined : findApp(platform, String(wishes.app))
  const post = wishes.post === undefined ? undefined : findPost(platform, String(wishes.post))
  // Covers both an app that wasn't found and one that isn't published.
  if (wishes.app !== undefined && !isPublished(app)) throw new Refusal(CODE.BAD_PARAMETER, 'Which app?')
  // Only counts above 0 need an owner: `{"posts": 5, "likes": 0}` passes without a user.
  if (!user && OWN_KINDS.some(kind => counts[kind]))
    throw new Refusal(CODE.BAD_PARAMETER, 'Whose are they? Name a user')
  const crowd = new Crowd(platform, user, isPublished(app) ? app : undefined, post)
  // Apps and posts come first, so that the comments, likes and messages after them can fall on the
  // new ones too.
  crowd.addApps(counts.apps)
  crowd.addPosts(counts.posts)
  crowd.addComments(counts.comments)
  if (user) crowd.addLikes(counts.likes, user)
  if (user) crowd.addMessages(counts.messages, user)
  if (user) crowd.addResults(counts.results, user)
  if (user) crowd.addTalk(counts.talk, user)
  if (user) crowd.addCalls(counts.calls, user)
  return counts
}

export function readCount(value: unknown): number {
  // Text with a number in it is accepted, and null counts as 0. -1, 1.5, "many" and 20001 are
  // refused.
  const count = Number(value ?? 0)
  if (!Number.isInteger(count) || count < 0 || count > MAX_COUNT)
    throw new Refusal(CODE.BAD_PARAMETER, `Numbers go from 0 to ${MAX_COUNT}`)
  return count
}

function findSomebody({ world }: Platform, name: string): User {
  // The name has to match exactly; the first user who fits is taken.
  const user = Object.values(world.users).find(({ id, email, name: own }) => [id, email, own].includes(name))
  if (!user) throw new Refusal(CODE.BAD_PARAMETER, `Nobody here is called ${name}`)
  return user
}

class Crowd {
  /**
   * The seed is fixed, so each crowd starts with the same sequence of chances.
   */
  private readonly random = createRandom(7)
  private readonly creators: User[]
  /** What people say under pictures. */
  private readonly lines: CommentRow[]
  /** The latest comment on each thing that is no reply. */
  private readonly latest = new Map<Id, CommentRow>()

  constructor(
    private readonly platform: Platform,
    private readonly user: User | undefined,
    private readonly app: PublishedApp | undefined,
    private readonly post: PostRow | undefined,
  ) {
    // Only creators from the catalogue act as authors here, so users who joined otherwise don't
    // turn up with things they never made.
    const creators = new Set(platform.catalogue.users.creators.map(({ userId }) => userId))
    this.creators = Object.values(platform.world.users).filter(({ id }) => creators.has(id))
    // Comments on single pictures are left out.
    this.lines = Object.values(platform.world.comments).filter(({ imageId }) => !imageId)
  }

  addApps(count: number) {
    const { world } = this.platform
    const known = new Set(this.platform.catalogue.apps.apps.map(({ id }) => id))
    // Copies from earlier crowds are public apps as well. Without this check they would be copied
    // again and their names would grow an ending each time.
    const isOriginal = (app: PublishedApp) => known.has(app.id) && canBeOpened(app)
    const sources = this.app ? [this.app] : listPublicApps(this.platform).filter(isOriginal)
    this.spread(count, (date, index) => {
      const source = sources[index % sources.length]
      // With 50 sources, index 120 takes source 20 in round 2, which is named "in Winter".
      const app = this.copyApp(source, date, Math.floor(index / sources.length))
      world.apps[app.id] = app
    })
  }

  private copyApp(source: PublishedApp, date: DateText, round: number): App {
    const { platform } = this
    const id = platform.createId()
    const versionId = platform.createId()
    const { useTotal, favoriteTotal, shareTotal } = source.publication
    // One share for the three totals keeps their proportions. The cube makes it small as a rule:
    // 0.5 becomes 0.125, so 8000 uses turn into 1000.
    const share = this.random() ** 3
    const end = NAME_ENDS[round % NAME_ENDS.length]
    // After sixteen rounds the endings start over with a number: round 16 gives "Again 2".
    const again = round < NAME_ENDS.length ? '' : ` ${Math.floor(round / NAME_ENDS.length) + 1}`
    return {
      ...source,
      id,
      versionId,
      shortId: platform.createShortId(),
      userId: (this.user ?? this.pickCreator(source.userId)).id,
      name: `${source.name} ${end}${again}`,
      createDate: date,
      updateDate: date,
      pinDate: undefined,
      samples: source.samples.map(sample => this.copySample(sample, id, versionId)),
      publication: {
        ...source.publication,
        id: platform.createId(),
        publishDate: date,
        useTotal: Math.round(useTotal * share),
        favoriteTotal: Math.round(favoriteTotal * share),
        shareTotal: Math.round(shareTotal * share),
        forkTotal: 0,
        isPicked: false,
      },
    }
  }

  private copySample(sample: AppSample, appId: Id, appVersionId: Id): AppSample {
    const from = `assets/images/app_${sample.appId}/${sample.appVersionId}/`
    const names = this.copyFiles(sample, from, `assets/images/app_${appId}/${appVersionId}/`)
    // The parameters are text that may mention the app and version they were made for; the copy
    // has to point to its own.
    const param = sample.param.replaceAll(sample.appId, appId).replaceAll(sample.appVersionId, appVersionId)
    return { ...sample, ...names, id: this.platform.createId(), appId, appVersionId, param }
  }

  addPosts(count: number) {
    const { platform } = this
    const { world } = platform
    // Taken before the new posts are written, so the texts come from posts that were there
    // already.
    const posts = Object.values(world.posts)
    const postOf = new Map(posts.map(post => [post.imageIds[0], post]))
    const sources = this.listPictures()
    this.spread(count, (date, index) => {
      const source = sources[index % sources.length]
      const owner = this.user ?? this.pickCreator(source.userId)
      const image = this.copyImage(source, owner, date)
      Object.assign(image, { isPublished: true, likeTotal: this.pickTotal(20) })
      // The copy keeps the words that went with its picture. A picture that opened no post borrows
      // those of a random one.
      const told = postOf.get(source.id) ?? pickFrom(posts, this.random)
      const { content, contentOriginLanguage, en, subjects } = told
      const id = platform.createId()
      world.posts[id] = {
        id,
        shortId: platform.createShortId(),
        userId: owner.id,
        content,
        ...(contentOriginLanguage ? { contentOriginLanguage } : {}),
        ...(en ? { en } : {}),
        subjects,
        publishDate: date,
        imageIds: [image.id],
        likeTotal: this.pickTotal(60),
        shareTotal: this.pickTotal(9),
        useTotal: this.pickTotal(15),
      }
    })
  }

  addComments(count: number) {
    const things = this.listThings()
    // Without a count there is nothing to refuse, even if the list is empty.
    if (count && !things.length) throw new Refusal(CODE.BAD_PARAMETER, 'There is nothing to comment on')
    // Goes round the things in turn, so they get equally many comments, give or take one.
    for (let index = 0; index < count; index++) this.addComment(things[index % things.length], index)
  }

  private addComment({ objType, objId, userId, date }: Thing, index: number): CommentRow {
    const { world } = this.platform
    const { content, languageType, en } = pickFrom(this.lines, this.random)
    const writer = this.pickCreator(userId)
    const start = timeOf(date)
    const id = this.platform.createId()
    // One in four answers somebody.
    const answered = index % 4 === 3 ? this.latest.get(objId) : undefined
    // A comment can't be older than its thing, nor a reply older than what it answers: the date
    // falls somewhere between that moment and now.
    const earliest = answered ? timeOf(answered.createDate) : start
    const comment: CommentRow = {
      id,
      objType,
      objId,
      userId: writer.id,
      content,
      languageType,
      ...(en ? { en } : {}),
      createDate: dateText(earliest + (currentTime() - earliest) * this.random()),
      likeTotal: this.pickTotal(20),
      ...(answered ? { rootId: answered.id, answersId: answered.id } : {}),
    }
    // Replies are not remembered, so nobody answers a reply and threads stay one level deep. That
    // is also why `rootId` and `answersId` are the same.
    if (!answered) this.latest.set(objId, comment)
    world.comments[id] = comment
    return comment
  }

  /** Half of them apps, half posts, as long as there are some that the user doesn't like yet. */
  addLikes(count: number, { id, likes }: User) {
    const { world } = this.platform
    // The user's own things and those already liked are passed over, so no id enters the lists
    // twice. An odd count favours apps: 5 means up to 3 apps and 2 posts.
    const known = new Set([...likes.apps, ...likes.posts])
    const isNew = (thing: { id: Id; userId: Id }) => thing.userId !== id && !known.has(thing.id)
    const apps = listPublicApps(this.platform)
      .filter(isNew)
      .slice(0, Math.ceil(count / 2))
    const posts = Object.values(world.posts)
      .filter(isNew)
      .slice(0, Math.floor(count / 2))
    // The totals are stored apart from the users' lists, so both have to change together.
    for (const { publication } of apps) publication.favoriteTotal++
    for (const post of posts) post.likeTotal++
    likes.apps = [...apps.map(({ id }) => id), ...likes.apps]
    likes.posts = [...posts.map(({ id }) => id), ...likes.posts]
  }

  addMessages(count: number, { id: to }: User) {
    if (!count) return
    const { platform } = this
    const things = this.listThings()
    const messages: MessageRow[] = []
    this.spread(count, (createDate, index) => {
      const thing = things.length ? things[index % things.length] : undefined
      // In four messages there are two likes, a comment and a follower. With nothing to like or
      // comment on, they are all followers.
      const kind = thing ? (['like', 'comment', 'like', 'follow'] as const)[index % 4] : 'follow'
      const message = { id: platform.createId(), to, isRead: false, createDate }
      if (!thing || kind === 'follow') {
        const from = this.pickCreator(to).id
        messages.push({ ...message, from, type: 3, resType: '20', resId: to })
        return
      }
      const isPost = thing.objType === 5
      const about = { resId: thing.id, ...(isPost ? { postId: thing.id } : { appId: thing.id }) }
      const resType = isPost ? '30' : '10'
      if (kind === 'like') {
        messages.push({ ...message, ...about, from: this.pickCreator(to).id, type: 1, resType })
        return
      }
      // The message needs a real comment to point to. Index 0 makes sure that it is no reply.
      const comment = this.addComment(thing, 0)
      messages.push({ ...message, ...about, from: comment.userId, type: 2, resType, commentId: comment.id })
    })
    // `spread` runs from old to new while this list begins with the newest, hence the reversal.
    platform.world.messages = [...messages.reverse(), ...platform.world.messages]
    announceNewMessages(platform, to)
  }

  /** As if said before what is there. */
  addTalk(count: number, user: User) {
    if (!count) return
    const { world, catalogue } = this.platform
    const [chat] = Object.values(world.conversations)
      .filter(({ userId }) => userId === user.id)
      .sort((one, other) => (one.recentDate < other.recentDate ? 1 : -1))
    if (!chat) throw new Refusal(CODE.BAD_PARAMETER, 'This user has talked to nobody yet')
    const answers = catalogue.chatbots.chatbots.find(({ id }) => id === chat.chatbotId)?.answers ?? []
    // The messages run from the newest to the oldest, so the last one is where the talk began.
    // Each added line is a minute older than the one before, and goes to the end.
    const start = chat.messages.at(-1)?.createTime ?? currentTime()
    for (let index = 0; index < count; index++) {
      const isOwn = index % 2 === 0
      chat.messages.push({
        id: this.platform.createId(),
        conversationId: chat.id,
        role: isOwn ? 'user' : 'model',
        contentType: 'text',
        content: isOwn ? pickFrom(this.lines, this.random).content : pickFrom(answers, this.random),
        state: 'SUCCESS',
        readState: 1,
        createTime: start - (index + 1) * MINUTE_MS,
      })
    }
  }

  addCalls(count: number, user: User) {
    const { platform } = this
    const apps = this.app ? [this.app] : listPublicApps(platform)
    const calls = Array.from({ length: count }, (): ApiCallRow => {
      // About one call in twenty is refused and costs nothing. The others cost twice the app's
      // price, but at least 1: a price of 5 gives 10, a free app 1.
      const isRefused = this.random() < 0.05
      const { shortId, cost } = pickFrom(apps, this.random)
      return {
        id: platform.createId(),
        userId: user.id,
        keyId: '',
        traceId: '',
        requestDate: dateText(currentTime() - LONGEST_MS * this.random()),
        shortId,
        credit: isRefused ? 0 : Math.max(1, cost * 2),
        code: isRefused ? 20100 : 0,
      }
    })
    // The dates are drawn at random, so the calls have to be put in order, oldest first, before
    // they join the list.
    calls.sort((one, other) => (one.requestDate < other.requestDate ? -1 : 1))
    platform.world.apiCalls = [...calls, ...platform.world.apiCalls]
  }

  addResults(count: number, user: User) {
    if (!count) return
    const { platform } = this
    const sources = this.listPictures()
    this.spread(count, (createDate, index) => {
      const source = sources[index % sources.length]
      const image = this.copyImage(source, user, createDate)
      const { traceId, appId, appVersionId, param, creationInfo, sourceType } = image
      const of = stillOf(image)
      // The row looks like a task that has run its course. State 10 keeps `resumeTasks` from
      // playing it, and its job merely links to the still. Only the last and newest result is
      // unread, so a crowd raises the unread count by one.
      platform.world.tasks[traceId] = {
        id: platform.createId(),
        traceId,
        userId: user.id,
        type: image.cover ? 14 : 10,
        state: 10,
        isRead: index < count - 1,
        isHidden: false,
        appId,
        appVersionId,
        param,
        creationInfo,
        sourceType,
        seconds: 6,
        createDate,
        startDate: timeOf(createDate),
        cost: {},
        imageIds: [image.id],
        job: {
          prompt: '',
          result: { kind: 'link', to: of },
          folder: folderOf(image),
          event: 'generate_image',
        },
      }
    })
    announceUnread(platform, user)
  }

  /** Pictures of the named app, or all that the world opened with: copies of copies would all be drawn anew. */
  private listPictures(): Image[] {
    const posted = Object.values(this.platform.world.images).filter(({ traceId }) =>
      traceId.startsWith(OPENING_TRACE),
    )
    const { app } = this
    if (!app) return posted
    const own = posted.filter(({ appId }) => appId === app.id)
    // An app without opening pictures offers its samples instead. These fields fill in what a
    // sample lacks; where it has one of its own, that wins. The pictures serve as sources and are
    // not stored.
    const known = { shortId: '', userId: app.userId, traceId: '', createDate: app.createDate }
    return own.length ? own : app.samples.map(sample => createImage({ ...known, ...sample }))
  }

  /** What can be commented and liked: the named thing, what the named user published, or everything. */
  private listThings(): Thing[] {
    const { world } = this.platform
    const ofPost = ({ id, userId, publishDate }: PostRow): Thing => {
      return { objType: 5, objId: id, userId, date: publishDate, id }
    }
    const ofApp = ({ id, userId, publication }: PublishedApp): Thing => {
      return { objType: 11, objId: publication.id, userId, date: publication.publishDate, id }
    }
    // The narrowest wish wins: a named post goes before a named app, and that before the user.
    if (this.post) return [ofPost(this.post)]
    if (this.app) return [ofApp(this.app)]
    const all = [...Object.values(world.posts).map(ofPost), ...listPublicApps(this.platform).map(ofApp)]
    return this.user ? all.filter(({ userId }) => userId === this.user?.id) : all
  }

  private copyImage(source: Image, owner: User, createDate: DateText): Image {
    const { platform } = this
    const folder = folderOf(source)
    // The copy stays with the app and version of its source, so its files go into the same folder.
    // The trace id is new each time, as `addResults` files its task under it.
    const image = createImage({
      id: platform.createId(),
      shortId: platform.createShortId(),
      userId: owner.id,
      traceId: `crowd-${platform.createId()}`,
      appId: source.appId,
      appVersionId: source.appVersionId,
      ...this.copyFiles(source, folder, folder),
      param: source.param,
      creationInfo: source.creationInfo,
      themeColor: source.themeColor,
      createDate,
    })
    platform.world.images[image.id] = image
    return image
  }

  /** Gives the same scene once more, a little different. */
  private copyFiles({ image, cover }: { image: string; cover?: string }, from: Path, to: Path) {
    const { files } = this.platform
    // Picture and cover share one new name and keep their endings: "a.mp4" and "a.jpg" become
    // "b.mp4" and "b.jpg".
    const name = this.platform.createShortId()
    const copy = (file: string) => {
      const copied = `${name}${file.slice(file.lastIndexOf('.'))}`
      files.place(`${to}${copied}`, this.vary(`${from}${file}`))
      return copied
    }
    return { image: copy(image), ...(cover ? { cover: copy(cover) } : {}) }
  }

  private vary(path: Path): StoredContent {
    const content = this.platform.files.find(path)
    // Only drawn pictures can vary. Anything else, such as a clip, becomes a link to the file that
    // is there.
    if (content?.kind !== 'picture') return { kind: 'link', to: path }
    const { sketch } = content
    // The 1 keeps the copy from looking like its source: a seed of 10 becomes 11, 12, 13 or 14.
    const seed = sketch.seed + 1 + Math.floor(this.random() * VARIANTS)
    return { kind: 'picture', sketch: { ...sketch, seed } }
  }

  private pickCreator(exceptId: Id): User {
    // Draws again until it is somebody else, so there has to be a creator other than `exceptId`.
    const creator = pickFrom(this.creators, this.random)
    return creator.id === exceptId ? this.pickCreator(exceptId) : creator
  }

  /** Most things are liked by a few, some by many. */
  private pickTotal(usual: number): number {
    // The cube of an even chance is a quarter on average, and the 4 makes up for it: `usual` is
    // the mean. For 20, a chance of 0.5 gives 10, and the most is 80.
    return Math.round(usual * this.random() ** 3 * 4)
  }

  /** Oldest first, up to the present. */
  private spread(count: number, add: (date: DateText, index: number) => void) {
    // Rows lie seven minutes apart, closer if they would reach back beyond 60 days, which happens
    // above 12,342 rows. Three rows fall 14 minutes ago, 7 minutes ago and now.
    const step = Math.min(7 * MINUTE_MS, LONGEST_MS / Math.max(1, count))
    const end = currentTime()
    for (let index = 0; index < count; index++) add(dateText(end - (count - 1 - index) * step), index)
  }
}
