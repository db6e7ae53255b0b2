/*
 * Checks on a drawn test photo that a person comes off their ground and moves against it, and that
 * closing lids suits the skin and leaves glasses alone. Flat colours let single pixels decide.
 */
import { expect, test } from 'vitest'
import { createTestPhoto } from '../pictures/guests/testPhoto'
import { channelsOf } from '../pictures/kit/colours'
import type { Raster } from '../pictures/kit/Raster'
import { liftPerson, moveLayers } from './liftPerson'
import { moveFace } from './moveFace'

const colourAt = ({ data, width }: Raster, x: number, y: number) =>
  Array.from(data.subarray((y * width + x) * 3, (y * width + x) * 3 + 3))

test('behind somebody the ground is whole again, and they move against it', () => {
  const photo = createTestPhoto({ ground: '#2f9e44' })
  const layers = liftPerson(photo)
  // The ground has 158 green against 47 red, while skin has more red, so a remnant of the face
  // would show here.
  const [red, green] = colourAt(layers.back, 150, 150)
  expect(green - red).toBeGreaterThan(60)
  /** Where the face begins from the left. */
  const findEdge = (time: number) => {
    const frame = moveLayers(layers, time)
    return Array.from({ length: 300 }, (_, x) => colourAt(frame, x, 140)).findIndex(([r, g]) => r > g)
  }
  // If no face were found, both edges would be -1 and this would fail.
  expect(findEdge(0.25)).toBeGreaterThan(findEdge(0.75) + 2)
})

test.each(['#54301f', '#eab48e'])('closed lids have the colour of the skin %s', skin => {
  const { raster, seen } = createTestPhoto({ skin })
  const [face] = seen.faces
  // The two skins differ by over 100 in each channel, so no single lid colour could pass for both.
  const closed = colourAt(moveFace(raster, face, { blink: 1 }), 130, 131)
  for (const [channel, value] of channelsOf(skin).entries())
    expect(Math.abs(closed[channel] - value)).toBeLessThan(32)
})

test('nobody has lids before their sunglasses', () => {
  const { raster, seen } = createTestPhoto()
  for (let y = 115; y < 155; y++)
    raster.data.fill(18, (y * raster.width + 102) * 3, (y * raster.width + 198) * 3)
  const [face] = seen.faces
  expect(moveFace(raster, { ...face, hasGlasses: true }, { blink: 1 }).data).toEqual(raster.data)
})
