/*
 * Plays a user on a freshly started platform and checks what the people of the world do after a
 * post and after a comment. Each test acts through `client`, moves the clock by `/platform/clock`
 * so that the waiting reactions fall due, and then reads the result back over HTTP. `started`,
 * `client` and `userId` are set anew before each test.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { ListPage } from '#/foundation/api/records/common'
import type { Comment, Message, Post, UserBanner } from '#/foundation/api/records/posts'
import { TestClient } from '../serving/testClient'
import { type StartedPlatform, startPlatform } from '../startPlatform'

let started: StartedPlatform
let client: TestClient
let userId: string
beforeEach(async () => {
  // Nothing happens before the clock is moved.
  started = await startPlatform({ isLively: true, speed: 0.01 })
  client = new TestClient(started.url)
  userId = await client.signIn('free@example.com')
})
afterEach(async () => {
  client.close()
  await started.close()
})

const load = async <Data>(path: string) => (await client.ask<Data>(`GET ${path}`)).data
const loadMessages = async () =>
  (await load<ListPage<Message>>('/api/interaction/v1/message/list?type=0&pageSize=50')).list
const loadComments = async (objId: string, objType = 5) =>
  (await load<ListPage<Comment>>(`/api/interaction/v1/comment/list?objType=${objType}&objId=${objId}`)).list

test('a post is liked and answered, and its author finds a follower', async () => {
  await client.ask('POST /platform/crowd', { results: 1, user: userId })
  const image = Object.values(started.platform.world.images).at(-1)
  const banner = `/api/resources/statistic/v2/user-banner?userId=${userId}`
  // Follower total and message count are read before the post, as the checks below compare against
  // them.
  const { followerTotal } = await load<UserBanner>(banner)
  const before = (await loadMessages()).length
  await client.joinRoom('message_profile', userId)
  // The waiting begins before the post exists, since the push may arrive while the clock request
  // is still open.
  const told = client.waitFor<{ All: number }>('message_unread_count')

  const post = { resources: [{ type: 1, imageId: image?.id }], topicIds: [], content: 'Mine' }
  const { data } = await client.ask<Post>('POST /api/resources/v1/posts/create', post)
  await client.ask('POST /platform/clock', { days: 30 })
  expect((await told).data.All).toBeGreaterThan(0)
  expect(await load<Post>(`/api/resources/v1/posts/${data.shortId}`)).toMatchObject({ commentTotalNum: 1 })
  expect((await load<Post>(`/api/resources/v1/posts/${data.id}`)).likeTotal).toBeGreaterThan(3)
  expect((await load<UserBanner>(banner)).followerTotal).toBe(followerTotal + 1)
  // New messages stand at the front, so cutting `before` entries off the end leaves what the post
  // brought. With `before` at 0, `-0 || undefined` yields undefined and keeps the whole list,
  // where `slice(0, -0)` would keep nothing.
  const kinds = (await loadMessages()).slice(0, -before || undefined).map(({ type }) => type)
  expect(new Set(kinds)).toEqual(new Set([1, 2, 3]))
})

test('whoever is answered answers back', async () => {
  const [post] = Object.values(started.platform.world.posts)
  const comment = { objId: post.id, objType: 5, content: 'Which harbour is it?' }
  const { data } = await client.ask<{ comment: Comment }>('POST /api/interaction/v1/comment/create', comment)
  await client.ask('POST /platform/clock', { hours: 1 })
  const mine = (await loadComments(post.id)).find(({ id }) => id === data.comment.id)
  // An hour covers both reactions, the like and the answer, and the answer must come from the
  // author of the post.
  expect(mine).toMatchObject({
    likeTotal: 1,
    replyCount: 1,
    subComments: [{ user: { userId: post.userId } }],
  })
  expect((await loadMessages())[0]).toMatchObject({ type: 2, resType: '40', from: { userId: post.userId } })
})
