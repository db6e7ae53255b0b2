import { clamp, noiseOf, type Raster } from '../../pictures/kit/Raster'
import { blurPlane } from '../../sight/plane/blurPlane'

/** Dark, middle and light places of weathered stone. */
const SHADES = [
  [48, 43, 34],
  [164, 156, 134],
  [232, 224, 200],
]
/** How wide the forms are that a chisel leaves, in lengths from the eyes to the chin. */
const FORMS = [0.009, 0.05, 0.34]

/** How uneven a face is in good light, and how much more than in its photo it may become so. */
const [USUAL, DEEPEST] = [0.24, 2.6]

const [grains, pits, stains] = [noiseOf(0), noiseOf(3), noiseOf(30)]

/** A face as if it had been carved: its forms and the light on them stay, its colours go. */
export function turnToStone({ data, width, height }: Raster, length: number): Raster {
  const light = Float32Array.from({ length: width * height }, (_, pixel) => {
    const at = pixel * 3
    // Red shows the least of freckles and of what eyes and lips are painted with.
    return (data[at] * 0.62 + data[at + 1] * 0.33 + data[at + 2] * 0.05) / 255
  })
  const [fine, middle, wide] = FORMS.map(reach =>
    blurPlane(light, width, Math.max(1, Math.round(reach * length))),
  )
  // In haze there is hardly any light and shade, but a chisel cuts as deep.
  const uneven = fine.reduce(
    (sum, value, pixel) => sum + ((value - wide[pixel]) / (0.16 + wide[pixel])) ** 2,
    0,
  )
  const depth = Math.min(DEEPEST, Math.max(1, USUAL / Math.sqrt(uneven / fine.length + 1e-6)))
  const result = new Uint8Array(data.length)
  for (let pixel = 0; pixel < light.length; pixel++) {
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    // The same change is larger to the eye where it is dark.
    const bright = 0.16 + wide[pixel]
    const form = ((middle[pixel] - wide[pixel]) * 0.62 + (fine[pixel] - middle[pixel]) * 1.4) / bright
    const lower = Math.min(light.length - 1, pixel + (width + 1) * 2)
    const cut = ((fine[pixel] - fine[lower]) / bright) * 0.9
    const pit = Math.min(0, pits(x, y) + 0.55) * 0.16
    const tone =
      0.56 + Math.tanh(form * 1.5 * depth) * 0.42 + cut + pit + grains(x, y) * 0.022 + stains(x, y) * 0.03
    const part = Math.min(1, Math.max(0, tone)) * 2
    const [from, to] = part < 1 ? [SHADES[0], SHADES[1]] : [SHADES[1], SHADES[2]]
    const share = part < 1 ? part : part - 1
    for (const channel of [0, 1, 2])
      result[pixel * 3 + channel] = clamp(from[channel] + (to[channel] - from[channel]) * share)
  }
  return { data: result, width, height }
}
