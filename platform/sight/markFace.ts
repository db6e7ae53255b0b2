import type { Raster } from '../pictures/kit/Raster'
import { middleOf } from './middleOf'
import { clip, combine, convolve, convolveEach, pool } from './nets/layers'
import type { Tensor, Weights } from './nets/Tensor'
import type { Point } from './Seen'
import { placeIn, type Square, takeSquare } from './takeSquare'

type Net = Record<string, Weights>

const SIZE = 112
const MEAN = [122.782, 117.001, 104.298]

/** Two looks at a real face agree to about a hundredth of its size. At paws and patterns they don't. */
const MOST_DOUBT = 0.05

/** The 68 points of a face (jaw, brows, nose, eyes and mouth), or nothing if it is none. */
export function markFace(photo: Raster, place: Square, net: Net): Point[] | undefined {
  const first = markSquare(photo, place, net)
  // Looked at again upright and in the middle, a face shows its points more exactly.
  const frame = frameFace(first)
  const points = markSquare(photo, frame, net)
  const distances = points.map(([x, y], index) => Math.hypot(x - first[index][0], y - first[index][1]))
  const doubt = distances.reduce((sum, distance) => sum + distance) / points.length / frame.side
  return doubt < MOST_DOUBT ? points : undefined
}

function markSquare(photo: Raster, square: Square, net: Net): Point[] {
  const data = takeSquare(photo, square, SIZE)
  for (let at = 0; at < data.length; at++) data[at] -= MEAN[at % 3] / 255
  const said = readFace({ data, height: SIZE, width: SIZE, channels: 3 }, net)
  const place = placeIn(square, 1)
  return Array.from({ length: 68 }, (_, index) => place(said[index * 2], said[index * 2 + 1]))
}

/** The square in which the net expects a face with these points. */
function frameFace(points: Point[]): Square {
  const [leftX, leftY] = middleOf(points.slice(36, 42))
  const [rightX, rightY] = middleOf(points.slice(42, 48))
  const angle = Math.atan2(rightY - leftY, rightX - leftX)
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
  const across = points.map(([x, y]) => x * cos + y * sin)
  const down = points.map(([x, y]) => y * cos - x * sin)
  const [left, right, top, bottom] = [
    Math.min(...across),
    Math.max(...across),
    Math.min(...down),
    Math.max(...down),
  ]
  const [x, y] = [(left + right) / 2, (top + bottom) / 2]
  const side = Math.max(right - left, bottom - top) * 1.22
  return { x: x * cos - y * sin, y: x * sin + y * cos, side, angle }
}
/** Four blocks in which every layer also sees what those before it found. */
function readFace(square: Tensor, net: Net): Float32Array {
  const layer = (input: Tensor, name: string, stride = 1) =>
    convolve(
      convolveEach(input, net[`${name}/depthwise_filter`], { stride }),
      net[`${name}/pointwise_filter`],
      {
        bias: net[`${name}/bias`],
      },
    )
  let result = square
  for (let block = 0; block < 4; block++) {
    const name = (index: number) => `dense${block}/conv${index}`
    const first = block
      ? addUp(layer(result, name(0), 2))
      : convolve(result, net[`${name(0)}/filters`], {
          stride: 2,
          bias: net[`${name(0)}/bias`],
          slope: 0,
        })
    const second = layer(first, name(1))
    const third = layer(addUp(first, second), name(2))
    const fourth = layer(addUp(first, second, third), name(3))
    result = addUp(first, second, third, fourth)
  }
  const { data, shape } = net['fc/weights']
  const means = pool(result, { side: 7, stride: 2, isMean: true })
  return convolve(means, { data, shape: [1, 1, ...shape] }, { bias: net['fc/bias'] }).data
}

function addUp(...layers: Tensor[]): Tensor {
  return clip(layers.reduce((sum, layer) => combine(sum, layer, false)))
}
