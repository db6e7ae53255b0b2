/*
 * Shares things through the real actions on a simulated platform, then reads the result from a
 * fake clipboard, the popup stack, the toasts and the world's counters. The modules are loaded
 * once and shared by the tests, so storage, toasts, mocks and the platform flag are reset before
 * each one. The helpers return a share that is still running, which lets a test act before it
 * ends.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import english from '../../../translations/en-US.json'

let page: ClientPage
let userId: string
let client: Awaited<ReturnType<typeof loadClient>>
const writeText = vi.fn(async (_text: string) => {})

async function loadClient() {
  const { useUserStore } = await import('#/account/useUserStore')
  const { ShareInfoCodec } = await import('#/analytics/visitor/ShareInfoCodec')
  const { platform } = await import('#/foundation/platform/platform')
  const { usePopupStackStore } = await import('#/navigation/popupStack')
  const { useToastStore } = await import('#/foundation/util/Toast')
  const { trackRecorder } = await import('#/analytics/context/trackRecorder')
  const { EventLogger } = await import('#/analytics/queue/EventLogger')
  const { createShareActions } = await import('./createShareActions')
  return {
    ...{ useUserStore, ShareInfoCodec, platform, usePopupStackStore, useToastStore },
    ...{ trackRecorder, EventLogger, createShareActions },
  }
}

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
  userId = await page.signIn('free@example.com')
  // The fake has no write method, so copyWhenReady takes its fallback and waits for the text
  // before copying it.
  Object.defineProperty(navigator, 'clipboard', { value: { writeText } })
})
afterAll(() => page.close())

// Clearing the storage also lets the same picture count again: without that, the last test would
// find no click, since a click is tracked only for a share that counts.
beforeEach(() => {
  vi.clearAllMocks()
  localStorage.clear()
  client.platform.isInApp = false
  client.useToastStore.setState({ notices: [] })
})

const notices = () => client.useToastStore.getState().notices.map(({ content }) => content)
/**
 * The copied text is a sentence, a line break and the link, so the link is the second piece. When
 * nothing was copied, the URL constructor throws and the test fails.
 */
const copiedLink = () => new URL(writeText.mock.lastCall?.[0].split('\n')[1] ?? '')

/**
 * The slash in the id shows whether the path is escaped. A poster opens the share sheet in the app
 * and is copied elsewhere; other ways are copied in both.
 */
function shareImage(shareWay = 'poster') {
  const [image] = Object.values(page.platform.world.images)
  const inEffect = vi.fn()
  const options = { imageId: 'a/b', longId: image.id, shareWay, shareOrigin: 'history', inEffect }
  return { image, inEffect, done: client.createShareActions().shareImage(options) }
}

test('a copied link says who shared what, and nothing that opens the account of a guest', async () => {
  client.platform.isInApp = true
  localStorage.setItem('device_id', 'the key of a guest')
  client.useUserStore.setState(({ userState }) => ({ userState: { ...userState, tourist: true } }))
  await shareImage('copyUrl').done
  const link = copiedLink()
  expect([link.pathname, link.searchParams.get('source')]).toEqual(['/i/a%2Fb', 'share'])
  const token = await client.ShareInfoCodec.decrypt(link.searchParams.get('share_token') ?? '')
  // An exact comparison: a further field in the token, such as the guest's key, would fail it.
  expect(token).toEqual({
    type: 'image',
    user_id: userId,
    invite_code: expect.any(String),
    shareOrigin: 'history',
  })
  expect(notices()).toEqual([english.Business_Share_Copy_Toast])
})

test('a page that was opened by a shared link is shared with a new token', async () => {
  const { href } = window.location
  window.history.replaceState(null, '', '/invite?tab=friends&source=share&share_token=old#top')
  await client.createShareActions().shareInvitationPage({ userId: '7' })
  // Puts the address back before the expectations, so a failing one does not leave the page
  // elsewhere.
  window.history.replaceState(null, '', href)
  const { pathname, searchParams, hash } = copiedLink()
  expect([pathname, searchParams.get('tab'), hash]).toEqual(['/invite', 'friends', '#top'])
  // Looks at all values of the name, since an old token could also survive beside the new one.
  expect(searchParams.getAll('share_token')).not.toContain('old')
  await client.createShareActions().sharePersonalPage({ userId: '7' })
  expect(copiedLink().pathname).toBe('/user/7')
})

test('the Android app offers where to send it', async () => {
  client.platform.isInApp = true
  await shareImage().done
  expect(writeText).not.toHaveBeenCalled()
  // The sheet receives the whole text under shareUrl, sentence and line break included, not the
  // bare link.
  expect(client.usePopupStackStore.getState().stack.at(-1)?.props).toMatchObject({
    type: 'image',
    shareUrl: expect.stringContaining('\n'),
  })
})

test('a share counts once a day; when the counter fails it stays shared and counts the next time', async () => {
  page.platform.faults.order({ path: '/share', code: 5, times: 1 })
  const first = shareImage()
  // Read before the share is awaited, when the server has not yet been asked to count it.
  const before = first.image.shareTotal
  await first.done
  expect([first.image.shareTotal - before, first.inEffect.mock.calls.length]).toEqual([0, 0])
  expect(notices()).toEqual([english.Business_Share_Copy_Toast])
  // Two shares at once add one: the second finds the first still being counted, or already
  // flagged. The later one adds nothing, so the total rises from 0 to 1.
  await Promise.all([shareImage().done, shareImage().done])
  await shareImage().done
  expect(first.image.shareTotal - before).toBe(1)
})

test('a share tells where it was pressed, not where its user is once it counts', async () => {
  const { EventLogger, trackRecorder } = client
  const record = vi.spyOn(EventLogger, 'addEventToQueue')
  Object.assign(trackRecorder.source, { location1: 'discover', location2: 'explore' })
  const { done } = shareImage()
  // The share is still under way here; its click was described before its first await and keeps
  // the earlier places.
  Object.assign(trackRecorder.source, { location1: 'studio', location2: 'emoji' })
  await done
  const [share] = record.mock.calls.filter(([{ action }]) => action === 'share_button_click')
  expect(share?.[0].properties).toMatchObject({ location1: 'discover', location2: 'explore' })
})
