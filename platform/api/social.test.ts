/*
 * Checks likes, follows, comments and paged lists as two signed-in users see them, the owner and a
 * visitor. Each test gets a newly started platform, since nearly all of them change counts or
 * lists that another would read. What one client does is then checked through the replies or
 * messages that a client receives, and in one case directly in the platform's world.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { Publication } from '#/foundation/api/records/apps'
import type { ListPage } from '#/foundation/api/records/common'
import type { Comment, Message, Post } from '#/foundation/api/records/posts'
import { TestClient } from '../serving/testClient'
import { type StartedPlatform, startPlatform } from '../startPlatform'

/**
 * Kept as text because a number of this size can't be held exactly in JavaScript.
 */
const DUO = '1840000000000000028'

let started: StartedPlatform
let owner: TestClient
let visitor: TestClient
let ownerId: string

beforeEach(async () => {
  started = await startPlatform({ hasSimplePictures: true })
  owner = new TestClient(started.url)
  visitor = new TestClient(started.url)
  ownerId = await owner.signIn('plus@example.com')
  await visitor.signIn('free@example.com')
})
afterEach(async () => {
  owner.close()
  visitor.close()
  await started.close()
})

test('a like counts once, and its author hears of it', async () => {
  // Joining the room and starting to wait must come before the like, or its message could pass
  // unheard.
  await owner.joinRoom('message_profile', ownerId)
  const told = owner.waitFor<{ All: number }>('message_unread_count')
  // Loaded as the visitor, because isFavored depends on who asks.
  const load = async () => (await visitor.ask<Publication>(`GET /api/community/v1/publications/${DUO}`)).data
  const { favoriteTotal } = await load()
  const like = (addition: boolean) =>
    visitor.ask(`POST /api/community/v1/publications/${DUO}/favorite?addition=${addition}`)
  await like(true)
  // The second like must change nothing, which is why the total below is expected to rise by 1 and
  // not by 2.
  await like(true)
  expect(await load()).toMatchObject({ isFavored: true, favoriteTotal: favoriteTotal + 1 })
  expect((await told).data.All).toBe(8)
  const messages = await owner.ask<ListPage<Message>>('GET /api/interaction/v1/message/list?type=1')
  expect(messages.data.list[0]).toMatchObject({
    resType: '10',
    from: { userName: 'Robin Teapot' },
    readState: 0,
  })
  // Taking back one like has to restore the old total, although like was asked for twice.
  await like(false)
  expect(await load()).toMatchObject({ isFavored: false, favoriteTotal })
})

test('follows are told from both sides', async () => {
  const follow = (client: TestClient, id: string, addition = true) =>
    client.ask<{ relationType: number }>(`POST /api/interaction/v1/follow/${id}`, { addition })
  const visitorId = '1810000000000000102'
  // The number is told from the caller's side: 20 when the caller follows, 30 when both follow
  // each other, and 10 when just the other one does. The three steps build on each other, so their
  // order matters.
  expect((await follow(visitor, ownerId)).data.relationType).toBe(20)
  expect((await follow(owner, visitorId)).data.relationType).toBe(30)
  expect((await follow(visitor, ownerId, false)).data.relationType).toBe(10)
})

test('a comment goes with its replies, and only its author or host may take it away', async () => {
  const create = async (client: TestClient, content: string, replyCommentId?: string) => {
    // For a comment that answers no other, replyCommentId is undefined and drops out of the JSON
    // body.
    const body = { objId: DUO, objType: 11, content, replyCommentId }
    return (await client.ask<{ comment: Comment }>('POST /api/interaction/v1/comment/create', body)).data
      .comment
  }
  const list = () =>
    visitor.ask<ListPage<Comment>>(`GET /api/interaction/v1/comment/list?objType=11&objId=${DUO}&pageSize=50`)
  const before = (await list()).data.list.length
  const comment = await create(visitor, 'Which sofa?')
  // The roles are crossed on purpose: the visitor writes the comment and the owner the reply, so
  // each can be tried on what the other wrote.
  const reply = await create(owner, 'The green one', comment.id)
  expect((await list()).data.list[0]).toMatchObject({
    id: comment.id,
    replyCount: 1,
    subComments: [{ id: reply.id }],
  })
  // Having written the comment above it gives the visitor no right to the reply.
  expect((await visitor.ask(`DELETE /api/interaction/v1/comment/${reply.id}`)).code).toBe(20003)
  // The owner didn't write this comment and may remove it as the host of the publication.
  await owner.ask(`DELETE /api/interaction/v1/comment/${comment.id}`)
  expect((await list()).data.list).toHaveLength(before)
  // The list shows replies inside their comment, so its length can't tell whether the reply is
  // gone; the world can.
  expect(started.platform.world.comments[reply.id]).toBeUndefined()
})

test('lists show every post once, in pages', async () => {
  const total = started.platform.catalogue.posts.posts.length
  const ids: string[] = []
  // Each round hands the lastValue of the page before to the next request, beginning with an empty
  // one, until a page says that there are no more.
  for (let lastValue = '', hasMore = true; hasMore; ) {
    const query = new URLSearchParams({ sortType: '2', pageSize: '60', lastValue })
    const { data } = await visitor.ask<ListPage<Post>>(`GET /api/resources/v1/posts/list?${query}`)
    ids.push(...data.list.map(({ id }) => id))
    ;({ lastValue, hasMore } = data.page)
  }
  // Both numbers are needed: if one post came twice and another were missing, the plain length
  // would still be right.
  expect([ids.length, new Set(ids).size]).toEqual([total, total])
})

test('the curated feed ends on a full page, and the popular one goes on without repeats', async () => {
  const load = async (query: string) => {
    const path = `GET /api/community/v1/publications/applications/simple?${query}&pageSize=15`
    return (await visitor.ask<ListPage<Publication>>(path)).data
  }
  const first = await load('selected=true&sortType=11')
  const second = await load(`selected=true&sortType=11&lastValue=${first.page.lastValue}`)
  const popular = await load('selected=false&sortType=101')
  // The curated feed holds exactly two pages of 15, and the second must already say that it is the
  // last, so that no empty page follows.
  expect([first.page.hasMore, second.list.length, second.page.hasMore]).toEqual([true, 15, false])
  const ids = [first, second, popular].flatMap(({ list }) => list.map(({ id }) => id))
  // Three pages of 15 make 45 different ids, so the popular feed repeats nothing from the curated
  // one.
  expect(new Set(ids).size).toBe(45)

  // Another one takes the place of what the user doesn't want to see.
  const [{ resource, user }] = first.list
  const body = {
    type: 1,
    resourceId: resource.id,
    authorId: user.userId,
    feedbackType: 3,
    appOrigin: '20001',
  }
  await visitor.ask('POST /api/resources/v1/negative-feedback/save', body)
  const without = await load('selected=true&sortType=11')
  // With the first entry gone the others move up: places 1 to 15 of the old order, the last of
  // them taken from the former second page.
  expect(without.list.map(({ id }) => id)).toEqual(ids.slice(1, 16))
  // The second page is full again too, so the feed was filled up with another entry and didn't
  // shrink to 29.
  expect((await load(`selected=true&sortType=11&lastValue=${without.page.lastValue}`)).list).toHaveLength(15)
})
