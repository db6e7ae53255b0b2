/*
 * Tests the profile store together with the events it follows, against the simulated platform of
 * the page fixture. The tests change the platform's records or order faults from it, call the
 * store, and compare the lists that result. One page, one signed-in user and one set of modules
 * serve all tests, while each test opens its own store. Changes to the platform's records outlast
 * a test unless it takes them back.
 */
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'

let page: ClientPage
let ownId: string
let client: Awaited<ReturnType<typeof loadClient>>

/**
 * Imported here and not at the top, so that this file does not load these modules before the page
 * is open and the user signed in.
 */
async function loadClient() {
  const { createPersonalStore } = await import('./createPersonalStore')
  const { followProfileEvents } = await import('./followProfileEvents')
  const { changeAppLike } = await import('#/domain/apps/changeAppLike')
  const { contentEvents } = await import('#/foundation/events/contentEvents')
  const { useToastStore } = await import('#/foundation/util/Toast')
  return { createPersonalStore, followProfileEvents, changeAppLike, contentEvents, useToastStore }
}

beforeAll(async () => {
  page = await openClientPage()
  ownId = await page.signIn('free@example.com')
  client = await loadClient()
})
afterAll(() => page.close())
beforeEach(() => {
  page.platform.faults.clear()
  client.useToastStore.setState({ notices: [] })
})

const notices = () => client.useToastStore.getState().notices.map(({ content }) => content)

const stops: (() => void)[] = []
// `splice(0)` empties the array as it hands out the entries, so a store's events are stopped once
// and not again after the next test.
afterEach(() => {
  for (const stop of stops.splice(0)) stop()
})

/**
 * The defaults are worked out at the call, when `ownId` is already set. Passing `isVisitor` as
 * false opens somebody else's profile as if its creator looked at it.
 */
function open(userIdParam = ownId, isVisitor = userIdParam !== ownId) {
  const store = client.createPersonalStore({ userIdParam, isVisitor })
  stops.push(client.followProfileEvents(store))
  return store
}

/** A creator with several apps, the newest first. */
function findCreator() {
  const apps = Object.values(page.platform.world.apps).filter(({ state }) => state === 10)
  // Takes the first app whose creator has another one. With apps by A, B and B, that is the first
  // of B, and both apps of B are returned.
  const { userId } = apps.find(app => apps.some(other => other !== app && other.userId === app.userId)) ?? {}
  return { userId, apps: apps.filter(app => app.userId === userId) }
}

describe('the owner', () => {
  test('can be asked for again after a lost connection', async () => {
    const store = open(findCreator().userId)
    // Nothing clears this fault before the second call, which is expected to succeed: it is spent
    // on one request.
    page.platform.faults.order({ path: 'accounts/info', isSilent: true })
    await store.getState().fetchUserInfo()
    expect(store.getState()).toMatchObject({ userInfoLoading: false, userInfoProblem: expect.any(String) })
    await store.getState().fetchUserInfo()
    expect(store.getState()).toMatchObject({
      userInfoProblem: undefined,
      initInfo: { isVisitor: true, currentUserInfo: { userId: findCreator().userId } },
    })
  })
})

describe('drafts', () => {
  test('leave at once when deleted, and come back to their places when the server refuses', async () => {
    const store = open()
    const drafts = () => store.getState().draftImage
    const ids = () => drafts().list.items.map(({ id }) => id)
    await drafts().fetchDraftImage()
    const before = ids()
    // The first and the third leave a gap between them, so putting them back as one block would
    // not restore the order.
    const chosen = [before[0], before[2]]

    page.platform.faults.order({ path: 'images/delete', code: 5, msg: 'Not today', waitMs: 50 })
    // Not awaited, since the next line checks that the drafts are gone before the server has
    // answered. The wait of 50 ms keeps the answer away until then.
    const refused = drafts().deleteDraftImage(chosen)
    expect(ids()).toEqual(before.filter(id => !chosen.includes(id)))
    const { list } = drafts()
    const fresh = { ...list.items[0], id: 'new' }
    // A new draft arrives while the deletion is under way. Had the refusal restored the old list
    // as a whole, the new draft would be lost; it has to stay in front of the ones that return.
    store.setState({ draftImage: { ...drafts(), list: { ...list, items: [fresh, ...list.items] } } })
    await expect(refused).resolves.toBe(false)
    expect(ids()).toEqual(['new', ...before])
    expect(notices()).toEqual(['Not today'])

    const left = before.filter(id => !chosen.includes(id))
    page.platform.faults.order({ path: 'images/delete', waitMs: 200 })
    const accepted = drafts().deleteDraftImage(chosen)
    // The server still has them.
    await drafts().update()
    // The reply to the update still contained both drafts. The ids remembered as deleted filter
    // them out before the page reaches the list.
    expect(ids()).toEqual(left)
    await expect(accepted).resolves.toBe(true)
  })

  test('that were deleted elsewhere are gone, the oldest too', async () => {
    const store = open()
    const ids = () => store.getState().draftImage.list.items.map(({ id }) => id)
    await store.getState().draftImage.fetchDraftImage()
    const before = ids()
    // The last of the loaded drafts is taken, because an update that merely added new ones at the
    // start would miss it.
    page.platform.world.images[before[before.length - 1]].isDeleted = true
    await store.getState().draftImage.update()
    expect(ids()).toEqual(before.slice(0, -1))
  })

  test('that were gone before they are deleted here do not come back', async () => {
    const store = open()
    const drafts = () => store.getState().draftImage
    await drafts().fetchDraftImage()
    const [gone, ...left] = drafts().list.items.map(({ id }) => id)
    page.platform.world.images[gone].isDeleted = true
    await expect(drafts().deleteDraftImage([gone])).resolves.toBe(false)
    // The refusal first puts the draft back. The update that then removes it is not awaited by
    // `deleteDraftImage`, so the test has to wait for it.
    await vi.waitFor(() => expect(drafts().list.items.map(({ id }) => id)).toEqual(left))
  })

  test('that were not loaded yet follow when all others are deleted', async () => {
    const { images } = page.platform.world
    const model = Object.values(images).find(({ userId, isDeleted }) => userId === ownId && !isDeleted)
    // With a page size of 20, these 25 copies make sure that the first page leaves some behind.
    for (let index = 0; index < 25; index++) {
      const id = `copy-${index}`
      images[id] = { ...(model ?? expect.fail()), id }
    }
    const store = open()
    const ids = () => store.getState().draftImage.list.items.map(({ id }) => id)
    await store.getState().draftImage.fetchDraftImage()
    const loaded = ids()
    await store.getState().draftImage.deleteDraftImage(loaded)
    // Deleting the whole page empties the list while more is to come, which starts a refresh in
    // the background. The drafts that follow must not include the deleted ones.
    await vi.waitFor(() => expect(ids()).not.toEqual([]))
    expect(ids().filter(id => loaded.includes(id))).toEqual([])
  })

  test('of other people stay closed', async () => {
    const { userId } = findCreator()
    const store = open(userId)
    await store.getState().draftImage.fetchDraftImage()
    // The refusal ends as a failed list that no longer loads, and the call itself does not throw.
    expect(store.getState().draftImage.list).toMatchObject({ items: [], isFailed: true, isLoading: false })
  })
})

describe('published apps', () => {
  test('begin with the pinned one, which shows once', async () => {
    const { userId, apps } = findCreator()
    // The app with the oldest update gets the pin, so that its place at the front comes from the
    // pin and not from its date.
    const last = apps.reduce((oldest, app) => (app.updateDate < oldest.updateDate ? app : oldest))
    last.pinDate = '2026-01-01 00:00:00'
    const store = open(userId)
    await store.getState().postApp.getPostApp()
    const ids = store.getState().postApp.publicList.items.map(({ resource }) => resource.id)
    expect(ids[0]).toBe(last.id)
    // Sorting keeps duplicates, so a pinned app that showed twice would make the lists differ. The
    // copy is there because `sort` works in place.
    expect([...ids].sort()).toEqual(apps.map(({ id }) => id).sort())

    // Visibility 10 asks for the private list. To a visitor it is empty but not failed, unlike the
    // drafts of other people.
    await store.getState().postApp.getPostApp(false, 10)
    expect(store.getState().postApp.privateList).toMatchObject({ items: [], isFailed: false })
  })

  test('leave the public ones when their creator hides them on another screen', async () => {
    const { userId, apps } = findCreator()
    const publication = apps[0].publication ?? expect.fail()
    const store = open(userId, false)
    await store.getState().postApp.getPostApp()
    const ids = () => store.getState().postApp.publicList.items.map(({ id }) => id)
    expect(ids()).toContain(publication.id)

    // Changed on the platform and not through the store, so the event below is all that tells the
    // store to load anew.
    publication.visibility = 10
    client.contentEvents.emit('appVisibilityChanged', { appId: publication.id })
    await vi.waitFor(() => expect(ids()).not.toContain(publication.id))
    // The record is shared with the tests that follow, so the app is made public again.
    publication.visibility = 0
  })
})

test('a like given elsewhere appears among the liked apps, one taken back until the tab shows again', async () => {
  const store = open()
  await store.getState().likeApp.getLikeApp()
  const liked = () => store.getState().likeApp.list.items.map(({ id }) => id)
  const { publicationApi } = await import('#/foundation/api/publicationApi')
  const { data } = await publicationApi.getUserApplication('felt3')
  expect(liked()).not.toContain(data.id)
  // Sent straight to the API, past the store. The liked app appears at the top only once the event
  // has made the store update.
  await publicationApi.postPublicationFavorite(data.id, true)
  client.contentEvents.emit('appLiked', { appId: data.id, isLiked: true, place: { origin: '' } })
  await vi.waitFor(() => expect(liked()[0]).toBe(data.id))

  const app = store.getState().likeApp.list.items.find(({ id }) => id === data.id) ?? expect.fail()
  // `staysInList` keeps the app in the list although its like is gone. The next event brings the
  // update that drops it.
  await client.changeAppLike(app, { staysInList: true })
  expect(liked()).toContain(data.id)
  client.contentEvents.emit('bannerChanged')
  await vi.waitFor(() => expect(liked()).not.toContain(data.id))
})

test('who gets the poster of a profile reads the same numbers as its visitors', async () => {
  const { describeProfile } = await import('../page/useProfileShare')
  const store = open()
  expect((await describeProfile(store.getState())).apps).toBeUndefined()
  // The numbers all differ, so a mixed-up field shows: likes are 3 + 4 = 7, and apps are the 6 of
  // `publishedFilterTotal`.
  const totals = { followingTotal: 1, followerTotal: 2, postLikedTotal: 3, favoredTotal: 4, usedTotal: 5 }
  store.setState({ dataBanner: { ...totals, publishedFilterTotal: 6 } })
  const allPosts = Object.values(page.platform.world.posts)
  const [{ userId }] = allPosts
  const posts = allPosts.filter(post => post.userId === userId)
  // The description takes the id from `currentUserInfo` and not from `userIdParam`, so this is
  // enough to make it count another author's posts.
  store.setState(({ initInfo }) => ({ initInfo: { ...initInfo, currentUserInfo: { userId } } }))
  expect(await describeProfile(store.getState())).toMatchObject({
    postTotal: posts.length,
    apps: 6,
    likes: 7,
  })
})
