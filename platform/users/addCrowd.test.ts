/*
 * Orders crowds from a running platform and reads them back through the public lists. One platform
 * and one signed-in user serve the whole file, so what a test adds is still there for the next.
 * The tests therefore compare with an earlier count or ask for a minimum where other rows may be
 * present.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { ListPage } from '#/foundation/api/records/common'
import type { Comment, Message, Post } from '#/foundation/api/records/posts'
import type { Task } from '#/foundation/api/records/tasks'
import { TestClient } from '../serving/testClient'
import { type StartedPlatform, startPlatform } from '../startPlatform'

const EMAIL = 'free@example.com'

let started: StartedPlatform
let client: TestClient
let userId: string
beforeAll(async () => {
  started = await startPlatform()
  client = new TestClient(started.url)
  userId = await client.signIn(EMAIL)
})
afterAll(() => started.close())

const addCrowd = (wishes: object) => client.ask<object>('POST /platform/crowd', wishes)
const load = async <Row>(path: string) => (await client.ask<ListPage<Row>>(`GET ${path}`)).data

test('thousands of posts, apps and comments join the feeds, each with its picture', async () => {
  const count = async (path: string) => (await load(path)).page.total ?? 0
  const appFeed = '/api/community/v1/publications/applications/simple?sortType=1'
  // The world opens with posts and apps of its own, so only the growth is compared.
  const before = [await count('/api/resources/v1/posts/list?sortType=2'), await count(appFeed)]
  const counts = { posts: 3000, apps: 1000, comments: 3000 }
  expect((await addCrowd(counts)).data).toMatchObject(counts)
  const { list, page } = await load<Post>('/api/resources/v1/posts/list?sortType=2&pageSize=100')
  expect([page.total, await count(appFeed)]).toEqual([before[0] + 3000, before[1] + 1000])
  const { files, world } = started.platform
  const pictures = list.map(({ resources: [{ resource }] }) => {
    return `assets/images/app_${resource.appId}/${resource.appVersionId}/${resource.image}`
  })
  // Lists the paths that have no file, so a failure shows which ones are missing.
  expect(pictures.filter(path => !files.find(path))).toEqual([])
  const names = Object.values(world.apps).map(({ name }) => name)
  expect(new Set(names).size).toBe(names.length)
})

test('what is named gets the crowd', async () => {
  await addCrowd({ posts: 3, likes: 90, results: 40, messages: 30, user: EMAIL })
  await addCrowd({ comments: 25, app: 'boat7' })
  expect((await load(`/api/resources/v1/posts/home?userId=${userId}`)).page.total).toBeGreaterThanOrEqual(3)
  const liked = ['/api/community/v1/publications/favorite', '/api/resources/v1/posts/like']
  // 90 likes are split evenly: 45 apps and 45 posts.
  for (const path of liked) expect((await load(`${path}?userId=${userId}`)).page.total).toBe(45)
  expect((await load<Task>('/api/resources/v1/task/task-pend/list')).list[0]).toMatchObject({
    state: 10,
    images: [{ user: { userId } }],
  })
  const { list } = await load<Message>('/api/interaction/v1/message/list?type=0&pageSize=50')
  // The crowd's messages take turns as like, comment and follow. Three different pairs mean three
  // types with one read state among them.
  expect(new Set(list.slice(0, 30).map(({ type, readState }) => `${type} ${readState}`)).size).toBe(3)
  const boat = started.platform.world.apps['1820000000000000014'].publication?.id
  const comments = await load<Comment>(
    `/api/interaction/v1/comment/list?objType=11&objId=${boat}&pageSize=50`,
  )
  // Replies are not rows of this list, so each comment counts as itself plus its replies.
  expect(comments.list.reduce((sum, { replyCount }) => sum + 1 + replyCount, 0)).toBeGreaterThanOrEqual(25)
})

// In turn: below zero, above the limit, messages without a user to get them, an unknown user and
// an unknown app.
test.each([
  { posts: -1 },
  { posts: 1e6 },
  { posts: 5, messages: 2 },
  { posts: 1, user: 'nobody' },
  { posts: 1, app: 'x' },
])('an order that cannot be met adds nothing: %o', async wishes => {
  expect((await addCrowd(wishes)).code).toBe(-2)
})
