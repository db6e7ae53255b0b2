import { type Raster, readRaster, toSharp } from '../pictures/kit/Raster'
import { convolve, convolveEach, pool } from './nets/layers'
import type { Tensor, Weights } from './nets/Tensor'
import type { Box, Point } from './Seen'

type Net = Record<string, Weights>

const SIDE = 112
const MEAN = [122.782, 117.001, 104.298]

/** The 68 points of a face: jaw, brows, nose, eyes and mouth. */
export async function markFace(photo: Raster, box: Box, net: Net): Promise<Point[]> {
  const left = Math.max(0, Math.floor(box.x))
  const top = Math.max(0, Math.floor(box.y))
  const width = Math.max(1, Math.min(photo.width, Math.floor(box.x + box.width)) - left)
  const height = Math.max(1, Math.min(photo.height, Math.floor(box.y + box.height)) - top)
  const scale = SIDE / Math.max(width, height)
  const size = {
    width: Math.max(1, Math.round(width * scale)),
    height: Math.max(1, Math.round(height * scale)),
  }
  const [indent, drop] = [(SIDE - size.width) >> 1, (SIDE - size.height) >> 1]
  const part = toSharp(photo).extract({ left, top, width, height })
  const { data } = await readRaster(part.resize({ ...size, fit: 'fill', kernel: 'linear' }))
  const square = new Float32Array(SIDE * SIDE * 3)
  for (let at = 0; at < square.length; at++) square[at] = -MEAN[at % 3] / 255
  for (let y = 0, from = 0; y < size.height; y++) {
    for (let x = 0, to = ((y + drop) * SIDE + indent) * 3; x < size.width * 3; x++)
      square[to++] += data[from++] / 255
  }
  const said = readFace({ data: square, height: SIDE, width: SIDE, channels: 3 }, net)
  return Array.from({ length: 68 }, (_, index) => [
    left + (said[index * 2] * SIDE - indent) / scale,
    top + (said[index * 2 + 1] * SIDE - drop) / scale,
  ])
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
          activate: value => Math.max(0, value),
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
  const [first] = layers
  const data = first.data.map((_, index) =>
    Math.max(
      0,
      layers.reduce((sum, layer) => sum + layer.data[index], 0),
    ),
  )
  return { ...first, data }
}
