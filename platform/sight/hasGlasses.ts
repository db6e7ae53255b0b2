import type { Raster } from '../pictures/kit/Raster'
import { middleOf } from './middleOf'
import type { Point } from './Seen'
import { takeSquare } from './takeSquare'

const SIZE = 96
/** Where a frame runs in a square around the eyes: over the nose, and on the cheeks below each eye. */
const BRIDGE = { x: 48, half: 3, top: 34, bottom: 58 }
const RIMS = [24, 72].map(x => ({ x, half: 9, top: 60, bottom: 84 }))
/** How sharp the edge of a frame is, of horn or of thin wire, and its rims below both eyes. Frowns are as sharp, but have no rims. */
const HORN = { bridge: 0.45, rim: 0.3 }
const WIRE = { bridge: 0.4, rim: 0.2 }

type Strip = typeof BRIDGE

/** Whether the edge of a frame runs over the bridge of the nose, where bare skin is smooth. */
export function hasGlasses(photo: Raster, points: Point[]): boolean {
  const [leftX, leftY] = middleOf(points.slice(36, 42))
  const [rightX, rightY] = middleOf(points.slice(42, 48))
  const eyes = {
    x: (leftX + rightX) / 2,
    y: (leftY + rightY) / 2,
    side: 2 * Math.hypot(rightX - leftX, rightY - leftY),
    angle: Math.atan2(rightY - leftY, rightX - leftX),
  }
  const square = takeSquare(photo, eyes, SIZE)
  const bridge = findEdge(square, BRIDGE)
  const rim = Math.min(...RIMS.map(strip => findEdge(square, strip)))
  const least = bridge > HORN.bridge ? HORN : WIRE
  return bridge > least.bridge && rim > least.rim
}

/** The sharpest edge that crosses most columns of a strip, beside how light it is there. */
function findEdge(square: Float32Array, { x, half, top, bottom }: Strip): number {
  const edges = Array.from({ length: half * 2 + 1 }, (_, column) =>
    Math.max(...[0, 1, 2].map(channel => crossColumn(square, x - half + column, channel, top, bottom))),
  )
  return edges.toSorted((a, b) => a - b)[Math.floor(edges.length * 0.3)]
}

function crossColumn(square: Float32Array, x: number, channel: number, top: number, bottom: number) {
  const read = (y: number) =>
    [-1, 0, 1].reduce((sum, aside) => sum + square[(y * SIZE + x + aside) * 3 + channel] / 3, 0)
  let [sharpest, sum] = [0, 0]
  for (let y = top; y < bottom; y++) {
    sharpest = Math.max(sharpest, Math.abs(read(y + 2) - read(y - 2)))
    sum += read(y)
  }
  return sharpest / (sum / (bottom - top) + 0.1)
}
