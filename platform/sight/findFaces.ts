import { type Raster, readRaster, toSharp } from '../pictures/kit/Raster'
import { convolve, convolveEach, pool } from './nets/layers'
import type { Tensor, Weights } from './nets/Tensor'
import type { Box } from './Seen'

export type FoundFace = Box & { score: number }

type Net = Record<string, Weights>

const LEAST_SCORE = 0.45
/** The shapes of face that the net knows, in cells of its grid. */
const SHAPES = [
  [1.603231, 2.094468],
  [6.041143, 7.080126],
  [2.882459, 3.518061],
  [4.266906, 5.178857],
  [9.041765, 10.66308],
]
const MEAN = [117.001, 114.697, 97.404]

const leak = (value: number) => (value > 0 ? value : value * 0.1)
const sigmoid = (value: number) => 1 / (1 + Math.exp(-value))

/** Faces in a photo that is looked at in a square of `side` pixels: a larger one shows smaller faces. */
export async function findFaces(photo: Raster, net: Net, side: number): Promise<FoundFace[]> {
  const scale = side / Math.max(photo.width, photo.height)
  let layer = convolve(await fillSquare(photo, side, scale), net['conv0/filters'], {
    isPadded: false,
    bias: net['conv0/bias'],
    activate: leak,
  })
  for (let index = 1; index < 6; index++) {
    layer = pool(layer, { side: 2, stride: 2, isPadded: true })
    const each = convolveEach(layer, net[`conv${index}/depthwise_filter`])
    const bias = net[`conv${index}/bias`]
    layer = convolve(each, net[`conv${index}/pointwise_filter`], { bias, activate: leak })
  }
  layer = pool(layer, { side: 2, stride: 1, isPadded: true })
  const said = convolve(layer, net['conv8/filters'], { isPadded: false, bias: net['conv8/bias'] })
  return dropDoubles(readBoxes(said, side / said.width / scale))
}

/** The photo in the upper left of a square, its colours as distances from the mean. */
async function fillSquare(photo: Raster, side: number, scale: number): Promise<Tensor> {
  const width = Math.max(1, Math.round(photo.width * scale))
  const height = Math.max(1, Math.round(photo.height * scale))
  const small = await readRaster(toSharp(photo).resize(width, height, { fit: 'fill', kernel: 'linear' }))
  const data = new Float32Array(side * side * 3)
  for (let at = 0; at < data.length; at++) data[at] = -MEAN[at % 3] / 255
  for (let y = 0, from = 0; y < height; y++) {
    for (let x = 0, to = y * side * 3; x < width * 3; x++) data[to++] += small.data[from++] / 255
  }
  return { data, height: side, width: side, channels: 3 }
}

/** Each cell of the grid says for every shape where a face may lie, and how sure that is. */
function readBoxes({ data, width: cells }: Tensor, cell: number): FoundFace[] {
  const faces: FoundFace[] = []
  let at = 0
  for (let row = 0; row < cells; row++) {
    for (let column = 0; column < cells; column++) {
      for (const [shapeWidth, shapeHeight] of SHAPES) {
        const [right, down, wider, higher, certainty] = data.subarray(at, at + 5)
        at += 5
        const score = sigmoid(certainty)
        if (score < LEAST_SCORE) continue
        const [width, height] = [Math.exp(wider) * shapeWidth * cell, Math.exp(higher) * shapeHeight * cell]
        const x = (column + sigmoid(right)) * cell - width / 2
        const y = (row + sigmoid(down)) * cell - height / 2
        faces.push({ score, x, y, width, height })
      }
    }
  }
  return faces
}

/** Of boxes that lie on the same face the surest stays. */
export function dropDoubles(faces: FoundFace[]): FoundFace[] {
  const kept: FoundFace[] = []
  for (const face of faces.toSorted((a, b) => b.score - a.score)) {
    if (!kept.some(other => isSame(face, other))) kept.push(face)
  }
  return kept
}

function isSame(a: FoundFace, b: FoundFace): boolean {
  const across = a.x + a.width / 2 - b.x - b.width / 2
  const down = a.y + a.height / 2 - b.y - b.height / 2
  return Math.hypot(across, down) < 0.5 * Math.max(a.width, b.width)
}
