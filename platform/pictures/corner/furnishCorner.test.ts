/*
 * Runs `furnishCorner` on a flat grey room with stubbed eyes, where only the things found differ
 * from run to run. `furnish` then reads the `figure` plane of the result and tells which columns
 * are taken.
 */
import { expect, test } from 'vitest'
import type { FoundThing } from '../../sight/things/findThings'
import { furnishCorner } from './furnishCorner'

const size = { width: 240, height: 180 }
const room = () => ({
  raster: { ...size, data: new Uint8Array(size.width * size.height * 3).fill(150) },
  seen: {
    ...size,
    figure: new Float32Array(size.width * size.height),
    fine: new Float32Array(size.width * size.height),
    faces: [],
  },
})

/** The columns and the lowest row that furniture takes. */
async function furnish(things: FoundThing[]) {
  const eyes = {
    lookAt: async () => room(),
    colour: async () => room().raster,
    findThings: async () => things,
  }
  const { seen } = await furnishCorner(room(), 'the same room, with an armchair', eyes, size)
  const taken = Array.from(seen.figure.keys()).filter(pixel => seen.figure[pixel] > 0.5)
  const columns = taken.map(pixel => pixel % size.width)
  // With nothing taken, `left` is Infinity and `right` -Infinity, so a full room can only be
  // checked by `count`.
  return { count: taken.length, left: Math.min(...columns), right: Math.max(...columns) }
}

test('new furniture stands where a room is empty, and none where it is full', async () => {
  // It covers about a fifth of the photo; above half, `furnishCorner` would drop it as being the
  // room itself.
  const sofa = { kind: 57, score: 0.9, y: 90, height: 80, width: 110 }
  expect((await furnish([{ ...sofa, x: 0 }])).left).toBeGreaterThan(60)
  expect((await furnish([{ ...sofa, x: 130 }])).right).toBeLessThan(180)
  const people = [0, 60, 120, 180].map(x => ({ kind: 0, score: 0.9, x, y: 40, width: 60, height: 140 }))
  expect((await furnish(people)).count).toBe(0)
})
