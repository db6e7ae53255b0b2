/*
 * Runs the app list against the platform of a client page, which can be told to lose or delay
 * replies. The page and the loaded client are shared by all tests, while each test creates stores
 * of its own. What a test orders from the platform therefore has to be cleared before the next
 * one, as beforeEach does.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { AppSortType } from '../model/appSort'
import type { AppListState } from './AppListState'

const FEED = 'publications/applications/simple'
const PETS = '2005'
/** The machine may be busy. */
const PATIENCE_MS = 10_000

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>

/**
 * Imports within the function, so that createAppList and what it imports load after openClientPage
 * has finished; a static import would run first.
 */
async function loadClient() {
  const { createAppList } = await import('./createAppList')
  return { createAppList }
}

const isUnique = (ids: string[]) => new Set(ids).size === ids.length

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
  await page.signIn('plus@example.com')
})
afterAll(() => page.close())
beforeEach(() => {
  history.replaceState(null, '', '/')
  page.platform.faults.clear()
})

// The first call brings the 15 curated apps, and the loop then goes on until no page is left. More
// than 45 apps need at least four pages of 15.
test('the feed shows the curated apps, then all others, each once', async () => {
  const store = client.createAppList({})
  const list = () => store.getState().list
  await store.getState().fetchApp()
  const curated = list().map(({ id }) => id)
  while (store.getState().page.hasMore) await store.getState().fetchApp()
  const ids = list().map(({ id }) => id)
  expect(ids.slice(0, 15)).toEqual(curated)
  expect(ids.length).toBeGreaterThan(45)
  expect(isUnique(ids)).toBe(true)
})

test('a page that was lost comes with the next try, and what was there stays', async () => {
  const store = client.createAppList({})
  await store.getState().fetchApp()
  // Nine faults are meant to outlast both calls that follow, the one for page two and the one that
  // replaces the list. Neither may touch the 15 apps already there.
  page.platform.faults.order({ path: FEED, isSilent: true, times: 9 })
  await store.getState().fetchApp()
  await store.getState().fetchApp(true)
  expect(store.getState()).toMatchObject({ loading: false, isFailed: true })
  expect(store.getState().list).toHaveLength(15)
  page.platform.faults.clear()
  // The cursor has not moved, so this brings page two: 15 + 15 = 30, without repeats.
  await store.getState().fetchApp()
  expect(store.getState().isFailed).toBe(false)
  expect(store.getState().list).toHaveLength(30)
  expect(isUnique(store.getState().list.map(({ id }) => id))).toBe(true)
})

test('another label never shows apps of the one before', async () => {
  const store = client.createAppList({})
  // Holds the first reply back, so that the label changes while it is still on its way.
  page.platform.faults.order({ path: FEED, waitMs: 200 })
  const late = store.getState().fetchApp()
  store.getState().setLabelId(PETS)
  // Waits for the late request too; otherwise the check could pass before the old reply had a
  // chance to get into the list.
  await Promise.all([
    late,
    vi.waitFor(() => expect(store.getState().list.length).toBeGreaterThan(0), PATIENCE_MS),
  ])
  const labels = store.getState().list.map(({ resource }) => resource.labels.map(({ id }) => id))
  expect(labels.every(ids => ids.includes(PETS))).toBe(true)
})

test('the apps that are run most come first where somebody wants that', async () => {
  const store = client.createAppList({})
  store.getState().setSortType(AppSortType.run)
  const runs = () => store.getState().list.map(({ useTotal = 0 }) => useTotal)
  // The setter starts the first request without handing out its promise, so the test has to poll.
  // The next call adds page two, and the order must hold across all 30.
  await vi.waitFor(() => expect(runs().length).toBeGreaterThan(0), PATIENCE_MS)
  await store.getState().fetchApp()
  expect(runs()).toHaveLength(30)
  expect(runs()).toEqual(runs().toSorted((a, b) => b - a))
})

test('apps that the last visit left are not shown twice', async () => {
  const before = client.createAppList({})
  await before.getState().fetchApp()
  const { list } = before.getState()
  // Ten of the 15 apps are kept. The first page brings all 15 again, ten of them are dropped, and
  // the other five go behind the kept ones: 10 + 5 = 15.
  const store = client.createAppList({ list: list.slice(-10), inited: true })
  await store.getState().fetchApp()
  expect(store.getState().list).toHaveLength(15)
  expect(store.getState().list.slice(0, 10)).toEqual(list.slice(-10))
})

test.each<[string, (list: AppListState) => Promise<void>, (apps: AppCardData[]) => boolean]>([
  [
    'a topic',
    async list => {
      const { subjectApi } = await import('#/foundation/api/subjectApi')
      const [topic] = (await subjectApi.getTopicList()).data.list
      // The list has no action for the topic. Writing into the filters works because
      // fetchAppByTopic reads them when it is called.
      list.filters.topicId = topic.id
      await list.fetchAppByTopic()
    },
    apps => apps.length > 0,
  ],
  ['a collection', list => list.fetchGalleryApp('9301'), apps => apps.length > 0],
  [
    'followed creators',
    async list => {
      // This first load also sets firstValue, from which the request for newer apps starts.
      await list.fetchFollowApp({ replace: true })
      await list.fetchFollowApp({ pageDirection: 1 })
    },
    apps => apps.length > 0 && isUnique(apps.map(({ id }) => id)),
  ],
])('the apps of %s come', async (_, load, isRight) => {
  const store = client.createAppList({})
  await load(store.getState())
  expect(store.getState()).toMatchObject({ loading: false, isFailed: false, inited: true })
  expect(store.getState().list).toSatisfy(isRight)
})
