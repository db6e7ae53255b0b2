/*
 * Checks the order of the home page's blocks and which slides of a carousel exist. Each case of
 * the first table reads the merged blocks back as a string of ids; the slide table runs the
 * isSlideNear of the ui-kit and compares the indexes that pass.
 */
import { expect, test } from 'vitest'
import type { VavuzeBlock } from '#/foundation/api/records/apps'
import { isSlideNear } from '#/ui-kit/lists/isSlideNear'
import { arrangeBlocks } from './arrangeBlocks'

const row = (id: string, weight: unknown) => ({ id, weight, type: '1' }) as VavuzeBlock
const banner = (id: string, position: number) => ({ id, position, type: '2' }) as VavuzeBlock

test.each([
  ['rows by weight, banners between them', [row('B', 9), row('A', '10'), row('C', 1)], 'xAByC'],
  ['text is compared as numbers', [row('1', '9'), row('2', '100'), row('3', '10')], 'x23y1'],
  ['banners alone keep their order', [], 'xy'],
])('%s', (_, topicLists, order) => {
  // The banners come in reverse, so they must be sorted first. Then x goes in at 0, and y, with
  // position 2, at index 3, because x already stands before the rows.
  const blocks = arrangeBlocks({ topicLists, bannerLists: [banner('y', 2), banner('x', 0)] })
  expect(blocks.map(({ id }) => id).join('')).toBe(order)
})

// Twelve slides keep both ends wherever the carousel stands; four exist all at once.
test.each([
  [12, 0, [0, 1, 2, 11]],
  [12, 4, [0, 1, 2, 3, 4, 5, 6, 11]],
  [12, 6, [0, 4, 5, 6, 7, 8, 11]],
  [12, 7, [0, 5, 6, 7, 8, 9, 10, 11]],
  [4, 0, [0, 1, 2, 3]],
])('of %i slides at %i exist %o', (count, current, shown) => {
  const slides = Array.from({ length: count }, (_, index) => index)
  expect(slides.filter(index => isSlideNear(index, current, count))).toEqual(shown)
})
