import type { Raster } from '../pictures/kit/Raster'
import { convolve, convolveEach, pool } from './nets/layers'
import type { Tensor, Weights } from './nets/Tensor'
import { placeIn, type Square, takeSquare } from './takeSquare'

export type FoundFace = Square & { score: number }

const LEAST_SCORE = 0.5
/** The shapes of face that the net knows, in cells of its grid. */
const SHAPES = [
  [1.603231, 2.094468],
  [6.041143, 7.080126],
  [2.882459, 3.518061],
  [4.266906, 5.178857],
  [9.041765, 10.66308],
]
const LEAK = 0.1
const MEAN = [117.001, 114.697, 97.404]

const sigmoid = (value: number) => 1 / (1 + Math.exp(-value))

/** Faces in a part of a photo that is looked at in `size` pixels: more of them show smaller faces. */
export function findFaces(
  photo: Raster,
  net: Record<string, Weights>,
  part: Square,
  size: number,
  leastScore = LEAST_SCORE,
): FoundFace[] {
  const data = takeSquare(photo, part, size)
  for (let at = 0; at < data.length; at++) data[at] -= MEAN[at % 3] / 255
  const said = readGrid({ data, height: size, width: size, channels: 3 }, net)
  const place = placeIn(part, said.width)
  const faces = readBoxes(said, leastScore).map(({ score, x, y, side }) => {
    const [faceX, faceY] = place(x, y)
    return { score, x: faceX, y: faceY, side: (side * part.side) / said.width, angle: part.angle }
  })
  return dropDoubles(faces)
}

function readGrid(photo: Tensor, net: Record<string, Weights>): Tensor {
  const first = { isPadded: false, bias: net['conv0/bias'], slope: LEAK }
  let layer = convolve(photo, net['conv0/filters'], first)
  for (let index = 1; index < 6; index++) {
    layer = pool(layer, { side: 2, stride: 2, isPadded: true })
    const each = convolveEach(layer, net[`conv${index}/depthwise_filter`])
    const bias = net[`conv${index}/bias`]
    layer = convolve(each, net[`conv${index}/pointwise_filter`], { bias, slope: LEAK })
  }
  layer = pool(layer, { side: 2, stride: 1, isPadded: true })
  return convolve(layer, net['conv8/filters'], { isPadded: false, bias: net['conv8/bias'] })
}

/** Each cell of the grid says for every shape where a face may lie, and how sure that is. */
function readBoxes({ data, width: cells }: Tensor, leastScore: number): Omit<FoundFace, 'angle'>[] {
  const faces: Omit<FoundFace, 'angle'>[] = []
  for (let cell = 0, at = 0; cell < cells * cells; cell++) {
    for (const [width, height] of SHAPES) {
      const [right, down, wider, higher, certainty] = data.subarray(at, at + 5)
      at += 5
      const score = sigmoid(certainty)
      if (score < leastScore) continue
      const x = (cell % cells) + sigmoid(right)
      const y = Math.floor(cell / cells) + sigmoid(down)
      faces.push({ score, x, y, side: (Math.exp(wider) * width + Math.exp(higher) * height) / 2 })
    }
  }
  return faces
}

/** Of squares that lie on the same face the surest stays. */
export function dropDoubles(faces: FoundFace[]): FoundFace[] {
  const kept: FoundFace[] = []
  for (const face of faces.toSorted((a, b) => b.score - a.score)) {
    const isSame = (other: FoundFace) =>
      Math.hypot(face.x - other.x, face.y - other.y) < 0.45 * Math.max(face.side, other.side)
    if (!kept.some(isSame)) kept.push(face)
  }
  return kept
}
