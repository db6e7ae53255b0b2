/*
 * Runs wearWorn on small made-up photos and checks both what it returns and when it declines with
 * undefined. The same guest serves each test, while the second photo changes: a person in other
 * clothes, one with long hair, or a faceless shape from layFlat. Colours are read back from the
 * raster at places measured from the face.
 */
import { expect, test } from 'vitest'
import type { Photo } from '../../sight/Seen'
import { createTestPhoto } from '../guests/testPhoto'
import { measureFace } from '../heads/measureFace'
import { wearWorn } from './wearWorn'

/** Something that lies on a table, `top` says how high it reaches in each column. */
function layFlat(top: (x: number) => number): Photo {
  const [width, height] = [300, 300]
  const figure = Float32Array.from({ length: width * height }, (_, pixel) => {
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    // Rows count downwards, so the shape fills what lies below its edge. With a top of 30, column
    // 150 is filled from row 31 on.
    return Math.abs(x - 150) < 100 && y > top(Math.abs(x - 150)) ? 1 : 0
  })
  const data = new Uint8Array(figure.length * 3)
  for (const [pixel, share] of figure.entries()) data.fill(share ? 40 : 200, pixel * 3, pixel * 3 + 3)
  return { raster: { data, width, height }, seen: { width, height, figure, fine: figure, faces: [] } }
}

const guest = createTestPhoto({ skin: '#7a4a30', clothes: '#3d8f4a' })

test('somebody wears the very clothes of another photo, and keeps their face', async () => {
  const dressed = (await wearWorn(guest, createTestPhoto({ skin: '#e8b795', clothes: '#b8232f' }))) as Photo
  const { raster, seen } = dressed
  expect(seen.faces).toHaveLength(1)
  const { eyes, chin, length } = measureFace(seen.faces[0])
  const read = (x: number, y: number) =>
    Array.from(raster.data.subarray((Math.round(y) * raster.width + Math.round(x)) * 3).slice(0, 3))
  const isLike = (colour: number[], other: number[]) =>
    colour.every((value, channel) => Math.abs(value - other[channel]) < 14)
  expect(isLike(read(chin[0], chin[1] + length * 1.6), [184, 35, 47])).toBe(true)
  expect(isLike(read(eyes[0], eyes[1] + length * 0.4), [122, 74, 48])).toBe(true)
})

test('long hair that hides them is not worn along', async () => {
  expect(await wearWorn(guest, createTestPhoto({ hair: '#2a1a14', clothes: '#dfe4ea' }))).toBeUndefined()
})

// The collar dips to row 70 near the middle and rises to row 35 beside it; the book's edge stays
// level.
test.each([
  ['a shirt with a collar is worn', (aside: number) => (aside < 30 ? 70 : 20 + aside / 2), true],
  ['a book is not', () => 30, false],
])('of what lies flat, %s', async (_, top, isWorn) => {
  expect(Boolean(await wearWorn(guest, layFlat(top)))).toBe(isWorn)
})
