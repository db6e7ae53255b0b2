/*
 * Registers the routes through which people see and act on one another: profiles, follows, posts,
 * topics, messages and reports. A handler reads its parameters from the call, finds rows in the
 * shared world object, changes them in place or through helpers, and returns an answer shaped for
 * the viewer. Routes registered on open may run with no user, so they treat call.user as optional,
 * while the bare get, post and remove handlers rely on it. Lists of posts mostly take one path:
 * listPosts, a filter, sortPosts, then showOne for the rows of the page.
 */
import type { FollowUser, Topic, UserBanner } from '#/foundation/api/records/posts'
import { createComment, findCommented } from '../content/createComment'
import { createPost } from '../content/createPost'
import { newestFirst } from '../content/newestFirst'
import type { App, PostRow, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { isForbidden } from '../runs/isForbidden'
import type { Api } from '../serving/Api'
import type { Call } from '../serving/Call'
import { CODE, Refusal } from '../serving/codes'
import { isPublished, listPublicApps, showOwnApp, showPublication } from '../show/showApp'
import { findImage, findOwnImage } from '../show/showImage'
import { findPost, listPosts, showPost } from '../show/showPost'
import { countFollowers, showAuthor } from '../show/showUser'
import { follow, likePost } from '../users/deeds'
import { localName } from '../users/localName'
import { announceMessages, countMessages, showMessage } from '../users/messages'
import { noticeComment, noticeFollower } from '../users/neighbours'
import { dateText } from '../util/clock'
import { sortPosts } from './feed'

/**
 * On open routes the viewer may be missing, so code there must reach the user's fields through
 * optional access.
 */
type Caller = User | undefined

const MAX_PINS = 2
const POST_LENGTH = 500
const MAX_PICTURES = 9
const SHOWN_POSTS = 9
/**
 * Three to six hex digits without a leading #: "fa0" and "FFAA00" pass, "#ffaa00" does not.
 */
const THEME_COLOR = /^[0-9a-f]{3,6}$/i
/** "Don't show me this", among the reasons why an app isn't for somebody. */
const HIDE_APP = 3

/** People and what they show each other: profiles, follows, posts, topics, messages and reports. */
export function answerSocial({ open, get, post, delete: remove }: Api, platform: Platform) {
  const { world, catalogue } = platform
  // Bound to the call first, so the result can be handed to map or call.page as a row mapper. A
  // language named in the request wins over the call's own.
  const showOne = (call: Call<Caller>) => (row: PostRow) =>
    showPost(platform, row, call.user, call.text('language') || call.language)
  // Starts from listPosts, not world.posts, so a post that listPosts leaves out is missing from
  // the profile and from its like total alike.
  const postsOf = (userId: string) =>
    sortPosts(
      listPosts(platform).filter(row => row.userId === userId),
      2,
    )

  // == profiles

  open.get('/api/resources/statistic/v2/user-banner', (call): UserBanner => {
    const owner = findPerson(call)
    const apps = listPublicApps(platform).filter(({ userId }) => userId === owner.id)
    const sum = (totals: number[]) => totals.reduce((total, value) => total + value, 0)
    // The following total adds a stored number to the real list: otherFollowing 120 and three
    // followed people give 123. The list route can therefore show fewer people than this total.
    // The app totals count public apps, even when owners look at their own banner.
    return {
      followingTotal: owner.otherFollowing + owner.follows.length,
      followerTotal: countFollowers(platform, owner),
      postLikedTotal: sum(postsOf(owner.id).map(({ likeTotal }) => likeTotal)),
      favoredTotal: sum(apps.map(({ publication }) => publication.favoriteTotal)),
      usedTotal: sum(apps.map(({ publication }) => publication.useTotal)),
      publishedFilterTotal: apps.length,
    }
  })

  // A userId in the request wins over the caller. A guest who names nobody, an unknown id and a
  // frozen person all end in the same refusal, so callers of this function can use the result
  // without a null check.
  function findPerson(call: Call<Caller>): User {
    const user = call.has('userId') ? platform.findUser(call.text('userId')) : call.user
    if (!user || user.isFrozen) throw new Refusal(CODE.REFUSED, 'This person is no longer here')
    return user
  }

  open.get('/api/resources/v2/applications/home', call => {
    const owner = findPerson(call)
    const isOwner = owner.id === call.user?.id
    // Decides whether one app belongs in the list. The first test is about who is looking; the
    // others are filters that apply when their parameter was sent. An app without a publication
    // counts as visibility 0 and not picked.
    const isWanted = (app: App) => {
      const visibility = app.publication?.visibility ?? 0
      if (!isOwner && (app.state !== 10 || visibility === 10)) return false
      // Any state other than 0 is treated as 10 here, so asking for 10 also finds an owner's apps
      // in other non-zero states.
      if (call.has('state') && call.number('state') !== (app.state === 0 ? 0 : 10)) return false
      // Apps in state 0 skip this filter, so they stay in the list whatever visibility was asked
      // for.
      if (call.has('visibility') && app.state !== 0 && call.number('visibility') !== visibility) return false
      const isPicked = app.publication?.isPicked ?? false
      // The value 10 keeps picked apps; a different value keeps those that are not picked.
      if (call.has('auditState') && isPicked !== (call.number('auditState') === 10)) return false
      return app.name.toLowerCase().includes(call.text('keyword').toLowerCase())
    }
    const apps = Object.values(world.apps).filter(app => app.userId === owner.id && isWanted(app))
    const isMostRunFirst = call.number('sortType') === 101
    const runs = (app: App) => app.publication?.useTotal ?? 0
    // Sorting in place is fine because filter has already built a new array. Apps without a
    // publication count as zero runs and so come last when the most run are wanted first.
    apps.sort(isMostRunFirst ? (a, b) => runs(b) - runs(a) : newestFirst(({ updateDate }) => updateDate))
    return call.page(apps, app => showOwnApp(platform, app, call.user))
  })

  open.get('/api/resources/v1/applications/pins', call => {
    const owner = findPerson(call)
    const isOwner = owner.id === call.user?.id
    const isAsked = (app: App) =>
      !call.has('visibility') || app.publication?.visibility === call.number('visibility')
    // Strangers need visibility 0 exactly here, which is narrower than the home list, where only
    // visibility 10 is shut out.
    const pinned = Object.values(world.apps)
      .filter(app => app.userId === owner.id && app.pinDate && isPublished(app) && isAsked(app))
      .filter(app => isOwner || (app.state === 10 && app.publication?.visibility === 0))
      .sort(newestFirst(({ pinDate }) => pinDate))
    // The cut comes after filtering and sorting, so a pin that the viewer may not see takes up no
    // place, and the two latest of the rest remain.
    return { list: pinned.slice(0, MAX_PINS).map(app => showOwnApp(platform, app, call.user)) }
  })

  // == follows

  post('/api/interaction/v1/follow/:userId', call => {
    const other = findPerson(call)
    const relationType = follow(platform, call.user, other, call.flag('addition'))
    // Unfollowing sends no notice. Because follow runs first, a follow that throws sends none
    // either.
    if (call.flag('addition')) noticeFollower(platform, call.user, other)
    return { relationType }
  })

  open.get('/api/interaction/v1/follow/:userId/list', call => {
    const owner = findPerson(call)
    const isHere = ({ isFrozen }: User) => !isFrozen
    // Only the following side is stored, on each user, so followers are found by scanning
    // everybody's follows.
    const followers = Object.values(world.users).filter(
      user => isHere(user) && user.follows.includes(owner.id),
    )
    // Ids that no longer lead to a user become an empty array, which flatMap drops; frozen people
    // go in the next step.
    const following = owner.follows.flatMap(id => platform.findUser(id) ?? []).filter(isHere)
    // List 30 is the overlap: following A and B with followers B and C gives B. A type that is not
    // a key here ends in an empty list, not a refusal.
    const lists = { 10: followers, 20: following, 30: following.filter(user => followers.includes(user)) }
    const people = lists[call.number('type', 10) as keyof typeof lists] ?? []
    return call.page(people, (user): FollowUser => {
      // followType is taken out and put back only when it is truthy, so people without one get no
      // such field at all.
      const { followType, ...author } = showAuthor(user, call.user)
      return { ...author, ...(followType && { followType }), id: user.id, introduce: user.introduce }
    })
  })

  // == posts

  open.get('/api/resources/v1/posts/list', call => {
    const labelId = call.text('labelId')
    const { postLabelOfCategory } = catalogue.labels
    // A post carries no label of its own. It takes those of the app that made its first picture,
    // translated through postLabelOfCategory. If the picture or its app is gone, the labels are
    // empty and the post matches no label.
    const hasLabel = ({ imageIds }: PostRow) => {
      const labels = world.apps[world.images[imageIds[0]]?.appId]?.labels ?? []
      return labels.some(label => postLabelOfCategory[label] === labelId)
    }
    const posts = listPosts(platform).filter(row => !labelId || hasLabel(row))
    return call.page(sortPosts(posts, call.number('sortType')), showOne(call))
  })
  open.get('/api/resources/v1/posts/home', call => call.page(postsOf(findPerson(call).id), showOne(call)))
  open.get('/api/resources/v1/posts/like', call => {
    // Deleting a post does not touch anybody's likes, so ids of deleted posts can linger there and
    // are skipped at this point. The order is that of the stored likes.
    const posts = findPerson(call).likes.posts.flatMap(id => world.posts[id] ?? [])
    return call.page(posts, row => ({ resource: showOne(call)(row) }))
  })
  open.get('/api/resources/v1/posts/:id', call => showOne(call)(findPost(platform, call.text('id'))))
  open.get('/api/resources/v1/posts/:id/origin-content', call => {
    return { content: findPost(platform, call.text('id')).content }
  })

  // Makes a post and, on request, a comment with the same text on something else. The pictures,
  // their number, the text and the comment's target are checked before the first write, so a
  // refusal from these checks leaves nothing changed. Keep new checks above the loop that sets
  // theme colours.
  post('/api/resources/v1/posts/create', call => {
    const { user } = call
    const resources = call.records('resources')
    const images = resources.map(({ imageId }) => findOwnImage(platform, String(imageId), user))
    if (!images.length || images.length > MAX_PICTURES)
      throw new Refusal(CODE.BAD_PARAMETER, `A post has 1 to ${MAX_PICTURES} pictures`)
    const content = call.words('content', POST_LENGTH)
    if (isForbidden(content)) throw new Refusal(CODE.REFUSED, 'This text is against our guidelines')
    const target = call.record('commentReq')
    // The flag alone is not enough: without an objId the request is treated as a plain post.
    const isComment = call.flag('publishToComment') && Boolean(target.objId)
    // A post must not stand when its comment cannot.
    if (isComment) findCommented(platform, Number(target.objType), String(target.objId))
    // images was mapped from resources, so the same index means the same picture. A colour that
    // does not fit the pattern is skipped and does not stop the post.
    images.forEach((image, index) => {
      const color = resources[index].themeColor
      if (typeof color === 'string' && THEME_COLOR.test(color)) image.themeColor = color
    })
    const { id, shortId } = createPost(platform, user, { content, images, topicIds: call.texts('topicIds') })
    if (!isComment) return { id, shortId }
    // The comment shows just the first picture of the post. Its brackets become character
    // references, so "[hi]" is stored as "&#91;hi&#93;", while the post keeps the text as written.
    const comment = createComment(platform, user, {
      objType: target.objType,
      objId: target.objId,
      // Brackets would name stickers.
      content: content.replaceAll('[', '&#91;').replaceAll(']', '&#93;'),
      imageId: images[0].id,
      languageType: call.language,
    })
    // The notice is given the stored row, looked up by id, and not the value that createComment
    // returned.
    noticeComment(platform, world.comments[comment.id])
    return { id, shortId, commentInfo: { comment } }
  })

  remove('/api/resources/v1/posts/:id', call => {
    const row = findPost(platform, call.text('id'))
    if (row.userId !== call.user.id) throw new Refusal(CODE.NOT_YOURS, 'This post belongs to somebody else')
    delete world.posts[row.id]
    // The post must already be deleted here, or its own pictures would count as still shown. If
    // post A has pictures 1 and 2 and post B has 2, deleting A unpublishes 1 and leaves 2.
    const shown = new Set(Object.values(world.posts).flatMap(({ imageIds }) => imageIds))
    for (const id of row.imageIds) if (!shown.has(id)) world.images[id].isPublished = false
    // Object.values has made an array beforehand, so deleting entries does not disturb the loop.
    for (const { id, objId } of Object.values(world.comments)) if (objId === row.id) delete world.comments[id]
  })

  post('/api/resources/v1/posts/:id/like', call => {
    likePost(platform, call.user, findPost(platform, call.text('id')), call.flag('addition'))
  })

  // Open to guests, and each call adds one: nothing remembers who shared.
  open.post('/api/resources/v1/posts/:id/share', call => {
    findPost(platform, call.text('id')).shareTotal++
  })

  // == topics

  const showTopic =
    (call: Call<Caller>) =>
    (topic: (typeof catalogue.labels.topics)[number]): Topic => {
      // picture and apps are taken out so that they are not sent. apps holds short ids and is
      // needed below to find the topic's public apps, whereas posts are matched by the topic's id
      // in their subjects.
      const { picture: _, apps, ...fields } = topic
      const posts = listPosts(platform).filter(({ subjects }) => subjects.includes(topic.id))
      const topicApps = listPublicApps(platform).filter(({ shortId }) => apps.includes(shortId))
      return {
        ...fields,
        name: localName(topic.name),
        description: localName(topic.description),
        image: `/assets/world/topics/${topic.id}.jpg`,
        posts: sortPosts(posts, 0).slice(0, SHOWN_POSTS).map(showOne(call)),
        allAppUseTotal: topicApps.reduce((sum, { publication }) => sum + publication.useTotal, 0),
      }
    }
  open.get('/api/resources/v1/subject/list', call => {
    // toSorted copies, which keeps the catalogue's own order intact. Number turns true into 1, so
    // top topics lead, and the stable sort keeps catalogue order within both groups.
    const topics = catalogue.labels.topics.toSorted((a, b) => Number(b.top) - Number(a.top))
    return call.page(topics, showTopic(call), { size: 6 })
  })
  open.get('/api/resources/v1/subject/info/:id', call => {
    const topic = catalogue.labels.topics.find(({ id }) => id === call.text('id'))
    return topic ? showTopic(call)(topic) : null
  })
  open.get('/api/resources/v1/subject/:id/config-apps', call => {
    const names = catalogue.labels.topics.find(({ id }) => id === call.text('id'))?.apps ?? []
    const apps = listPublicApps(platform).filter(({ shortId }) => names.includes(shortId))
    return call.page(apps, app => ({ pubApp: showPublication(platform, app, call.user) }))
  })
  open.get('/api/resources/v1/subject/:id/posts', call => {
    // Only sortType 1 selects mode 2 of sortPosts; other values use mode 0, the same as the topic
    // cards.
    const posts = listPosts(platform).filter(({ subjects }) => subjects.includes(call.text('id')))
    return call.page(sortPosts(posts, call.number('sortType') === 1 ? 2 : 0), showOne(call))
  })
  // Topics that fit the pictures of a new post: those that feature their apps.
  post('/api/resources/v1/subject/imageIds', call => {
    const images = call.texts('imageIdList').map(id => findImage(platform, id))
    // A picture whose app is gone yields undefined, which matches no topic.
    const shortIds = images.map(({ appId }) => world.apps[appId]?.shortId)
    const topics = catalogue.labels.topics.filter(({ apps }) =>
      apps.some(shortId => shortIds.includes(shortId)),
    )
    return { list: topics.slice(0, 2).map(({ id, name }) => ({ id, name: localName(name) })) }
  })

  // == messages

  get('/api/interaction/v1/message/list', call => {
    const { user } = call
    // The client can send this time back with later pages. Messages that arrive in between are
    // then newer than the limit and do not shift the pages. The comparison below is on text, so
    // both dates need the same sortable format.
    const refreshTime = call.text('refreshTime') || dateText()
    // A request without refreshTime is a fresh look at the list, so it moves the seen mark to the
    // first message in stored order that is addressed to this user.
    if (!call.has('refreshTime'))
      user.seenMessageId = world.messages.find(({ to }) => to === user.id)?.id ?? ''
    const type = call.number('type')
    const messages = world.messages.filter(message => {
      return (
        message.to === call.user.id && (!type || message.type === type) && message.createDate <= refreshTime
      )
    })
    // The filter above returned a new array, so this sort leaves the order of world.messages
    // alone.
    messages.sort(newestFirst(({ createDate }) => createDate))
    return { ...call.page(messages, message => showMessage(platform, message)), refreshTime }
  })
  get('/api/interaction/v1/message/unread/all/count', ({ user }) => ({
    All: countMessages(platform, user.id).All,
  }))
  get('/api/interaction/v1/message/unread/type/count', ({ user }) => {
    // All is the figure of the other route and is removed here, so that it does not appear among
    // the types.
    const { All: _, ...counts } = countMessages(platform, user.id)
    return counts
  })
  post('/api/interaction/v1/message/read', call => {
    const ids = call.texts('ids')
    for (const message of world.messages) {
      // Ids of other people's messages are passed over silently. The announcement follows the loop
      // so that it sees the new marks.
      if (message.to === call.user.id && ids.includes(message.id)) message.isRead = true
    }
    announceMessages(platform, call.user.id)
  })
  post('/api/message/push/bind', () => null)

  // == reports

  post('/api/resources/v1/negative-feedback/save', call => {
    const type = call.number('type')
    const resourceId = call.text('resourceId')
    // The body is built field by field, so nothing else from the request is kept in the report.
    const body = {
      type,
      resourceId,
      feedbackType: call.number('feedbackType'),
      reasonText: call.text('reasonText').slice(0, 500),
    }
    world.reports.push({ userId: call.user.id, date: dateText(), body })
    // The client may name an app by its own id or by that of its publication. What is stored below
    // is the app's id in both cases, and that is what the lookup route compares with.
    const app = Object.values(world.apps).find(
      ({ id, publication }) => id === resourceId || publication?.id === resourceId,
    )
    // Every report has been kept by now; only those of type 1 about a known app go on to mark it
    // for this person.
    if (type !== 1 || !app) return
    world.feedbackApps[call.user.id] = [...(world.feedbackApps[call.user.id] ?? []), app.id]
    if (body.feedbackType === HIDE_APP) call.user.hiddenApps = [...(call.user.hiddenApps ?? []), app.id]
  })
  open.get('/api/resources/v1/negative-feedback/app/:appId', call => {
    return { existsFeedback: world.feedbackApps[call.user?.id ?? '']?.includes(call.text('appId')) ?? false }
  })
}
