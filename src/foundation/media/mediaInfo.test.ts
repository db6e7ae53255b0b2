// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { logger } from '#/foundation/log/logger'
import { loadLocal, saveLocal } from '#/foundation/storage/plainStorage'
import { parseJsonArray } from '#/foundation/util/parseJson'
import { decimalCommaTest, parsePriceText } from '#/foundation/util/priceText'
import { digestFile, fileToDataUrl } from './digestFile'
import { md5 } from './md5'
import { fileExtension, isVideoUrl, nearestAspectLabel } from './mediaInfo'

// The query is cut off before the ending is tested, so '/a.png?b.mp4' counts as a picture.
test('videos are told by their path', () => {
  const addresses = ['/a.MP4?x=1', '/a.gif', '/gravity.png', '/a.png?b.mp4', '']
  expect(addresses.map(isVideoUrl)).toEqual([true, true, false, false, false])
})

test('proportions go by the nearest label, the earlier one on a tie', () => {
  // 0.7 lies nearest to 3:4. 0.875 is exactly 0.125 away from both 3:4 and 1:1, and the strict
  // comparison keeps the earlier entry.
  const widths = [1000, 700, 875, 0]
  expect(widths.map(width => nearestAspectLabel(width, 1000))).toEqual(['1:1', '3:4', '3:4', ''])
})

test.each([
  ['US$ 4.99', 'US$', '4.99'],
  ['4,99 €', '€', '4,99'],
  ['Rp25.000', 'Rp', '25.000'],
  ['free', '', '0'],
])('the price %s is taken apart', (text, currency, priceAmount) => {
  expect(parsePriceText(text)).toEqual({ currency, priceAmount })
})

// True stands for a decimal point, despite the function's name. The amount settles what the text
// leaves open: '25.000' for 25000 can only hold a grouping point.
test.each([
  ['9,99', 9.99, false],
  ['9.99', 9.99, true],
  ['25.000', 25000, false],
  ['1.234,56', 1234.56, false],
  ['1,234.56', 1234.56, true],
])('the decimal mark of %s is known', (text, amount, isPoint) => {
  expect(decimalCommaTest(text, amount)).toBe(isPoint)
})

test('the digest of a file read in parts is that of its data URL', async () => {
  // More than one part of 786,432 bytes, and no multiple of three, so both the seam between parts
  // and the padding at the end are covered.
  const file = new File([new Uint8Array(1_000_001).fill(7)], 'a.mp4', { type: 'video/mp4' })
  expect(await digestFile(file)).toBe(await md5(await fileToDataUrl(file)))
  // A fixed digest, since the comparison above would also hold if both sides were wrong in the
  // same way.
  expect(await md5('abc')).toBe('900150983cd24fb0d6963f7d28e17f72')
})

test('file extensions keep their letter case', () => {
  expect(['photo.JPG', 'archive.tar.gz', 'name', ''].map(name => fileExtension(name))).toEqual([
    'JPG',
    'gz',
    null,
    undefined,
  ])
})

test('damaged storage and texts stop nobody', () => {
  vi.spyOn(logger, 'error').mockImplementation(() => {})
  const onError = vi.fn()
  localStorage.setItem('damaged', '{')
  // An object that contains itself cannot be turned into JSON.
  const circular: { self?: unknown } = {}
  circular.self = circular
  saveLocal('circular', circular, onError)
  expect([loadLocal('damaged', '[]', onError), loadLocal('missing'), loadLocal('missing', '{}')]).toEqual([
    undefined,
    [],
    {},
  ])
  // Only the circular save and the damaged load were given `onError`.
  expect(onError).toHaveBeenCalledTimes(2)
  expect(['', '{}', '{', '[1,2]'].map(text => parseJsonArray(text))).toEqual([[], [], [], [1, 2]])
})
