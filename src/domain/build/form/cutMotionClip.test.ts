// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { needsClipUpload } from './cutMotionClip'

const RANGE = { startMs: 0, durationMs: 5000 }

// A stretch with a mediaData counts as cut unless isDirty is true. RANGE alone has no file names,
// and that is enough to ask for an upload.
test.each([
  ['the whole film', undefined, false],
  ['a stretch that was just chosen', { ...RANGE, isDirty: true }, true],
  ['one that was never cut', RANGE, true],
  ['one that is cut', { ...RANGE, mediaData: 'a.mp4', isDirty: false }, false],
  ['another one since', { ...RANGE, mediaData: 'a.mp4', isDirty: true }, true],
])('before a run, %s', (_, clip, isCut) => expect(needsClipUpload(clip)).toBe(isCut))
