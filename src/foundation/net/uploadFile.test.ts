// @vitest-environment happy-dom

import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { startPlatform } from '../../../platform/startPlatform'
import english from '../../../translations/en-US.json'

/**
 * Kept for the whole run: beforeAll opens its realtime rooms and afterAll closes it. The modules
 * below are imported dynamically because static imports would be evaluated before this line.
 */
const started = await startPlatform()
// Only now: as it loads, the client takes the address of the realtime connection from the page.
await import('#/phone/wire')
const { accountApi } = await import('#/foundation/api/accountApi')
const { i18n } = await import('#/foundation/i18n/i18n')
const { logger } = await import('#/foundation/log/logger')
const { useToastStore } = await import('#/foundation/util/Toast')
const { uploadApi } = await import('./uploadApi')
const { uploadFile } = await import('./uploadFile')

const MP4_START = [0, 0, 0, 24, ...new TextEncoder().encode('ftypmp42')]
/**
 * Videos are sent unchanged, so the digest depends on these bytes alone: equal content gives equal
 * digests, whatever the name.
 */
const video = (content: string, name = 'clip.mp4') =>
  new File([new Uint8Array(MP4_START), content], name, { type: 'video/mp4' })
const part = { startMs: 0, durationMs: 5000 }

const readToasts = () => useToastStore.getState().notices.map(({ content }) => content)

// The login is checked here, so that a failed one stops the run at its cause and not in some
// upload.
beforeAll(async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {})
  vi.spyOn(logger, 'error').mockImplementation(() => {})
  i18n.init('en-US', english)
  // Outside a browser the realtime connection carries no session, so the rooms are open to all.
  Object.assign(started.platform.realtime, { mayJoin: () => true })
  const reply = await accountApi.postLogin({ deviceId: 'upload-test' }, 'tourist')
  expect(reply.code).toBe(0)
})
afterAll(() => started.close())
// The toast store outlives a test, and the refusal test expects exactly one notice.
beforeEach(() => useToastStore.setState({ notices: [] }))

// The first call finds no stored file and sends it; the second is answered by the lookup of the
// digest, hence "duplicate".
test('a file that the server knows is not sent again', async () => {
  const onUploadResult = vi.fn()
  const first = await uploadFile(video('same'), '1', { mediaType: 'video', onUploadResult })
  const second = await uploadFile(video('same'), '1', { mediaType: 'video', onUploadResult })
  expect(second).toEqual(first)
  expect(onUploadResult.mock.calls).toEqual([['success'], ['duplicate']])
})

// Both jobs listen for the same event, so inTurn holds the second back until the first has
// settled.
test('two motion videos at once each get their own answer', async () => {
  const options = { mediaType: 'videoAnimate', motionVideoParams: part } as const
  const [first, second] = await Promise.all([
    uploadFile(video('one'), '1', options),
    uploadFile(video('two'), '1', options),
  ])
  expect(first).not.toEqual(second)
  // This time the lookup by digest and video part answers. Had the two answers been swapped above,
  // the files would differ here.
  expect(await uploadFile(video('one'), '1', options)).toEqual(first)
  expect(await uploadFile(video('two'), '1', options)).toEqual(second)
})

// The request only yields a task id; the faces arrive as a message in the room of that id.
test('the faces of a picture come when the server has found them', async () => {
  const answer = await uploadApi.annotateMask({ path: 'assets/world/photos/', imageUrl: 'globe.jpg' })
  expect(answer.data.images).toHaveLength(1)
})

test('a refusal says why and carries its code', async () => {
  const onUploadComplete = vi.fn()
  const refused = video('no', 'forbidden.mp4')
  expect(await uploadFile(refused, '1', { mediaType: 'video', onUploadComplete })).toMatchObject({
    refused: { code: 700106 },
  })
  // Called once, with false and no file name.
  expect(onUploadComplete.mock.calls).toEqual([[false]])
  expect(readToasts()).toEqual([english.Upload_ReferenceImage_Toast])

  // Plain text under a video's name and type. As a motion video it takes the path of
  // uploadImageAsync, and the reason comes from the table in uploadErrors.
  const noVideo = new File(['text'], 'a.mp4', { type: 'video/mp4' })
  const result = await uploadFile(noVideo, '1', {
    mediaType: 'videoAnimate',
    motionVideoParams: part,
  })
  expect(result).toMatchObject({ refused: { code: 520000, reason: 'VIDEO_REQUIREMENT_ERROR' } })
})
