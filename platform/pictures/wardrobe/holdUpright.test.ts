/*
 * Tilts the test photo by a known angle, lets holdUpright straighten it, and checks that the face
 * points it returns still match the pixels.
 */
import { expect, test } from 'vitest'
import { createTestPhoto } from '../guests/testPhoto'
import { turnPhoto } from '../guests/turnPhoto'
import { measureFace } from '../heads/measureFace'
import { holdUpright } from './holdUpright'

test.each([30, -30, 4])('a head that leans by %i degrees comes almost upright, with its face', async lean => {
  const tilted = turnPhoto(createTestPhoto(), -lean)
  const { raster, seen } = await holdUpright(tilted, tilted.seen.faces[0])
  const { eyes, chin, lean: left } = measureFace(seen.faces[0])
  expect(Math.abs(left)).toBeLessThan(14)
  // For a lean of 4 the limit of 14 alone would let the head end up more tilted than before; this
  // allows 5 at most.
  expect(Math.abs(left)).toBeLessThanOrEqual(Math.abs(lean) + 1)
  const cheek = [eyes[0] - (chin[1] - eyes[1]) * 0.2, eyes[1] + (chin[1] - eyes[1]) * 0.4].map(Math.round)
  const [red, green, blue] = raster.data.subarray((cheek[1] * raster.width + cheek[0]) * 3)
  expect([red, green, blue].map((value, channel) => Math.abs(value - [198, 132, 88][channel]) < 12)).toEqual([
    true,
    true,
    true,
  ])
})
