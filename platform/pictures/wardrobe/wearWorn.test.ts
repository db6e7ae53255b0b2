import { expect, test } from 'vitest'
import type { Photo } from '../../sight/Seen'
import { createTestPhoto } from '../guests/testPhoto'
import { measureFace } from '../heads/measureFace'
import { wearWorn } from './wearWorn'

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
