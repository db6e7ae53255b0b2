// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { getPosterScale, nearestSizeKey, parseSizeTag } from './resultSize'

i18n.init('en-US', english)

// 1024/576 is about 1.78, exactly 16:9; posters lack that ratio, and 2 is nearer than 4/3. For 0*0
// the ratio is NaN, no distance compares as smaller, and the first key stays.
it.each([
  ['size:1024*576', 'size_16_9', '2_1'],
  ['size:704*1024', 'size_3_4', '3_4'],
  ['size:576*1024', 'size_9_16', '1_2'],
  ['seed:5', 'size_1_1', '1_1'],
  ['size:0*0', 'size_1_1', '1_1'],
])('finds the shape of "%s"', (tag, sizeKey, posterScale) => {
  const { width, height } = parseSizeTag(tag)
  expect(nearestSizeKey(width, height)).toBe(sizeKey)
  expect(getPosterScale({ width, height })).toBe(posterScale)
})
