// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { readResult } from '#/domain/runs/model/readResult'
import { SourceType } from '#/domain/runs/model/taskTypes'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { describeImageShare } from './describeImageShare'

const TOOL_FILE = 'assets/atomic_power/res/r.png'

// The first two rows expect the file's own `path`. The last has none, so its path is built from
// app, version and image: 'a', 'v' and 'r.png' give 'assets/images/app_a/v/r.png'.
test.each([
  ['a cut-out', { sourceType: SourceType.SEGMENT, path: TOOL_FILE }, TOOL_FILE],
  ['a sharpened picture', { sourceType: SourceType.ENHANCE_RESOLUTION, path: TOOL_FILE }, TOOL_FILE],
  ["an app's picture", { sourceType: 0, appId: 'a', appVersionId: 'v' }, 'assets/images/app_a/v/r.png'],
])('%s is shared with its picture', (_, fields, file) => {
  const picture = readResult({ id: 'i', image: 'r.png', ...fields } as ResultImage)
  // Compares the end only, so the host doesn't matter; the added slash makes the match begin at a
  // whole folder name.
  expect(describeImageShare(picture).imageSrc?.endsWith(`/${file}`)).toBe(true)
})
