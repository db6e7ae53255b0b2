/*
 * Fills a new world from the catalogue in a single run, without waiting for anything. The Opening
 * writes straight into the world and remembers which app and post belong to which short id,
 * because the catalogue refers to things by short id while the world mostly uses long ones. Steps
 * therefore depend on earlier ones: people come before apps, apps before posts, and posts before
 * the likes, comments, messages and rewards that name them. Samples and post pictures share one
 * path: answers are filled into the app's form or workflow, a sketch is derived from them, and a
 * file is placed.
 */
import { getFilterLevel } from '#/domain/apps/remix/filterLevel'
import type { Id, Path } from '#/foundation/api/records/common'
import type { SizeId } from '#/foundation/api/records/forms'
import type { BillingInfo } from '#/foundation/api/records/plans'
import type { GenerateParams } from '#/foundation/api/records/runs'
import type { Catalogue, StoredApp, StoredPicture, StoredPost, StoredSample, StoredUser } from './Catalogue'
import { CANVAS_PICTURES, pictureName, writeCanvas } from './canvases/writeCanvas'
import { dayText, timeOf } from './clock'
import { createEmptyWorld } from './createEmptyWorld'
import { createImage } from './createImage'
import { createUser, NO_PLAN } from './createUser'
import { essenceOf } from './essentialsOf'
import { answerForm, answerGraph, readForm, readFormRun, SIZES } from './formAnswers'
import { seedOf } from './ids'
import { hashPassword, md5 } from './passwords'
import type { Sketch } from './pictures/Sketch'
import { paint, pickLook, placeFiles } from './placeFiles'
import type { App, Image, StoredContent, World } from './World'

/** No run has made the pictures that were there from the beginning. */
export const OPENING_TRACE = 'opening-'
/**
 * An account's published app gets this many run events ahead of its publishing event, so four
 * events in all.
 */
const RUNS_BEFORE_APP = 3

/** Fills an empty world with the written people, apps, posts and everything around them. */
export function openWorld(catalogue: Catalogue, openedAt: number): World {
  const world = createEmptyWorld(openedAt)
  new Opening(catalogue, world).run()
  return world
}

class Opening {
  /**
   * Filled by addApp as it goes, so during the apps step it knows only the apps up to the current
   * one.
   */
  private readonly appsByShortId = new Map<string, StoredApp>()
  /**
   * Filled by addPosts. Before that every lookup comes back undefined, and likes would be dropped
   * without an error.
   */
  private readonly postIds = new Map<string, Id>()
  /** The banners of Home are what the editors recommend. */
  private readonly picks: Set<string>

  constructor(
    private readonly catalogue: Catalogue,
    private readonly world: World,
  ) {
    const banners = catalogue.home.bannerLists.flatMap(({ apps }) => apps)
    // The banners name apps by short id, and a set does not mind an app that stands in several
    // lists.
    this.picks = new Set(banners.map(({ app }) => app))
  }

  /**
   * The order matters. addUser brings the avatars that findAvatar searches while samples are made,
   * addLikes changes users that must exist, and addRewards reads the posts.
   */
  run() {
    Object.assign(this.world.files, placeFiles(this.catalogue))
    const { creators, accounts } = this.catalogue.users
    for (const person of [...creators, ...accounts]) this.addUser(person)
    for (const app of this.catalogue.apps.apps) this.addApp(app)
    this.addEvents()
    this.addPosts()
    this.addLikes()
    this.addComments()
    this.addMessages()
    this.addRewards()
    this.addCanvases()
  }

  /**
   * A second content under the same path replaces the first without notice.
   */
  private place(path: Path, content: StoredContent) {
    this.world.files[path] = content
  }

  private addUser(person: StoredUser) {
    const { userId: id, email = '' } = person
    // Somebody with neither an email nor the tourist mark is a creator, and starts without
    // check-ins.
    const isCreator = !email && !person.tourist
    const image = `${id}.jpg`
    // The size stands before the spread, so a person's picture may bring its own.
    this.place(`assets/user/image/${image}`, paint({ size: '1', ...person.picture }))
    const follows = person.follows ?? []
    // The written total includes the follows listed here, so they are taken off: 12 in all with 3
    // listed leaves 9 others, never below 0. A written password passes through md5 and then
    // hashPassword, in that order. Without an invitation code, one is made from c and the last
    // four digits of the id.
    this.world.users[id] = createUser({
      id,
      name: person.userName,
      image,
      introduce: person.introduce,
      email,
      password: person.password ? hashPassword(md5(person.password)) : '',
      deviceId: person.deviceId ?? '',
      tourist: person.tourist ?? false,
      createDate: person.createDate,
      invitationCode: person.invitationCode ?? `c${id.slice(-4)}`,
      isPaidMember: person.paidVip ?? person.plan?.exist ?? false,
      follows,
      otherFollowers: person.followerTotal,
      otherFollowing: Math.max(0, (person.followingTotal ?? follows.length) - follows.length),
      credits: person.credits ?? { free: 10, paid: 0, one_time: 0 },
      plan: this.createPlan(person),
      trial: person.trial,
      checkIns: isCreator ? [] : this.findCheckIns(id),
      ...(person.whiteType ? { whiteType: person.whiteType } : {}),
    })
    for (const avatar of person.avatars ?? []) {
      // Copies the avatar before adding the owner, so the catalogue's own record stays as it was.
      this.world.avatars[avatar.id] = { ...avatar, userId: id }
      this.placeAvatar(avatar.id, avatar.originImage)
    }
  }

  private placeAvatar(id: Id, photo: string) {
    const to = `${this.catalogue.apps.paths.photos}${photo}`
    // A link to the photo, not a second picture: the avatar's cover follows whatever lies at the
    // photo's path.
    this.place(`assets/digital_avatar/origin/cover_image/${id}`, { kind: 'link', to })
  }

  private findCheckIns(userId: Id): string[] {
    const isCheckIn = (type: number) => type === 5
    const own = this.catalogue.rewards.records.filter(
      record => record.userId === userId && isCheckIn(record.type),
    )
    // The opening day itself is left out, so nobody starts with that day already checked in.
    const today = dayText(this.world.openedAt)
    // The first ten characters of a date are its day: '2031-05-06 15:08:09' gives '2031-05-06'.
    // This must match what dayText writes, or today would not be recognised.
    return own.map(record => record.createDate.slice(0, 10)).filter(day => day !== today)
  }

  private createPlan({ plan, userId }: StoredUser): BillingInfo {
    if (!plan) return NO_PLAN
    // A date that is not written becomes 0.
    const time = (date?: string) => (date ? timeOf(date) : 0)
    const { level, exist, hasSubscribed, billInterval, priceKey = '', lastPriceKey = '' } = plan
    const channel = 'google'
    const expired = { channel, billInterval: 'Wk' } as const
    // NO_PLAN supplies the fields the catalogue does not write, so it must come first. A plan that
    // no longer exists keeps its level, dates and price keys, but has no channel and no payment
    // id, and carries an expired subscription instead.
    return {
      ...NO_PLAN,
      level,
      exist,
      hasSubscribed,
      ...(billInterval ? { billInterval } : {}),
      startDate: time(plan.startDate),
      firstStartDate: time(plan.startDate),
      resetDate: time(plan.resetDate),
      endDate: time(plan.endDate),
      currentChannelPriceId: priceKey,
      lastChannelPriceId: lastPriceKey || priceKey,
      currentPaymentId: exist ? `opening-${userId}` : '',
      channel: exist ? channel : null,
      channelCode: exist ? '100000' : null,
      lastExpiredSubscription: exist ? null : expired,
    }
  }

  private addApp(stored: StoredApp) {
    // Registered before anything else, since findApp goes from the short id to the stored app and
    // then to the world.
    this.appsByShortId.set(stored.shortId, stored)
    const { id, versionId, shortId, samples, publishDate } = stored
    // A form written as text is taken over as it is, even when it is damaged; a test relies on
    // that. A list of items gets its answers filled in and is then turned into text.
    const form =
      typeof stored.form === 'string' ? stored.form : stored.form && JSON.stringify(preFill(stored.form))
    const node = stored.node && JSON.stringify(stored.node)
    // The source must stand earlier in the catalogue than its copy. Otherwise it is not in the
    // world yet and findApp throws.
    const source = stored.forkedFrom && this.findApp(stored.forkedFrom)
    // State 10 needs a publication id and no withdrawal. A withdrawn app gets state 0 but keeps
    // its publication with the totals. The tested content equals the form or workflow just
    // written, in line with needsTest being false.
    const app: App = {
      id,
      shortId,
      versionId,
      userId: stored.userId,
      name: stored.name,
      summary: stored.summary,
      description: stored.description,
      type: stored.type,
      formVersion: stored.formVersion,
      ...(form ? { form } : {}),
      ...(node ? { node } : {}),
      appCategory: stored.appCategory,
      cost: stored.cost,
      labels: stored.labels,
      state: stored.pubId && !stored.isWithdrawn ? 10 : 0,
      samples: [],
      ...(stored.userScene ? { userScene: stored.userScene } : {}),
      ...(stored.isTool ? { isTool: true } : {}),
      ...(stored.pinDate ? { pinDate: stored.pinDate } : {}),
      ...(stored.tags ? { tags: stored.tags } : {}),
      ...(source ? { forkedFrom: source.id, copiedEssence: essenceOf(source) } : {}),
      isForMembers: stored.vipTag ?? false,
      createDate: publishDate,
      updateDate: publishDate,
      testedContent: form ?? node ?? '',
      needsTest: false,
      ...(stored.pubId ? { publication: this.publish(stored, stored.pubId) } : {}),
    }
    this.world.apps[id] = app
    // Making a sample also places its files and may add an avatar to the world.
    app.samples = samples.map(sample => this.createSample(stored, sample))
  }

  private publish(stored: StoredApp, id: Id): App['publication'] {
    const { publishDate, useTotal, favoriteTotal, shareTotal } = stored
    // Forks are derived from favourites, one for every forty: 1000 favourites give 25 forks.
    return {
      id,
      publishDate,
      useTotal,
      favoriteTotal,
      shareTotal,
      forkTotal: Math.round(favoriteTotal / 40),
      visibility: stored.isPrivate ? 10 : 0,
      auditState: 10,
      isPicked: this.picks.has(stored.shortId),
    }
  }

  private findApp(shortId: string): App {
    // Two lookups, and a miss in either ends in the error below: a short id nobody wrote, or an
    // app that has not been added yet.
    const app = this.world.apps[this.appsByShortId.get(shortId)?.id ?? '']
    if (!app) throw new Error(`Nobody has written the app ${shortId}`)
    return app
  }

  /** Who has published an app here has run some before: the client counts both. */
  private addEvents() {
    const add = (app: App, action: string, properties: object) => {
      const { events } = this.world
      // The number in distinct_id is the length of the list before the push, so the first event is
      // opening-0 and no two events made here share an id.
      events.push({
        theme: 'behaviour',
        action,
        distinct_id: `${OPENING_TRACE}${events.length}`,
        time: timeOf(app.createDate),
        user_id: app.userId,
        properties: { ...properties },
      })
    }
    // Only accounts get these events. Apps by creators are passed over below.
    const accounts = new Set(this.catalogue.users.accounts.map(({ userId }) => userId))
    const own = Object.values(this.world.apps).filter(({ userId, publication }) => {
      return publication && accounts.has(userId)
    })
    for (const app of own) {
      // All events of an app carry the same time, its creation date, so only their order in the
      // list puts the runs before the publishing.
      for (let run = 0; run < RUNS_BEFORE_APP; run++) add(app, 'generate_success', {})
      add(app, 'app_publish_success', { filter_level: getFilterLevel(readForm(app.form)) })
    }
  }

  private createSample(app: StoredApp, sample: StoredSample): App['samples'][number] {
    const { id, image, cover, size, themeColor, prompt, seed, style } = sample
    const { width, height } = SIZES[size]
    // The same param is stored with the sample and used to draw its picture, so the two agree.
    const param = this.fillIn(app, sample.with, size)
    this.placeResult(app, {
      image,
      cover,
      seed,
      size,
      style,
      ...this.readWishes(app, param, sample.with, prompt),
    })
    return {
      id,
      appId: app.id,
      appVersionId: app.versionId,
      image,
      ...(cover ? { cover } : {}),
      creationInfo: `size:${width}*${height}`,
      param: JSON.stringify(param),
      themeColor,
    }
  }

  /** Samples and posts are made as a run is: from the same answers on the same road. */
  private readWishes(
    app: StoredApp,
    param: object,
    answers: string[],
    prompt: string,
  ): Pick<Sketch, 'prompt' | 'inputs' | 'swaps' | 'writing'> {
    const items = typeof app.form === 'string' ? readForm(app.form) : (app.form ?? [])
    // Without form items, as in a workflow, the given prompt stands and the pictures are looked
    // for among the answers.
    if (!items.length) return { prompt, inputs: this.findInputs(answers) }
    const wishes = readFormRun(app.id, items, param as GenerateParams)
    const { inputs, swaps, writing } = wishes
    // A form that yields neither inputs nor writing adds nothing to see, so the given prompt is
    // kept instead of the one read from the form.
    return inputs.length || writing ? { prompt: wishes.prompt, inputs, swaps, writing } : { prompt }
  }

  private findInputs(answers: string[]): Path[] {
    const { photos, clips, paths } = this.catalogue.apps
    return answers.flatMap(answer => {
      // Answers can be free text. hasOwn keeps a word like 'constructor' from matching something
      // every object inherits.
      if (Object.hasOwn(photos, answer)) return [`${paths.photos}${answer}`]
      // A clip is represented by its still: boat.mp4 leads to boat.jpg in the clips folder, which
      // placeFiles has put there. Any other text gives no input.
      return Object.hasOwn(clips, answer) ? [`${paths.clips}${answer.replace('.mp4', '.jpg')}`] : []
    })
  }

  private placeResult(
    app: StoredApp,
    result: Omit<Sketch, 'width' | 'height'> & { image: string; cover?: string; size: SizeId; style: Id },
  ) {
    const { image, cover, size, style: styleId, ...scene } = result
    const folder = `assets/images/app_${app.id}/${app.versionId}/`
    // A cover marks the result as a film. Film and still share seed and photo so that they match,
    // and of several inputs only the first is used.
    if (cover) {
      const [photo] = scene.inputs ?? []
      const film = { seed: scene.seed, ...(photo ? { photo } : {}) }
      this.place(`${folder}${image}`, { kind: 'clip', ...film })
      this.place(`${folder}${cover}`, { kind: 'clipCover', ...film })
      return
    }
    const style = this.catalogue.styles.styles.find(({ id }) => id === styleId)
    // A style that is not in the catalogue adds no look. The size id was taken out above, and only
    // its width and height go into the sketch.
    const sketch = { ...scene, ...SIZES[size], ...(style ? pickLook(style) : {}) }
    this.place(`${folder}${image}`, { kind: 'picture', sketch })
  }

  private fillIn(app: StoredApp, answers: string[], sizeId: SizeId) {
    const { photos, paths } = this.catalogue.apps
    // Whatever is not a photo is looked for in the clips folder. For a photo the cover is the
    // photo itself, as there is no .mp4 to replace. Asking for a photo also finds or creates an
    // avatar, which changes the world.
    const findFile = (name: string) => {
      const isPhoto = Object.hasOwn(photos, name)
      const folder = isPhoto ? paths.photos : paths.clips
      const cover = { name: name.replace('.mp4', '.jpg'), folder }
      return { name, folder, cover, avatarId: isPhoto ? this.findAvatar(app.userId, name) : '' }
    }
    const names = { appId: app.id, versionId: app.versionId }
    // A workflow ends here: its answers go into the graph, and no style or size is added beside
    // it.
    if (app.node) return { ...names, nodeParam: answerGraph(app.node, answers, findFile) }
    const items = typeof app.form === 'string' ? readForm(app.form) : (app.form ?? [])
    const style = items.find(item => item.type === 'style')
    // The selected style wins, else the first one offered. The type is checked again because find
    // does not narrow the union.
    const styleId = style?.type === 'style' ? { styleId: style.selectId || style.ids[0] } : {}
    // Style and size stand last, so they win over fields of the same name from answerForm.
    return { ...names, ...answerForm(items, answers, findFile), ...styleId, size: { sizeId } }
  }

  /** Samples were made with the avatar of somebody who owns one with this photo, else with the creator's own. */
  private findAvatar(creatorId: Id, photo: string): Id {
    // The first avatar with this photo is taken, whoever owns it.
    const existing = Object.values(this.world.avatars).find(avatar => avatar.originImage === photo)
    if (existing) return existing.id
    // The id depends on the photo's name alone, so it is the same at each opening. A seed of
    // 4000012345 leaves 12345 and gives 9612345; the remainder is not padded.
    const id = `96${seedOf(photo) % 1e6}`
    // Once stored, the avatar is found by the search above, so the next sample with this photo
    // reuses it.
    this.world.avatars[id] = { id, originImage: photo, state: 1, taskId: '', userId: creatorId }
    this.placeAvatar(id, photo)
    return id
  }

  private addPosts() {
    for (const post of this.catalogue.posts.posts) {
      const app = this.appsByShortId.get(post.app)
      // A post cannot be drawn without its app, so a wrong short id stops the opening.
      if (!app) throw new Error(`Post ${post.shortId} names an unknown app`)
      this.postIds.set(post.shortId, post.id)
      const images = [post, ...(post.second ? [post.second] : [])].map((picture, index) => {
        // The picture's id is the post's with another beginning: 1860000000000000042 gives 187…
        // for the first picture and 188… for the second. Post ids must begin with 186, or both
        // pictures would keep the post's id.
        return this.createPostImage(app, post, picture, post.id.replace(/^186/, String(187 + index)))
      })
      for (const image of images) this.world.images[image.id] = image
      // The order of imageIds counts: addRewards takes the first as the post's picture. Shares are
      // a sixth of the likes, so 90 likes give 15.
      this.world.posts[post.id] = {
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

  private createPostImage(app: StoredApp, post: StoredPost, made: StoredPicture, id: Id): Image {
    const { picture, with: answers, seed } = made
    // The app's first sample decides size, style, colour and whether the result is a film. An app
    // that a post names therefore needs at least one sample.
    const model = app.samples[0]
    const size = made.size ?? model.size
    const isVideo = Boolean(model.cover)
    const file = isVideo ? `${picture}.mp4` : `${picture}.jpg`
    const cover = isVideo ? `${picture}.jpg` : undefined
    const param = this.fillIn(app, answers, size)
    // Unlike a sample, a post has no written prompt, so describe puts one together from the app
    // and the answers.
    const wishes = this.readWishes(app, param, answers, this.describe(app, answers))
    this.placeResult(app, { image: file, cover, seed, size, style: model.style, ...wishes })
    const { width, height } = SIZES[size]
    // The picture gets half the likes of its post, 45 of 90, and the full count of uses.
    return createImage({
      id,
      shortId: picture,
      userId: post.userId,
      traceId: `${OPENING_TRACE}${picture}`,
      appId: app.id,
      appVersionId: app.versionId,
      image: file,
      ...(cover ? { cover } : {}),
      title: this.nameResult(app, answers),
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
  private nameResult(app: StoredApp, answers: string[]): string {
    const { photos, clips } = this.catalogue.apps
    const given = (answer: string) => photos[answer] ?? clips[answer]
    const [first = ''] = answers
    // The first answer that is neither photo nor clip wins, wherever it stands: boat.jpg and 'a
    // red boat' in the app Harbour give 'A red boat · Harbour'. With files only, the prompt of the
    // first one serves.
    const words = answers.find(answer => !given(answer)) ?? given(first)?.prompt ?? first
    return `${words.charAt(0).toUpperCase()}${words.slice(1)} · ${app.name}`
  }

  /** The app's prompt with the answers in it; pictures add what they show. */
  private describe(app: StoredApp, answers: string[]): string {
    const { photos, clips } = this.catalogue.apps
    const words = answers.map(answer => photos[answer]?.prompt ?? clips[answer]?.prompt ?? answer)
    const texts = answers.filter(answer => !photos[answer] && !clips[answer])
    // This must come before the form is gone through, because texts is used up there. Words
    // already taken out would then pass for something a photo shows.
    const shown = words.filter(word => !texts.includes(word))
    // What a workflow paints last is what one sees.
    const painted = readForm(app.node?.vertexes.findLast(({ form }) => form)?.form)
    // A form kept as text has no items here, so its answers are simply added at the end.
    const items = typeof app.form === 'string' ? [] : (app.form ?? painted)
    const prompts = items.flatMap(item => {
      if (item.type === 'description') {
        // An open description without inputs is itself the question and takes the next text. When
        // none is left, splice gives an empty list and nothing is added.
        if (!item.inputs.length && !item.isLock) return texts.splice(0, 1)
        // Each input takes the next text in order, or its written value once they run out: 'a ${1}
        // on a ${2}' with the single text 'boat' and the value 'lake' for the second becomes 'a
        // boat on a lake'.
        return [
          item.inputs.reduce(
            (text, { id, value }) => text.replace(`\${${id}}`, texts.shift() ?? value),
            item.text,
          ),
        ]
      }
      return item.type === 'videoGen' ? [item.prompt] : []
    })
    // Texts that no item has taken are still named, at the end.
    return [...shown, ...prompts, ...texts].join('; ')
  }

  private addLikes() {
    const { creators, accounts } = this.catalogue.users
    for (const { userId, likes } of [...creators, ...accounts]) {
      if (!likes) continue
      const own = this.world.users[userId].likes
      // An unknown app throws here, while an unknown post in the next line is left out without a
      // word.
      own.apps = likes.apps.map(shortId => this.findApp(shortId).id)
      own.posts = likes.posts.flatMap(shortId => this.postIds.get(shortId) ?? [])
    }
  }

  private addComments() {
    const add = (
      objType: 5 | 11,
      objId: Id,
      comments: Catalogue['comments']['posts'][string],
      rootId?: Id,
    ) => {
      for (const { subComments = [], languageType = 'en_US', ...comment } of comments) {
        // An answer points with both fields at the comment directly above it; a comment at the top
        // has neither.
        const answered = rootId ? { rootId, answersId: rootId } : {}
        this.world.comments[comment.id] = { ...comment, objType, objId, languageType, ...answered }
        // The answers belong to the same post or app, and this comment's id is passed on as theirs
        // to answer.
        add(objType, objId, subComments, comment.id)
      }
    }
    for (const [shortId, comments] of Object.entries(this.catalogue.comments.posts)) {
      add(5, this.postIds.get(shortId) ?? '', comments)
    }
    for (const [shortId, comments] of Object.entries(this.catalogue.comments.apps)) {
      // Comments on an app hang on its publication id, not on the app's own id.
      add(11, this.appsByShortId.get(shortId)?.pubId ?? '', comments)
    }
  }

  private addMessages() {
    this.world.messages = this.catalogue.messages.messages.map(message => {
      const { id, to, from, type, resType, createDate, readState, gone } = message
      const postId = message.post && this.postIds.get(message.post)
      const appId = message.app && this.appsByShortId.get(message.app)?.id
      const commentId = message.comment ?? message.liked
      // The type of resource picks which id the message leads to: app, recipient, post or comment.
      // Another type, or a name that was not found, gives an empty text.
      const resId = { 10: appId, 20: to, 30: postId, 40: commentId }[resType] ?? ''
      const things = { postId, appId, commentId, answersId: message.answers, gone }
      // Fields without a value are dropped, so a message has only the references that apply to it.
      const known = Object.entries(things).filter(([, value]) => value)
      return {
        id,
        to,
        from,
        type,
        resType,
        resId,
        isRead: readState === 1,
        createDate,
        ...Object.fromEntries(known),
      }
    })
  }

  private addCanvases() {
    for (const canvas of this.catalogue.canvases.templates) {
      const { id, name, size, labels, elements } = canvas
      // An element without a height is square: a width of 300 gives 300 by 300.
      elements.forEach(({ picture, width, height = width }, index) => {
        // Elements without a picture are skipped but still counted, so the index in a file name
        // remains the element's place in the canvas.
        if (!picture) return
        const { seed, prompt } = picture
        const style = this.catalogue.styles.styles.find(other => other.id === picture.style)
        const sketch = { seed, prompt, width, height, ...(style ? pickLook(style) : {}) }
        this.place(`${CANVAS_PICTURES}${pictureName(canvas, index)}`, { kind: 'picture', sketch })
      })
      const cover = `${id}.jpg`
      // The cover is no sketch of its own: it names the canvas by id, which is stored under the
      // same id below.
      this.place(`assets/canvas/cover_image/${cover}`, { kind: 'canvas', id })
      const content = writeCanvas(canvas)
      this.world.canvases[id] = { id, userId: '', name, size, labels, content, cover }
    }
  }

  private addRewards() {
    // A reward names a picture by the post's short id and receives that post's first image.
    const pictures = new Map(Object.values(this.world.posts).map(post => [post.shortId, post.imageIds[0]]))
    // Short ids become long ones, and the other fields stay. Only a reward that expires after the
    // opening has something left: 10 points that end tomorrow start with 10 left, while those that
    // ended yesterday get no such field. Without an expiry date the creation date is compared.
    this.world.rewards = this.catalogue.rewards.records.map(({ app, picture, user, ...record }) => ({
      ...record,
      ...(app ? { appId: this.appsByShortId.get(app)?.id } : {}),
      ...(picture ? { imageId: pictures.get(picture) } : {}),
      ...(user ? { invitedId: user } : {}),
      ...(timeOf(record.expireDate ?? record.createDate) > this.world.openedAt ? { left: record.value } : {}),
    }))
  }
}

/** Every app opens with sensible answers, so that one press is enough. */
function preFill(items: Exclude<StoredApp['form'], string | undefined>) {
  return items.map(item => {
    if (item.type !== 'description' && item.type !== 'videoGen') return item
    // Items and inputs are copied, so the catalogue keeps its unfilled form. Empty text counts as
    // missing: an input with no user value and no value, described as 'a red boat', opens with 'a
    // red boat'.
    return {
      ...item,
      inputs: item.inputs?.map(input => ({
        ...input,
        userValue: input.userValue || input.value || input.description,
      })),
    }
  })
}
