import { afterAll, beforeAll, beforeEach, expect, onTestFinished, test } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import type { Publication } from '#/foundation/api/records/apps'
import { TestClient } from '../../../../platform/serving/testClient'

let page: ClientPage
let other: TestClient
let app: Publication
let client: Awaited<ReturnType<typeof loadClient>>

async function loadClient() {
  const { publicationApi } = await import('#/foundation/api/publicationApi')
  const { liveApps } = await import('#/domain/apps/liveApps')
  const { useToastStore } = await import('#/foundation/util/Toast')
  const { liveComments } = await import('./liveComments')
  const { createCommentStore } = await import('./useCommentStore')
  return { publicationApi, liveApps, useToastStore, liveComments, createCommentStore }
}

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
  await page.signIn('free@example.com')
  other = new TestClient(page.url)
  await other.signIn('plus@example.com')
})
afterAll(() => page.close())
beforeEach(async () => {
  page.platform.faults.clear()
  page.platform.world.comments = {}
  client.useToastStore.setState({ notices: [] })
  const { data } = await client.publicationApi.getUserApplication('boat7', { showCommentTotalNum: true })
  app = data
})

const notices = () => client.useToastStore.getState().notices.map(({ content }) => content)
const total = () => client.liveApps.read(app).commentTotalNum

function open(topIds: string[] = []) {
  const target = { relatedResourceId: app.id, relatedResourceType: 11, relatedAppId: app.resource.id }
  const store = client.createCommentStore({ ...target, topIds })
  const items = () => store.getState().comments.items
  return { ...store.getState(), store, items, texts: () => items().map(({ content }) => content) }
}

/** Somebody else writes meanwhile. */
async function write(content: string, replyCommentId?: string): Promise<string> {
  const body = { objId: app.id, objType: 11, content, replyCommentId }
  const { data } = await other.ask<{ comment: { id: string } }>(
    'POST /api/interaction/v1/comment/create',
    body,
  )
  return data.comment.id
}

test('a comment shows while it is on its way, counts once it stands, and comes only once', async () => {
  await write('Earlier')
  const { createComment, fetchList, items, texts } = open()
  const sending = createComment({ text: 'Mine' })
  expect(items()).toMatchObject([{ content: 'Mine', isPending: true }])
  expect(total()).toBe(0)
  // The first page comes meanwhile, and may or may not hold it.
  await Promise.all([sending, fetchList()])
  expect(await sending).toBe(true)
  expect(texts()).toEqual(['Mine', 'Earlier'])
  expect(items()[0].isPending).toBeUndefined()
  expect(total()).toBe(1)
})

test.each([
  { name: 'nothing but blanks', text: ' \n ', says: /Write something/ },
  { name: 'too much', text: 'a'.repeat(501), says: /too long/ },
  { name: 'a forbidden word', text: 'heil hitler', says: /these words/ },
])('$name is refused before it is sent', async ({ text, says }) => {
  const { createComment, items } = open()
  expect(await createComment({ text })).toBe(false)
  expect(notices()).toEqual([expect.stringMatching(says)])
  expect(items()).toEqual([])
})

test.each([
  { fault: { code: 20001, msg: 'Not today' }, says: 'Not today' },
  { fault: { isSilent: true }, says: expect.any(String) },
])('what the server refuses goes back with a word: $fault', async ({ fault, says }) => {
  const { createComment, items } = open()
  page.platform.faults.order({ path: 'comment/create', ...fault })
  expect(await createComment({ text: 'Mine' })).toBe(false)
  expect(items()).toEqual([])
  expect(notices()).toEqual([says])
  expect(total()).toBe(0)
})

test('what arrived stands once, though the line died before the answer', async () => {
  const { createComment, fetchList, items, texts } = open()
  await createComment({ text: 'Mine' })
  page.platform.faults.order({ path: 'comment/create', isAnswerLost: true })
  expect(await createComment({ text: 'Mine' })).toBe(true)
  expect([texts(), total()]).toEqual([['Mine', 'Mine'], 2])

  // Even the question for it gets no answer. By the time of the next try, the list shows it.
  const place = { replyId: items()[1].id }
  page.platform.faults.order({ path: 'comment/create', isAnswerLost: true })
  page.platform.faults.order({ path: 'reply/list', isSilent: true })
  expect(await createComment({ text: 'A <b>' }, place)).toBe(false)
  expect(total()).toBe(2)
  expect(await createComment({ text: 'A <b>' }, place)).toBe(true)
  await fetchList()
  expect(Object.keys(page.platform.world.comments)).toHaveLength(3)
  expect([items()[1].subComments.length, total()]).toEqual([1, 3])
})

test('what is still on its way is not sent again, whatever the clock of the phone says', async () => {
  await page.platform.moveClock(-300_000)
  onTestFinished(() => page.platform.moveClock(0))
  const { createComment, texts } = open()
  await createComment({ text: 'Earlier' })
  page.platform.faults.order({ path: 'comment/create', isAnswerLost: true, waitMs: 300 })
  const sent = [createComment({ text: 'Mine' }), createComment({ text: 'Mine' })]
  expect(await Promise.all(sent)).toEqual([true, true])
  expect([texts(), total()]).toEqual([['Mine', 'Earlier'], 2])
  expect(Object.keys(page.platform.world.comments)).toHaveLength(2)
})

test('a thread unfolds page by page, and answers stand after what they answer', async () => {
  const rootId = await write('Which harbour?')
  for (let number = 1; number <= 9; number++) await write(`${number}`, rootId)
  const { fetchList, fetchReplyList, createComment, items } = open()
  await fetchList()
  const replies = () => items()[0].subComments.map(({ content }) => content)
  expect(replies()).toEqual(['1', '2'])
  const [first] = items()[0].subComments
  await createComment({ text: 'to 1' }, { replyId: first.id, parentId: rootId })
  await createComment({ text: 'to all' }, { replyId: rootId })
  page.platform.faults.order({ path: 'reply/list', isSilent: true })
  await fetchReplyList(rootId)
  expect(items()[0]).toMatchObject({ subCommentLoading: false, replyCount: 11 })
  await fetchReplyList(rootId)
  await fetchReplyList(rootId)
  expect(replies()).toEqual(['to all', '1', 'to 1', ...'23456789'])
  expect(items()[0].subCommentHasMore).toBe(false)
})

test('a comment takes its replies along, also those that were never shown', async () => {
  const store = open()
  await store.createComment({ text: 'Mine' })
  const [{ id }] = store.items()
  for (let number = 1; number <= 4; number++) await write(`${number}`, id)
  const { data } = await client.publicationApi.getUserApplication('boat7', { showCommentTotalNum: true })
  app = data
  const { fetchList, deleteComment, items, store: state } = open()
  await fetchList()

  page.platform.faults.order({ path: id, code: 20001, msg: 'Not today' })
  const refused = deleteComment(id)
  expect(state.getState().deletedIds).toEqual([id])
  await refused
  expect(state.getState().deletedIds).toEqual([])
  expect([notices(), total()]).toEqual([['Not today'], 5])

  await deleteComment(id)
  expect([items(), total()]).toEqual([[], 0])
})

test('a heart shows at once and goes back if it is refused', async () => {
  await write('Earlier')
  const { fetchList, likeComment, items } = open()
  await fetchList()
  const heart = () => client.liveComments.read(items()[0])
  page.platform.faults.order({ path: '/like', code: 20001, msg: 'Not today' })
  likeComment(items()[0])
  expect(heart()).toMatchObject({ isLiked: true, likeTotal: 1 })
  await expect.poll(notices).toEqual(['Not today'])
  expect(heart()).toMatchObject({ isLiked: false, likeTotal: 0 })
})

test.each([
  { deed: 'a heart', gone: 'reply', left: ['Root'] },
  { deed: 'an answer', gone: 'root', left: [] },
  { deed: 'a deletion', gone: 'root', left: [] },
])('$deed finds out that somebody has deleted the $gone meanwhile', async ({ deed, gone, left }) => {
  const rootId = await write('Root')
  const replyId = await write('Reply', rootId)
  const { data } = await client.publicationApi.getUserApplication('boat7', { showCommentTotalNum: true })
  app = data
  const { fetchList, likeComment, createComment, deleteComment, items, texts } = open()
  await fetchList()
  await other.ask(`DELETE /api/interaction/v1/comment/${gone === 'root' ? rootId : replyId}`)

  if (deed === 'a heart') likeComment(items()[0].subComments[0])
  else if (deed === 'an answer') await createComment({ text: 'Mine' }, { replyId, parentId: rootId })
  else await deleteComment(replyId, rootId)
  await expect.poll(() => [texts(), total()]).toEqual([left, left.length])
  expect(notices()).toEqual(['This comment is gone'])
})

test('what a message leads to stands first, with the answer that it is about', async () => {
  const rootId = await write('Old')
  for (const text of ['a', 'b']) await write(text, rootId)
  const replyId = await write('c', rootId)
  await write('New')
  const { fetchList, items } = open([replyId])
  await fetchList()
  expect(items()[0]).toMatchObject({ content: 'Old', subComments: [{ content: 'c' }, { content: 'a' }] })
  expect(notices()).toEqual([])

  await other.ask(`DELETE /api/interaction/v1/comment/${replyId}`)
  await open([replyId]).fetchList()
  expect(notices()).toEqual(['This comment is gone'])
})
