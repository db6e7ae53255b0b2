/*
 * Downloads pictures and videos through the real code, with a fake Android host on the window that
 * records the urls it is handed. Each test picks the surroundings, app or browser and plan with or
 * without mark, and then checks the host, the app's download count, the toasts and the video
 * queue. The state is shared and therefore reset before each test.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import english from '../../../translations/en-US.json'

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>
const host = { downloadImage: vi.fn(), downloadVideo: vi.fn() }
const onTriggerShare = vi.fn()

async function loadClient() {
  const { useCreditsStore } = await import('#/account/useCreditsStore')
  const { platform } = await import('#/foundation/platform/platform')
  const { liveApps } = await import('#/domain/apps/liveApps')
  const { useToastStore } = await import('#/foundation/util/Toast')
  const { appImageUrl } = await import('#/foundation/media/assetUrls')
  const { downloadResult } = await import('./downloadResult')
  const { videoDownloadQueueStore } = await import('./videoDownloadQueueStore')
  return {
    useCreditsStore,
    platform,
    liveApps,
    useToastStore,
    appImageUrl,
    downloadResult,
    videoDownloadQueueStore,
  }
}

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
  await page.signIn('free@example.com')
  Object.assign(window, { AndroidInterface: host })
})
afterAll(() => page.close())

const APP = { id: 'app', downloadTotal: 0 }
/** Downloads of the app's results since the last look. */
function takeCount() {
  const { downloadTotal } = client.liveApps.read(APP)
  // Sets the total back to zero, so the next look sees only newer downloads.
  client.liveApps.set(APP.id, { downloadTotal: 0 })
  return downloadTotal
}

beforeEach(() => {
  vi.clearAllMocks()
  // Called for its reset; the number is not needed.
  takeCount()
  page.platform.faults.clear()
  client.useToastStore.setState({ notices: [] })
  client.videoDownloadQueueStore.setState({ videoDownloadQueue: [] })
  use({ isInApp: true, noWatermark: false })
})

/**
 * The device is a phone throughout, which matters for the offer to share: in the app it then
 * follows an unmarked picture too.
 */
function use({ isInApp, noWatermark }: { isInApp: boolean; noWatermark: boolean }) {
  Object.assign(client.platform, { isInApp, isPhone: true, isMobile: true })
  client.useCreditsStore.setState(({ userBenefits }) => ({ userBenefits: { ...userBenefits, noWatermark } }))
}

function download(isVideo: boolean) {
  // In this world a picture with a cover is a video.
  const image = Object.values(page.platform.world.images).find(({ cover }) => Boolean(cover) === isVideo)
  if (!image) throw new Error('The world has no such picture')
  const imageSrc = client.appImageUrl(image.appId, image.appVersionId, image.image)
  // The size query must not reach the host: downloadResult cuts the url at the question mark
  // before it chooses a file name or adds a mark.
  return client.downloadResult({
    imageSrc: `${imageSrc}?size=small`,
    imageId: image.id,
    app: APP,
    onTriggerShare,
  })
}
const notices = () => client.useToastStore.getState().notices.map(({ content }) => content)

test('a picture is handed to the host with the mark, unless the plan takes it away', async () => {
  await download(false)
  expect(host.downloadImage.mock.lastCall?.[0]).toMatch(/\.jpg\?watermark/)
  use({ isInApp: true, noWatermark: true })
  await download(false)
  expect(host.downloadImage.mock.lastCall?.[0]).toMatch(/\.jpg$/)
  // Two downloads, two counts and two offers: the first for its mark, the second because the
  // device is a phone.
  expect([takeCount(), onTriggerShare.mock.calls.length]).toEqual([2, 2])
})

test("a phone's browser tells how to save a picture, and counts nothing", async () => {
  use({ isInApp: false, noWatermark: false })
  await download(false)
  expect(notices()).toEqual([english.ImageDetails_DownloadTips_Toast])
  // Showing the tip does not count as saving, so downloadResult returns before the count and the
  // offer.
  expect([takeCount(), onTriggerShare.mock.calls]).toEqual([0, []])
})

test('a video waits for its marked copy', async () => {
  await download(true)
  expect(host.downloadVideo.mock.lastCall?.[0]).toMatch(/\/marked-[^/]+\.mp4$/)
  expect(takeCount()).toBe(1)
  // The fake host never reports an end, so the entry is still loading although the download has
  // been counted.
  expect(client.videoDownloadQueueStore.getState().videoDownloadQueue).toMatchObject([{ isLoading: true }])
})

// The second column is isInApp. The first two faults hit the request for the marked copy; a
// browser asks for no such copy, so the third hits the file itself.
test.each([
  ['the server refuses the copy', true, { path: '/download', code: 5 }],
  ['the line is cut', true, { path: '/download', isSilent: true }],
  ['a browser cannot load the file', false, { path: '.mp4', status: 404 }],
])('nothing is saved or counted when %s', async (_, isInApp, fault) => {
  use({ isInApp, noWatermark: false })
  // Five times, so that a repeated request meets the same fault; what is left over is cleared
  // before the next test.
  page.platform.faults.order({ ...fault, times: 5 })
  await download(true)
  expect(host.downloadVideo).not.toHaveBeenCalled()
  expect(takeCount()).toBe(0)
  expect(notices()).toContain(english.Video_Download_Timeout_Toast)
  // The failed entry must leave the queue, or the download button of that video would keep
  // turning.
  expect(client.videoDownloadQueueStore.getState().videoDownloadQueue).toEqual([])
})
