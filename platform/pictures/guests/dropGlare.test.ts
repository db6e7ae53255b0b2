/*
 * Paints a strip of wall into the figure beside the head and checks whether dropGlare takes it
 * out.
 */
import { expect, test } from 'vitest'
import { dropGlare } from './dropGlare'
import { createTestPhoto } from './testPhoto'

// White hair has (228 - 222) / 228 = 0.03 of colour, under 0.3, so dropGlare changes nothing.
test.each([
  ['brown hair', '#7a4a26', 0],
  ['white hair', '#e4e2de', 1],
])('a bright wall that was taken for a lock of %s goes, a pale face never', (_, hair, lock) => {
  const photo = createTestPhoto({ hair, skin: '#e9e2dc', ground: '#f0eee8' })
  const { width, figure } = photo.seen
  for (let row = 130; row < 160; row++) figure.fill(1, row * width + 222, row * width + 232)
  const { seen } = dropGlare(photo)
  expect([145 * width + 227, 100 * width + 150, 150 * width + 185].map(pixel => seen.figure[pixel])).toEqual([
    lock,
    1,
    1,
  ])
})
