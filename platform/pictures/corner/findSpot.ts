import type { Box } from '../../sight/Seen'
import type { FoundThing } from '../../sight/things/findThings'
import type { Raster } from '../kit/Raster'
import type { Camera } from './traceSolids'

/** A place on the floor: its middle and its front edge in pixels, and how many pixels a metre has there. */
export type Spot = { x: number; y: number; metre: number; crowd: number }

const PERSON = 0
const COLUMNS = 15
/** In parts of the height, from where the floor begins. */
const ROWS = [0, 0.05, 0.1, 0.15]
/** Windows and clocks hang on walls: whatever stands in front of them leaves them as they are. */
const HANGING = [62, 74]
/** So do doors and cupboards, but the floor begins below them. */
const CUPBOARD = 72
const SURE = 0.2
/** Of the height: a metre is at least as long, or the room would look like a hall. */
const NEAR = 0.3
const SAMPLES = 8
const STEP = 4

type Wanted = { camera: Camera; floor: number; wide: number; tall: number; share?: number }

/**
 * Where something `wide` and `tall` (metres) hides least of what a room has already. Only the middle `share` of the photo
 * shows, unless the picture follows what comes there.
 */
export function findSpot(
  raster: Raster,
  things: FoundThing[],
  { camera, floor, wide, tall, share = 1 }: Wanted,
): Spot {
  const { width, height } = raster
  const details = countDetails(raster)
  const spots = ROWS.flatMap(row =>
    Array.from({ length: COLUMNS }, (_, column) => {
      const y = Math.max((floor + row) * height, camera.horizon + camera.height * NEAR * height)
      const metre = (y - camera.horizon) / camera.height
      const [across, top] = [wide * metre, Math.max(0, y - tall * metre)]
      const left = (width * (1 - share)) / 2 + (Math.max(0, width * share - across) * column) / (COLUMNS - 1)
      const box = { x: left, y: top, width: across, height: Math.min(y, height) - top }
      const crowd = measureHidden(box, things) + details(left, left + across) * 0.25
      return { x: left + across / 2, y, metre, crowd }
    }),
  )
  const [best] = spots.toSorted((a, b) => a.crowd - b.crowd)
  return best
}

/** Where something can stand out of doors, in pixels from the left. */
export function findStand({ width, height }: Raster, things: FoundThing[]): number {
  const places = [0.27, -0.27, 0.36, -0.36].map(aside => {
    const x = (0.5 + aside) * width
    const box = { x: x - width * 0.09, y: height * 0.5, width: width * 0.18, height: height * 0.45 }
    return { x, hidden: measureHidden(box, things) }
  })
  return places.toSorted((a, b) => a.hidden - b.hidden)[0].x
}

/** How much of a box has things behind it, people above all. */
function measureHidden({ x, y, width, height }: Box, things: FoundThing[]): number {
  let sum = 0
  const standing = things.filter(({ kind }) => !HANGING.includes(kind))
  for (let sample = 0; sample < SAMPLES ** 2; sample++) {
    const atX = x + (((sample % SAMPLES) + 0.5) / SAMPLES) * width
    const atY = y + ((Math.floor(sample / SAMPLES) + 0.5) / SAMPLES) * height
    const behind = standing.filter(
      thing => atX > thing.x && atX < thing.x + thing.width && atY > thing.y && atY < thing.y + thing.height,
    )
    const weights = behind.map(thing => {
      const isNearer = thing.y + thing.height > y + height * 1.04
      if (thing.kind === CUPBOARD) return isNearer ? 1 : 0
      return Math.min(1, (thing.score - SURE) * 4) * (thing.kind === PERSON ? 3 : isNearer ? 1.6 : 1)
    })
    sum += Math.max(0, ...weights)
  }
  return sum / SAMPLES ** 2
}

/** How much there is to see in the lower half between two columns, 1 where it is as everywhere. */
function countDetails({ data, width, height }: Raster): (from: number, to: number) => number {
  const columns = new Float32Array(Math.floor(width / STEP))
  for (let column = 1; column < columns.length; column++) {
    for (let y = height >> 1; y < height - STEP; y += STEP) {
      const at = (y * width + column * STEP) * 3 + 1
      columns[column] +=
        Math.abs(data[at] - data[at - STEP * 3]) + Math.abs(data[at] - data[at + STEP * width * 3])
    }
  }
  const average = (part: Float32Array) =>
    part.reduce((sum, value) => sum + value, 0) / Math.max(1, part.length)
  const whole = average(columns) || 1
  return (from, to) => average(columns.subarray(Math.floor(from / STEP), Math.ceil(to / STEP))) / whole
}
