/*
 * Runs usePostDetail against a test platform to check that an open post follows changes made
 * elsewhere. One client page serves both tests, and openPost gives each a loaded post to start
 * from. The second test deletes a post from the shared world, so a test added after it finds a
 * different first post.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import type { ShortId } from '#/foundation/api/records/common'
import { renderHook } from '#/foundation/renderView.fixture'
import { TestClient } from '../../../../platform/serving/testClient'

let page: ClientPage

beforeAll(async () => {
  page = await openClientPage()
})
afterAll(() => page.close())

async function openPost() {
  // Imported at the call rather than at the top, so the module loads after beforeAll has opened
  // the page.
  const { usePostDetail } = await import('./usePostDetail')
  const { id, shortId, userId } = Object.values(page.platform.world.posts)[0]
  // Each render writes the hook's latest post here, so tests must read current.post anew instead
  // of keeping a copy.
  const current: { post?: ReturnType<typeof usePostDetail>['post'] } = {}
  await renderHook(() => {
    current.post = usePostDetail(shortId as ShortId).post
  })
  // The first render has no post, as nothing was preloaded; this waits for the answer.
  await vi.waitFor(() => expect(current.post).toBeDefined())
  return { id, userId, current }
}

test('whoever signs in on a post finds the heart that they gave it before', async () => {
  const { id, userId, current } = await openPost()
  expect(current.post?.isLiked).toBe(false)
  // A second client gives the heart, so the page can't know of it until it asks again. Signing in
  // on the page changes the user id, which triggers that request.
  const elsewhere = new TestClient(page.url)
  await elsewhere.signIn('free@example.com')
  await elsewhere.ask(`POST /api/resources/v1/posts/${id}/like`, { addition: true, userId })
  await page.signIn('free@example.com')
  await vi.waitFor(() => expect(current.post?.isLiked).toBe(true))
})

test('a card leaves its list when its post turns out to be deleted', async () => {
  const { usePostDetail } = await import('./usePostDetail')
  const { livePosts } = await import('#/domain/posts/livePosts')
  const { current } = await openPost()
  const card = current.post
  if (!card) throw new Error('no post')
  // Removed behind the page's back: the card still looks alive until the hook below asks for it.
  delete page.platform.world.posts[card.id]
  // The card goes in as the preloaded post, since it is the preloaded one that gets removed from
  // the live posts when the server has none.
  await renderHook(() => usePostDetail(card.shortId, card))
  await vi.waitFor(() => expect(livePosts.readAll([card])).toEqual([]))
})
