/*
 * Decides who may see an app and turns stored apps into the records that clients read. Handlers
 * find an app through `findPublished` or `findOwnApp`, which throw a `Refusal` where it can't be
 * had, and pass it to one of the show functions. `showApplication` is the common core:
 * publications, profile rows and the owner's detail all spread or embed its result. Nothing here
 * changes the world; the viewer, who may be signed out, only affects access and the personal
 * fields.
 */
import type {
  Application,
  ApplicationDetail,
  OwnApp,
  PubInfo,
  Publication,
} from '#/foundation/api/records/apps'
import { canTranslate } from '../content/phrases'
import type { App, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { readForm } from '../runs/formAnswers'
import type { Call } from '../serving/Call'
import { CODE, Refusal } from '../serving/codes'
import { withLocalName } from '../users/localName'
import { listFormItems, showNamedRecords } from './showForm'
import { showAuthor, showBrief } from './showUser'

/**
 * Lets code read `publication` without a check. The type says nothing of the state, which
 * `isPublished` tests as well.
 */
export type PublishedApp = App & { publication: NonNullable<App['publication']> }

/**
 * Takes undefined, so the result of a lookup can be passed straight in. An app in state 0 fails
 * even though it still has its publication.
 */
export function isPublished(app: App | undefined): app is PublishedApp {
  return app?.publication !== undefined && app.state !== 0
}

/** Private and withdrawn apps show to their owner only. */
export function mayRead(app: PublishedApp, viewer: User | undefined): boolean {
  // For others both must hold: state 10 and visibility 0.
  return app.userId === viewer?.id || (app.state === 10 && app.publication.visibility === 0)
}

/** What others shall not learn of, not even from its pictures. */
export function isSecret({ userId, publication }: App, viewer: User | undefined): boolean {
  // Unlike `mayRead` this takes apps that were never published: their visibility is undefined,
  // which is not 0, so they are secret to all but their owner. The state plays no part.
  return userId !== viewer?.id && publication?.visibility !== 0
}

/**
 * Asks on behalf of nobody, so the list is the same for everyone and an owner's private apps are
 * not in it. Tools and the apps of frozen users are left out too.
 */
export function listPublicApps({ world }: Platform): PublishedApp[] {
  return Object.values(world.apps).filter(
    (app): app is PublishedApp =>
      isPublished(app) && !app.isTool && mayRead(app, undefined) && !world.users[app.userId]?.isFrozen,
  )
}

/** Some apps are damaged on purpose, or newer than the client. */
export function canBeOpened({ form, formVersion, samples }: App): boolean {
  // A missing form passes, but one that is there must yield at least one item.
  return samples.length > 0 && formVersion <= 2 && (form === undefined || readForm(form).length > 0)
}

/** Finds an app by its own id, its short id or the id of its publication. */
export function findApp({ world }: Platform, id: string): App | undefined {
  // The app's own id wins and spares the search. `hasOwn` keeps an id such as "constructor" from
  // finding what objects inherit.
  if (Object.hasOwn(world.apps, id)) return world.apps[id]
  return Object.values(world.apps).find(app => app.shortId === id || app.publication?.id === id)
}

/**
 * Missing, withdrawn and private apps get the same refusal, so a stranger can't tell from it that
 * a private app exists.
 */
export function findPublished(platform: Platform, id: string, viewer: User | undefined): PublishedApp {
  const app = findApp(platform, id)
  if (!isPublished(app) || !mayRead(app, viewer)) {
    throw new Refusal(CODE.APP_DELETED, 'This app is not available any more')
  }
  return app
}

/**
 * Finds drafts as well, since it does not ask for a publication. Here a missing app and somebody
 * else's have different codes.
 */
export function findOwnApp(platform: Platform, id: string, user: User): App {
  const app = findApp(platform, id)
  if (!app) throw new Refusal(CODE.APP_DELETED, 'This app is gone')
  if (app.userId !== user.id) throw new Refusal(CODE.NOT_YOURS, 'This app belongs to somebody else')
  return app
}

export function showApplication(platform: Platform, app: App, viewer: User | undefined): Application {
  // The defaults cover a catalogue without these kinds of labels.
  const { app: kinds = [], template: templateKinds = [] } = platform.catalogue.labels.labels
  // The first sample stands for the app and gives its cover; the others become `relatedImages`.
  // Without samples, `sampleImage` and `coverImage` are absent.
  const [sample] = app.samples
  const folder = `assets/images/app_${app.id}/`
  const avatar = app.digitalAvatarId ? platform.world.avatars[app.digitalAvatarId] : undefined
  return {
    id: app.id,
    shortId: app.shortId,
    versionId: app.versionId,
    name: app.name,
    type: app.type,
    formVersion: app.formVersion as 1 | 2,
    ...(app.form === undefined ? {} : { form: app.form }),
    ...(app.node === undefined ? {} : { node: app.node }),
    appCategory: app.appCategory,
    cost: app.cost,
    apiCost: app.cost * 2,
    state: app.state,
    creationInfo: sample?.creationInfo ?? 'size:1024*1024',
    ...(sample ? { sampleImage: sample, coverImage: showCover(folder, sample) } : {}),
    styleArr: showNamedRecords(platform, app).styleArr,
    ...(avatar ? { digitalAvatar: avatar } : {}),
    // Cards of templates look at the first, and know its English name.
    labels: [...templateKinds, ...kinds.map(withLocalName)].filter(({ id }) => app.labels.includes(id)),
    ...(app.userScene ? { userScene: app.userScene } : {}),
    pubInfo: showPubInfo(app, viewer),
  }
}

/**
 * The folder is that of the version which made the sample, not the app's current one: after an
 * edit the two can differ, and the picture stays where it was.
 */
function showCover(folder: string, sample: App['samples'][number]) {
  const path = (name: string) => `${folder}${sample.appVersionId}/${name}`
  return { image: path(sample.image), ...(sample.cover ? { cover: path(sample.cover) } : {}) }
}

/**
 * Null for an app without a publication. `auditState` is derived from `isPicked` here, whereas
 * `showPublication` passes on the stored one, so the two can differ within one answer.
 */
function showPubInfo(app: App, viewer: User | undefined): PubInfo | null {
  if (!app.publication) return null
  const { isPicked, favoriteTotal, publishDate } = app.publication
  return {
    auditState: isPicked ? 10 : 0,
    favoriteTotal,
    publishDate,
    relatedImages: app.samples.slice(1),
    isFavored: viewer?.likes.apps.includes(app.id) ?? false,
    generateTotal: viewer?.runs[app.id] ?? 0,
    downloadTotal: viewer?.downloads[app.id] ?? 0,
    ...(app.userScene ? { userScene: app.userScene } : {}),
    ...(app.labels[0] ? { appTypeId: app.labels[0] } : {}),
  }
}

/**
 * `objId` is the id of what was commented on: for an app that is its publication's id, not its
 * own. Each call goes through all comments.
 */
export function countComments({ world }: Platform, objId: string): number {
  return Object.values(world.comments).filter(comment => comment.objId === objId).length
}

export function showPublication(
  platform: Platform,
  app: PublishedApp,
  viewer: User | undefined,
): Publication {
  const { world } = platform
  const { publication, samples } = app
  // Undefined as well when the original is no longer there; `forkFrom` is then left out.
  const source = app.forkedFrom ? world.apps[app.forkedFrom] : undefined
  // Without samples this path holds the word "undefined", so use it only behind a check of
  // `samples[0]`, as below.
  const folder = `assets/images/app_${app.id}/${samples[0]?.appVersionId}/`
  return {
    id: publication.id,
    name: app.name,
    resource: showApplication(platform, app, viewer),
    relatedImages: samples.slice(1),
    user: showBrief(world.users[app.userId]),
    publishDate: publication.publishDate,
    isFavored: viewer?.likes.apps.includes(app.id) ?? false,
    favoriteTotal: publication.favoriteTotal,
    shareTotal: publication.shareTotal,
    forkTotal: publication.forkTotal,
    useTotal: publication.useTotal,
    generateTotal: viewer?.runs[app.id] ?? 0,
    downloadTotal: viewer?.downloads[app.id] ?? 0,
    ...(app.userScene ? { userScene: app.userScene } : {}),
    ...(app.isForMembers ? { vipTag: 1 as const } : {}),
    visibility: publication.visibility,
    auditState: publication.auditState,
    existsFeedback: viewer ? (world.feedbackApps[viewer.id]?.includes(app.id) ?? false) : false,
    ...(samples[0] ? { vavuzeCoverImage: `${folder}${samples[0].image}` } : {}),
    ...(samples[0]?.cover ? { vavuzeDefaultCoverImage: `${folder}${samples[0].cover}` } : {}),
    ...(source ? { forkFrom: { id: source.id, shortId: source.shortId, name: source.name } } : {}),
    seo: {
      title: app.name,
      description: app.description,
      appendTitle: app.summary,
      coverImgTitle: app.name,
      ...describeForVisitors(app),
      mergeImages: [],
    },
  }
}

/** A publication with the fields that come only when they are asked for. */
export function showAskedPublication(
  platform: Platform,
  app: PublishedApp,
  call: Call<User | undefined>,
): Publication {
  // The order matters: the fuller `user` has to come after the spread to replace the brief one.
  // Comments are counted only on request, as that takes a pass over all of them.
  return {
    ...showPublication(platform, app, call.user),
    ...(call.flag('showFollow') ? { user: showAuthor(platform.world.users[app.userId], call.user) } : {}),
    ...(call.flag('showCommentTotalNum')
      ? { commentTotalNum: countComments(platform, app.publication.id) }
      : {}),
    ...(call.flag('needBigDataTag') ? { bigDataTags: app.tags ?? [] } : {}),
  }
}

/** A row of a profile or of the drafts. */
export function showOwnApp(platform: Platform, app: App, viewer: User | undefined): OwnApp {
  // Drafts have no publication, so they come without `pubId` and with 0 uses.
  return {
    ...showApplication(platform, app, viewer),
    ...(app.publication ? { pubId: app.publication.id } : {}),
    useTotal: app.publication?.useTotal ?? 0,
    updateDate: app.updateDate,
    isPin: app.pinDate !== undefined,
    vipState: app.isForMembers ? 10 : 0,
    user: showBrief(platform.world.users[app.userId]),
  }
}

/** An app as its owner edits it. */
export function showDetail(platform: Platform, app: App): ApplicationDetail {
  // The viewer below is the app's owner, whoever asks, so the personal figures are the owner's.
  // Callers have to check ownership first, as `findOwnApp` does.
  const items = listFormItems(app)
  return {
    ...showApplication(platform, app, platform.world.users[app.userId]),
    ...showNamedRecords(platform, app),
    ...(app.forkedFrom ? { forkFromId: app.forkedFrom } : {}),
    passTest: app.needsTest,
    revision: app.revision ?? '',
    couldTranslate: {
      description: canTranslate(items, 'description'),
      videoGen: canTranslate(items, 'videoGen'),
    },
  }
}

/** What strangers read below an app's form. A real platform has it written for each app. */
function describeForVisitors({ name, summary, cost, appCategory }: PublishedApp) {
  // The summary becomes a heading without its last "." or "!": "Makes you a pirate." turns into
  // "Makes you a pirate". An empty summary adds no entry.
  const kind = appCategory === '0' ? 'picture' : 'video'
  return {
    keyFeatures: {
      ...(summary && {
        [summary.replace(/[.!]$/, '')]: `That is all ${name} does, and it does it in one go.`,
      }),
      'It starts with you': `Your own photo or a few words are enough for a ${kind} that nobody else has.`,
      'Yours to keep': `Save each ${kind}, share it with friends, or show it to everybody.`,
    },
    faqs: {
      [`What does ${name} cost?`]: `Each ${kind} takes ${cost} of your credits. Some are free every day.`,
      'How long does it take?': 'Seconds, most of the time. You can look around meanwhile.',
      'What happens to my photo?': 'It is used for your result only, and you can delete it at any time.',
    },
  }
}
