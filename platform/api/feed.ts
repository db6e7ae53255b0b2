/*
 * Decides which published apps a visitor sees, and in which order, on the home page, in feeds,
 * searches, collections, banners, scenes and rankings. Most routes take the same path: they get
 * apps from listPublicApps, or from curated shortIds through pick, then filter, sort and page
 * them, and turn them into publications at the end, as seen by the caller. The catalogue holds the
 * curated lists, while the apps with their totals come from the platform. Nothing is stored here;
 * each request works everything out anew.
 */
import type { AppCollection, Banner, Publication, VavuzeBlock } from '#/foundation/api/records/apps'
import { newestFirst } from '../content/newestFirst'
import type { StoredCollection } from '../keeping/Catalogue'
import type { PostRow, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { readForm } from '../runs/formAnswers'
import { describeApp } from '../search/describe'
import { findMatches } from '../search/findMatches'
import type { Api } from '../serving/Api'
import type { Call } from '../serving/Call'
import { CODE, Refusal } from '../serving/codes'
import {
  countComments,
  isPublished,
  listPublicApps,
  mayRead,
  type PublishedApp,
  showAskedPublication,
  showPublication,
} from '../show/showApp'
import { localName, withLocalName } from '../users/localName'
import { shuffle } from '../util/shuffle'

type Caller = User | undefined
/**
 * A measure of an app for ranking; the higher number goes first.
 */
type Place = (app: PublishedApp) => number

/**
 * The type in a request chooses the key under which the catalogue keeps that kind of labels.
 */
const LABEL_KINDS = { 1: 'style', 2: 'app', 3: 'image', 4: 'post', 5: 'faceSwap' } as const
/**
 * Asked for with labelRelationType, which wins over type when it names one of these.
 */
const RELATED_LABEL_KINDS = {
  6: 'sound',
  7: 'action',
  10: 'emoji',
  11: 'background',
  12: 'idPhoto',
  31: 'dressUp',
} as const
const TEMPLATE_SCENE = 30
const CONTEST_SCENE = 40
/**
 * Values of dateRangeType and the days they stand for; any other value means DAYS_OF_ALL.
 */
const RANGE_DAYS: Record<string, number> = { 10: 1, 20: 7 }
const DAYS_OF_ALL = 365

/** What people find: the home page, feeds, collections, search and rankings. */
export function answerFeed({ open, get }: Api, platform: Platform) {
  const { world, catalogue } = platform
  const { home, labels } = catalogue
  // Takes the viewer first, so that the result can be handed to map.
  const show = (viewer: Caller) => (app: PublishedApp) => showPublication(platform, app, viewer)
  // Turns curated shortIds into apps in the order given. Ids without a public app vanish silently,
  // so a list can come out shorter than it was written, and callers count the result instead of
  // the ids.
  const pick = (shortIds: string[]) => {
    const apps = new Map(listPublicApps(platform).map(app => [app.shortId, app]))
    return shortIds.flatMap(shortId => apps.get(shortId) ?? [])
  }

  open.get('/api/resources/v2/vavuze', ({ user }) => {
    // The first screen shows covers. An app's page begins with a second sample and loads the others.
    const showBriefly = (app: PublishedApp): Publication => {
      // Works on a copy with the first two samples; the stored app keeps all of them.
      return showPublication(platform, { ...app, samples: app.samples.slice(0, 2) }, user)
    }
    const topicLists: VavuzeBlock[] = home.topicLists.map(({ apps, ...row }) => {
      return { ...withLocalName(row), pubRespList: pick(apps).map(showBriefly) }
    })
    const bannerLists: VavuzeBlock[] = home.bannerLists.map(({ apps, ...row }) => {
      const withPicture = (publication: Publication) => {
        // Banners have pictures of their own, one for each pair of list and app, which take the
        // place of both covers.
        const image = `assets/world/banners/${row.id}-${publication.resource.shortId}.jpg`
        return { ...publication, vavuzeCoverImage: image, vavuzeDefaultCoverImage: image }
      }
      const banners = pick(apps.map(({ app }) => app)).map(showBriefly)
      return { ...row, pubRespList: banners.map(withPicture) }
    })
    return { topicLists, bannerLists }
  })

  open.get('/api/community/v1/publications/applications', call => {
    return call.page(selectApps(call), app => showAskedPublication(platform, app, call), { size: 15 })
  })
  // Cards do without the forms, which are most of what an app weighs.
  open.get('/api/community/v1/publications/applications/simple', call => {
    const showSimply = (app: PublishedApp) => {
      // Takes the resource out to blank its form and node; undefined fields disappear when the
      // answer becomes JSON.
      const { resource, ...publication } = showAskedPublication(platform, app, call)
      return { ...publication, resource: { ...resource, form: undefined, node: undefined } }
    }
    return call.page(selectApps(call), showSimply, { size: 15 })
  })

  // Narrows the public apps by all the given filters at once, then answers in one of four ways:
  // the neighbours of a target app, the curated list, the rest after the curated list, or
  // everything sorted. The order of the returns decides which wins when a request fits several.
  function selectApps(call: Call<Caller>): PublishedApp[] {
    const labelId = call.text('labelId')
    const keyword = call.text('keyword')
    const topicId = call.text('topicId')
    const styleId = call.text('styleTypeId')
    const typeId = call.text('appTypeId')
    const topicApps = labels.topics.find(({ id }) => id === topicId)?.apps ?? []
    // Undefined means that no keyword was given, while an empty set means that nothing matched.
    // Just membership counts here: the order comes from sortType.
    const found = keyword
      ? new Set(findMatches(keyword, listPublicApps(platform), describeApp(platform)).map(({ item }) => item))
      : undefined
    // Hidden apps stay away from feeds but can still be found by a keyword or in a topic.
    const hidden = keyword || topicId ? [] : (call.user?.hiddenApps ?? [])
    // An empty filter lets every app through. The style is searched in the text of the form or
    // node with its quotes, so style 12 isn't found inside "123".
    const apps = listPublicApps(platform).filter(
      app =>
        !hidden.includes(app.id) &&
        (!labelId || app.labels.includes(labelId)) &&
        (!typeId || app.labels.includes(typeId)) &&
        (!topicId || topicApps.includes(app.shortId)) &&
        (!styleId || (app.form ?? app.node ?? '').includes(`"${styleId}"`)) &&
        (!found || found.has(app)),
    )
    const target = call.text('targetAppIdForSlideFilterList')
    if (target) return listAround(apps, target)
    const sortType = call.text('sortType')
    const chosen = pick(labels.selected)
    // Without a label this is the curated list in its own order, less what the filters removed.
    // Apps are compared as objects here, so listPublicApps has to hand out the same objects each
    // time.
    const curated = labelId ? apps : chosen.filter(app => apps.includes(app))
    // Others take the places of hidden ones: a page that isn't full would end the feed.
    const free = labelId ? 0 : chosen.filter(({ id }) => hidden.includes(id)).length
    // Pushing is harmless to apps: free is above 0 just without a label, when curated is a new
    // array. With ten chosen apps of which two are hidden, the two apps with the most favourites
    // that aren't there yet fill the list up to ten again.
    if (free > 0)
      curated.push(
        ...sortApps(apps, '101')
          .filter(app => !curated.includes(app))
          .slice(0, free),
      )
    // Returns before any sorting, because the curated order is meant to be seen.
    if (call.flag('selected') || sortType === '11') return curated
    // Needs the literal text false: a request that leaves selected out gets the curated apps
    // within the sorted list.
    const rest = call.text('selected') === 'false' && sortType === '101' && !keyword && !topicId
    // The popular feed goes on where the curated one ended: nothing is shown twice.
    return sortApps(rest ? apps.filter(app => !curated.includes(app)) : apps, sortType)
  }

  /** Apps to swipe to from one app: its relatives first. */
  function listAround(apps: PublishedApp[], targetId: string): PublishedApp[] {
    // The target needn't be public, or even exist. If it is unknown, no app shares a label with it
    // and the number of runs alone decides.
    const target = world.apps[targetId]
    const kinship: Place = app => app.labels.filter(label => target?.labels.includes(label)).length
    const others = apps.filter(({ id }) => id !== targetId)
    // Shared labels come first and runs break ties: an app with two common labels and 10 runs
    // precedes one with a single label and 900. Sorting in place is fine, as the filter made a new
    // array.
    return others.sort((a, b) => kinship(b) - kinship(a) || b.publication.useTotal - a.publication.useTotal)
  }

  open.get('/api/community/v1/publications/recommends/v2', call => {
    // Keeps the curated order and leaves out workflows and apps for members.
    const simple = pick(labels.selected).filter(({ type, isForMembers }) => type === 'form' && !isForMembers)
    return { list: simple.slice(0, call.number('pageSize', 5)).map(show(call.user)) }
  })

  get('/api/community/v1/publications/like-recommends', ({ user }) => {
    // The apps with the most favourites, without those the user likes already.
    const apps = sortApps(listPublicApps(platform), '101').filter(({ id }) => !user.likes.apps.includes(id))
    return { resourceList: apps.slice(0, 12).map(show(user)) }
  })

  get('/api/community/v1/publications/old-user-filter-recommends', ({ user }) => {
    const apps = pick(labels.selected).slice(0, 6).map(show(user))
    const mark = (app: Publication, index: number) => {
      return { ...app, resource: { ...app.resource, source: index % 2 ? 'Hot' : 'For you' } }
    }
    return { list: apps.map(mark) }
  })

  open.post('/api/community/v1/publications/batch', call => {
    return { publicationList: pick(call.texts('shortIdList')).map(show(call.user)) }
  })

  open.get('/api/community/v1/publications/info', () => ({
    appTotal: listPublicApps(platform).length,
    imageTotal: Object.keys(world.images).length,
  }))

  get('/api/community/v1/publications/classify-list', ({ user }) => {
    if (!user.whiteType.includes(121)) throw new Refusal(CODE.NOT_YOURS, 'Only testers choose a class')
    return labels.categories.map(({ code, name }) => ({ code, name: localName(name) }))
  })

  // Apps of followed creators, newest first; `pageDirection` 1 asks for what is newer than the cursor.
  get('/api/community/v2/publications/feeds', call => {
    const followed = listPublicApps(platform).filter(({ userId }) => call.user.follows.includes(userId))
    const apps = sortApps(followed, '1')
    // The cursor names an app by its id. An empty list has an empty cursor.
    const cursorOf = (app: PublishedApp | undefined) => (app ? `0_${app.id}` : '')
    const showFollowed = (app: PublishedApp) => ({
      ...showPublication(platform, app, call.user),
      commentTotalNum: countComments(platform, app.publication.id),
    })
    if (call.number('pageDirection') === 1) {
      const [, id] = call.text('lastValue').split('_')
      const known = apps.findIndex(app => app.id === id)
      // Everything before the known app is newer. If the id isn't found, the index is -1 and the
      // answer is empty instead of the whole feed.
      const newer = apps.slice(0, Math.max(0, known))
      const page = {
        firstValue: cursorOf(newer[0]) || call.text('lastValue'),
        lastValue: '',
        hasMore: false,
        pageSize: 20,
      }
      return { list: newer.map(showFollowed), page }
    }
    // Pages the apps unchanged and shows them afterwards, since the cursor is made from the app
    // itself.
    const { list, page } = call.page(apps, app => app)
    return { list: list.map(showFollowed), page: { ...page, firstValue: cursorOf(list[0]) } }
  })

  open.get('/api/community/v2/publications/labels', call => {
    const related = RELATED_LABEL_KINDS[call.number('labelRelationType') as keyof typeof RELATED_LABEL_KINDS]
    // Without a type the labels of apps are meant; an unknown type leads to an empty list, not an
    // error.
    const kind = related ?? LABEL_KINDS[call.number('type', 2) as keyof typeof LABEL_KINDS]
    return { list: ((kind && labels.labels[kind]) ?? []).map(withLocalName) }
  })

  open.get('/api/community/v1/incentives/rank-table', call => {
    const days = RANGE_DAYS[call.text('dateRangeType')] ?? DAYS_OF_ALL
    // Estimated from the total, not counted by date. With 7300 runs and a range of 7 days the
    // share is 140, which is divided by 1, 2 or 3 depending on the id, so that the ranking differs
    // from one by total runs. The same app gets the same number in each request.
    const increase: Place = app =>
      Math.round((app.publication.useTotal * days) / DAYS_OF_ALL / (1 + (Number(app.id) % 3)))
    const size = Math.min(30, call.number('pageSize', 10))
    // Sorts in place, so listPublicApps must return a fresh array.
    const apps = listPublicApps(platform).sort((a, b) => increase(b) - increase(a))
    if (call.number('rankType', 10) === 10) {
      const list = apps.slice(0, size).map(app => {
        const publication = showPublication(platform, app, call.user)
        const { userId, userName, userImage } = publication.user
        const builder = { userId, userName, userImage, pubName: app.name }
        return { ...publication, ...builder, useTotalForInc: increase(app) }
      })
      return { list }
    }
    // One row for each creator with a public app, with sums over these apps.
    const builders = [...new Set(apps.map(({ userId }) => userId))].map(id => {
      const own = apps.filter(({ userId }) => userId === id)
      const sum = (of: Place) => own.reduce((total, app) => total + of(app), 0)
      // Each creator of a public app has to be in world.users, or taking the row apart throws.
      const { name: userName, image: userImage } = world.users[id]
      const useTotal = sum(app => app.publication.useTotal)
      return { id, userName, userImage, appTotal: own.length, useTotal, useTotalForInc: sum(increase) }
    })
    return { list: builders.sort((a, b) => b.useTotalForInc - a.useTotalForInc).slice(0, size) }
  })

  // == collections

  const { collections } = catalogue.collections
  const showCollection =
    (viewer: Caller, shown: number) =>
    ({ id, name, summary, apps }: StoredCollection): AppCollection => {
      // The total counts all apps that are still public, while shown limits the cards; the info
      // route passes 0 and gets the total without cards.
      const found = pick(apps)
      return {
        id,
        name: localName(name),
        summary: localName(summary),
        image: `assets/world/collections/${id}.jpg`,
        pubTotal: found.length,
        pubRespList: found.slice(0, shown).map(show(viewer)),
      }
    }
  // An unknown id becomes a refusal here, so the routes below can use the collection without
  // checking.
  const findCollection = (id: string) => {
    const collection = collections.find(row => row.id === id)
    if (!collection) throw new Refusal(CODE.REFUSED, 'This collection does not exist any more')
    return collection
  }
  open.get('/api/resources/v1/topics/pubs', call => {
    const rows = collections.filter(({ top }) => top === call.flag('top'))
    return call.page(rows, showCollection(call.user, 7), { size: 7 })
  })
  open.get('/api/resources/v1/topics/info/:id', call =>
    showCollection(call.user, 0)(findCollection(call.text('id'))),
  )
  open.get('/api/resources/v1/topics/:id/pub-apps', call => {
    const apps = pick(findCollection(call.text('id')).apps)
    return call.page(apps, app => ({ pubApp: showPublication(platform, app, call.user) }))
  })

  // == banners

  const showBanner = (banner: (typeof home.banners)[number]): Banner => {
    const { id, url, mainTitle, subTitle } = banner
    const image = `assets/world/banners/${id}.jpg`
    const titles = { mainTitle: localName(mainTitle), subTitle: localName(subTitle) }
    return { id, url, ...titles, image, secondImage: image }
  }
  open.get('/api/resources/v1/capability/banners/list', call => {
    const banners = home.banners.filter(({ bannerType }) => bannerType === call.number('bannerType', 2))
    return { list: banners.map(showBanner) }
  })
  open.post('/api/resources/v1/capability/banners/list-with-apps', call => {
    const banners = home.banners.filter(({ bannerType }) => bannerType === 3)
    // The app of such a banner stands in the query of its address: ?id=abc gives abc. Without a
    // query the name is empty, and pick drops what it can't find.
    const named = banners.map(({ url }) => new URLSearchParams(url.split('?')[1]).get('id') ?? '')
    // The set removes repeats, so an app both asked for and named by a banner is sent once. The
    // asked ones come first.
    const wanted = new Set([...call.texts('shortIdList'), ...named])
    return {
      banners: banners.map(showBanner),
      applications: { publicationList: pick([...wanted]).map(show(call.user)) },
    }
  })

  // == apps for a purpose

  open.get('/api/resources/v1/user-scene', call => {
    const scene = call.number('scene')
    const fitting = listSceneApps(scene)
    const labelId = call.text('labelId')
    const labelled = fitting.filter(app => !labelId || app.labels.includes(labelId))
    // The curated apps step in when the scene has no apps at all. If it has some but none with the
    // label, the answer stays empty.
    const wanted = fitting.length ? labelled : pick(labels.selected)
    // What is recommended is different each time.
    const apps = call.text('ruleType') === 'BIGDATA' ? shuffle(wanted) : wanted
    const { list, page } = call.page(apps, app => showScene(app, scene, call.user))
    return { list, page: { ...page, dataSourceCode: 'BIGDATA' } }
  })
  open.get('/api/resources/v1/user-scene/random', call => {
    const scene = call.number('scene', TEMPLATE_SCENE)
    const apps = shuffle(listSceneApps(scene))
    return { list: apps.slice(0, 12).map(app => showScene(app, scene, call.user)) }
  })

  function listSceneApps(scene: number): PublishedApp[] {
    const apps = listPublicApps(platform)
    // What creators start from is also what the contest is about.
    if (scene === TEMPLATE_SCENE || scene === CONTEST_SCENE)
      return apps.filter(({ userScene }) => userScene === TEMPLATE_SCENE)
    // Other scenes offer apps with at most one free photo input, and that includes apps that need
    // no photo.
    return apps.filter(app => app.userScene === scene && takesOnePhoto(app))
  }

  function showScene(app: PublishedApp, userScene: number, viewer: Caller) {
    const resource = showPublication(platform, app, viewer)
    const cover = resource.vavuzeDefaultCoverImage ?? resource.vavuzeCoverImage
    // Covers are stored without a leading slash; this one is sent as a path from the root.
    return { id: app.id, coverUrl: `/${cover}`, resourcePubId: resource.id, userScene, resource }
  }

  open.get('/api/community/v1/publications/favorite', call => {
    // Shows the likes of the user asked for, else those of the caller. A visitor who names nobody
    // gets an empty list.
    const owner = platform.findUser(call.text('userId')) ?? call.user
    const liked = (owner?.likes.apps ?? []).map(id => world.apps[id]).filter(isPublished)
    // The rights of the caller count, not those of the user whose likes are shown.
    const apps = liked.filter(app => mayRead(app, call.user))
    return call.page(apps, app => ({ resource: showPublication(platform, app, call.user) }))
  })
}

/** Such an app runs with a tap and a photo. */
const takesOnePhoto = ({ form }: PublishedApp) =>
  readForm(form).filter(item => item.type === 'cnet' && !item.refIds.length).length < 2

/**
 * Sorts a copy, so callers can pass on a shared list. Type 1 goes by date, 101 by favourites, 105
 * by shares, and any other type by runs.
 */
function sortApps(apps: PublishedApp[], sortType: string): PublishedApp[] {
  const total: Record<string, Place> = {
    101: app => app.publication.favoriteTotal,
    105: app => app.publication.shareTotal,
  }
  if (sortType === '1') return apps.toSorted(newestFirst(({ publication }) => publication.publishDate))
  const place = total[sortType] ?? (app => app.publication.useTotal)
  return apps.toSorted((a, b) => place(b) - place(a))
}

/** Popular, most run or new. */
export function sortPosts(posts: PostRow[], sortType: number): PostRow[] {
  if (sortType === 2) return posts.toSorted(newestFirst(({ publishDate }) => publishDate))
  // Newest is handled above; 1 goes by runs and every other number by likes.
  const place = (post: PostRow) => (sortType === 1 ? post.useTotal : post.likeTotal)
  return posts.toSorted((a, b) => place(b) - place(a))
}
