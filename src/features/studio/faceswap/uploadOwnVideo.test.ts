/*
 * Sends a small made-up video through uploadOwnVideo against the fixture's platform. The two steps
 * that need a browser's video support are replaced by mocks, while the rest of the path up to the
 * server's answer runs as it is. The signed-in page is shared, so the tests build on what the
 * platform already holds, and ordered faults are cleared after each one.
 */
import sharp from 'sharp'
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import english from '../../../../translations/en-US.json'

// Outside a browser videos have no pictures.
vi.mock('#/domain/forms/films/findVideoProblem', () => ({ findVideoProblem: async () => undefined }))
vi.mock('./takeFirstFrame', () => ({
  takeFirstFrame: async () => {
    // A real JPEG of 90 by 120, the size that the first test expects to find on the film.
    const picture = await sharp({ create: { width: 90, height: 120, channels: 3, background: 'teal' } })
      .jpeg()
      .toBuffer()
    return new File([new Uint8Array(picture)], 'firstFrame.jpg', { type: 'image/jpeg' })
  },
}))

let page: ClientPage
let upload: () => ReturnType<typeof import('./uploadOwnVideo')['uploadOwnVideo']>

beforeAll(async () => {
  page = await openClientPage()
  const { uploadOwnVideo } = await import('./uploadOwnVideo')
  const video = new File(['\0\0\0\x18ftypmp42'], 'walk.mp4', { type: 'video/mp4' })
  // Every call gets a signal of its own that is never aborted.
  upload = () => uploadOwnVideo(video, new AbortController().signal)
  await page.signIn('plus@example.com')
})
afterAll(() => page.close())
afterEach(() => page.platform.faults.clear())

test('the same video is sent once, and is a film of its own each time', async () => {
  // The awaits run one after the other, so the first video is already known when the second check
  // is made. Sent together, both could count as new.
  const [first, second] = [await upload(), await upload()]
  expect(first.template).toMatchObject({ width: 90, height: 120, source: 1 })
  expect(second.template?.url).toBe(first.template?.url)
  expect(second.template?.id).not.toBe(first.template?.id)
})

// The wording for 520002 has a placeholder for the number, so only the text before the brace is
// compared. 700001 has no wording of its own and shows the server's message.
test.each([
  [520002, english.FaceSwap_Video_Fps_Error.split('{')[0]],
  [520000, english.FaceSwap_UploadVideo_Error],
  [700001, 'Not today'],
])('what the server refuses with %i is explained', async (code, words) => {
  // The first request asks whether the video is known.
  page.platform.faults.order({ path: '/template/check', code: 0 })
  // The check is already provided for by the order above, so this refusal is left for the request
  // that makes the film.
  page.platform.faults.order({ path: '/v1/template', code, msg: 'Not today' })
  const { problem } = await upload()
  expect(problem).toContain(words)
})

test('a lost connection is not blamed on the video', async () => {
  page.platform.faults.order({ path: '/template/check', isSilent: true })
  // The answer holds the general text for trying again later, not the one for an unusable video.
  expect(await upload()).toEqual({ problem: english.Common_Try_Later_Toast })
})
