/*
 * Checks by single pixels that people get new clothes while their faces keep their colour, and
 * that tied hair no longer shows beside the neck. Places are measured from chin and eyes in the
 * dressed photo, as dressing moves the faces.
 */
import { expect, test } from 'vitest'
import type { Photo, Point } from '../../sight/Seen'
import { createTestGroup, createTestPhoto } from '../guests/testPhoto'
import { measureFace } from '../heads/measureFace'
import { dressAll } from './dressAll'

const SKIN = [198, 132, 88]

const colourAt = ({ raster: { data, width } }: Photo, [x, y]: Point) =>
  Array.from(data.subarray((Math.round(y) * width + Math.round(x)) * 3).slice(0, 3))

test.each([
  ['somebody alone gets', createTestPhoto(), 1],
  ['in a group everybody gets', createTestGroup(), 3],
])('%s a whole new jumper, and keeps their face', async (_, photo, count) => {
  const dressed = await dressAll(photo, { outfit: 'knit', cloth: '#b8232f' })
  const faces = dressed.seen.faces.map(measureFace)
  expect(faces).toHaveLength(count)
  for (const { chin, eyes, length } of faces) {
    // Two lengths below the chin is on the chest, where the red of the jumper must clearly lead.
    const [red, green, blue] = colourAt(dressed, [chin[0], chin[1] + length * 2])
    expect(red).toBeGreaterThan(Math.max(green, blue) + 40)
    const cheek = colourAt(dressed, [eyes[0] - length * 0.2, eyes[1] + length * 0.4])
    // Each channel may be off by less than 12; comparing three answers shows which one failed.
    expect(cheek.map((value, channel) => Math.abs(value - SKIN[channel]) < 12)).toEqual([true, true, true])
  }
})

test.each([
  ['hangs down behind new clothes', false],
  ['that is tied back shows beside no neck', true],
])('long hair %s', async (_, isHairTied) => {
  const photo = createTestPhoto({ hair: '#2a1a14', clothes: '#dfe4ea' })
  const dressed = await dressAll(photo, { outfit: 'knit', cloth: '#e9e4d8', isHairTied })
  const { chin, length } = measureFace(dressed.seen.faces[0])
  const row = Math.round(chin[1] + length * 0.02) * dressed.seen.width
  // Hair on one side is enough to count as hanging, so tied hair must be absent on both.
  const isHair = [-0.85, 0.85].some(
    aside => dressed.seen.figure[row + Math.round(chin[0] + aside * length)] > 0.5,
  )
  expect(isHair).toBe(!isHairTied)
})
