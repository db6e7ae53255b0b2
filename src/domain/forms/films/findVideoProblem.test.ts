// @vitest-environment happy-dom
import { beforeAll, expect, test, vi } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { examineFilm, type FilmUse, findVideoProblem } from './findVideoProblem'

const MIB = 1024 * 1024
const FINE = { name: 'walk.mp4', type: 'video/mp4', size: 50 * MIB, duration: 30, width: 1920, height: 1080 }
/**
 * The film that the stubbed video element reports. A test must set it before it calls the code
 * under test, as the element copies it when it is created.
 */
let asked = FINE

i18n.init('en-US', english)
beforeAll(() => {
  URL.createObjectURL = () => 'blob:video'
  URL.revokeObjectURL = () => {}
  // Outside a browser nothing reads a video.
  const createElement = document.createElement.bind(document)
  vi.spyOn(document, 'createElement').mockImplementation((name: string) => {
    const video = createElement(name) as HTMLVideoElement
    const { duration, width: videoWidth, height: videoHeight } = asked
    // Own properties on the element hide those of its prototype, so `readMetadata` reads these
    // numbers without any real video.
    for (const [key, value] of Object.entries({ duration, videoWidth, videoHeight }))
      Object.defineProperty(video, key, { value })
    // The event has to come later: `readMetadata` sets its handler only after `createElement` has
    // returned. Fired at once, it would find no handler, and the promise would never settle.
    setTimeout(() => video.onloadedmetadata?.(new Event('loadedmetadata')))
    return video
  })
})

/**
 * The part of a text before its first placeholder, as the answer has a number where the
 * translation has braces.
 */
const start = (text: string) => text.split('{')[0]

// The limits themselves are allowed: 50 MiB, 30 seconds and a longer side of 1920 pass, while
// 52,428,801 bytes, 30.01 seconds or 1921 lines do not.
test.each([
  ['everything at its limit', {}, undefined],
  ['an ending in capitals', { name: 'WALK.MOV', type: 'video/quicktime' }, undefined],
  ['a film without a type', { type: '' }, english.FaceSwap_UploadFormatRestrict_Text],
  ['another kind of film', { name: 'walk.webm' }, english.FaceSwap_UploadFormatRestrict_Text],
  ['one byte too much', { size: 50 * MIB + 1 }, start(english.FaceSwap_Video_Size_Error)],
  ['a moment too much', { duration: 30.01 }, start(english.FaceSwap_Video_Duration_Error)],
  ['too many lines', { width: 1080, height: 1921 }, start(english.FaceSwap_Video_Height_Error)],
  ['pictures that the browser cannot read', { width: 0, height: 0 }, english.FaceSwap_UploadVideo_Error],
])('%s', async (_, part, problem) => {
  asked = { ...FINE, ...part }
  const file = new File([], asked.name, { type: asked.type })
  // The size is only claimed, so no test has to allocate 50 MB.
  Object.defineProperty(file, 'size', { value: asked.size })
  const answer = await findVideoProblem(file)
  if (problem) expect(answer).toContain(problem)
  else expect(answer).toBeUndefined()
})

// Both ends of a range count as inside: 5 seconds pass for "animate" and 4.9 do not. For "video" 5
// MB pass and 6 do not.
test.each([
  ['animate', 4.9, 1, true],
  ['animate', 5, 50, false],
  ['animate', 30.1, 1, true],
  ['video', 15, 5, false],
  ['video', 15.1, 1, true],
  ['video', 1, 6, true],
] satisfies [FilmUse, number, number, boolean][])(
  'for "%s", a film of %d seconds and %d MB',
  async (use, duration, mb, isRefused) => {
    asked = { ...FINE, duration }
    const file = new File([], asked.name, { type: asked.type })
    Object.defineProperty(file, 'size', { value: mb * MIB })
    const { problem } = await examineFilm(file, use)
    expect(problem !== undefined).toBe(isRefused)
    // The duration text may carry tags, which have to be gone from the answer. A film that passes
    // has no text to check.
    expect(problem ?? '').not.toContain('<')
  },
)
