import sharp from 'sharp'
import { BROWS, fillShape, traceFace } from '../../sight/fillShape'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { channelsOf } from '../kit/colours'
import type { Layer } from './cutSticker'
import { toHood, type Window } from './fitFace'
import { HOLE, type Hood } from './Hood'

/** How dark the edge of a hole makes what is behind it. Skin stays warm in shadow. */
const SHADE = 0.62
const WARMTH = [0.72, 1, 1.06]
/** How much of its filling lies over a face at the edge of the hole. */
const GLAZED = 0.25

/** The face as far as the hole shows it, upright, before the lining of the hood and in the shade of its edge. */
export async function lookOut(photo: Photo, window: Window, scale: number, hood: Hood): Promise<Layer> {
  const side = Math.ceil(HOLE.tall * 2.3 * scale)
  const { colours, kept } = takeView(photo, window, scale, side)
  clearColours(colours, kept)
  const lining = channelsOf(hood.lining)
  const result = new Uint8Array(side * side * 4)
  for (let pixel = 0; pixel < kept.length; pixel++) {
    const [a, b] = [(pixel % side) - side / 2, Math.floor(pixel / side) - side / 2].map(far => far / scale)
    if (Math.hypot(a / HOLE.wide, b / HOLE.tall) > 1.1) continue
    const edge = rise(0.72, 1.06, Math.hypot(a / HOLE.wide, (b + 9) / HOLE.tall))
    const own = kept[pixel] * (hood.isFilled ? 1 - GLAZED * edge : 1)
    for (let channel = 0; channel < 3; channel++) {
      const colour = lining[channel] + (colours[channel][pixel] - lining[channel]) * own
      result[pixel * 4 + channel] = colour * (hood.isFilled ? 1 : (1 - SHADE * edge) ** WARMTH[channel])
    }
    result[pixel * 4 + 3] = 255
  }
  const size = { width: side, height: side }
  const file = await sharp(result, { raw: { ...size, channels: 4 } })
    .png({ compressionLevel: 1 })
    .toBuffer()
  return { sheet: { file, ...size }, box: { x: -side / 2, y: -side / 2, ...size } }
}

/** How light and dark a small face must be somewhere, and how much of the way there it is taken. */
const [LIGHTEST, DARKEST, WAY] = [222, 16, 0.62]
/** A face that is as light as this on the whole is left alone: it would be burnt out. */
const PALE = [185, 140] as const
/** Half of a small face is as light as this, or its dark half is lifted by up to this power. */
const [USUAL, LIFT] = [84, 0.8]
/** Skin has no more colour than this: how much less blue than red is in it. */
const REDDEST = 0.6
/** No light becomes stronger than so many times. */
const MOST = 1.7

/** Small faces in the shade, or in haze, would be brown spots. */
function clearColours(colours: Float32Array[], kept: Float32Array) {
  const shown = Array.from(kept.keys()).filter(pixel => pixel % 5 === 0 && kept[pixel] > 0.9)
  if (shown.length < 50) return
  const read = (plane: Float32Array, part: number) =>
    Float32Array.from(shown, pixel => plane[pixel]).sort()[Math.floor(part * shown.length)]
  const darkest = colours.map(plane => read(plane, 0.02))
  // Haze is rarely warm: brown shadows keep half of their colour, and so does skin.
  const lows = darkest.map(value => (value + Math.min(value, darkest[2])) / 2)
  const [low, high] = [Math.max(...lows), Math.max(...colours.map(plane => read(plane, 0.97)))]
  const way = WAY * rise(...PALE, read(colours[1], 0.5))
  const from = low + (Math.min(low, DARKEST) - low) * way
  const gain = Math.min(MOST, (high + Math.max(0, LIGHTEST - high) * way - from) / Math.max(1, high - low))
  for (const [channel, plane] of colours.entries()) {
    // Haze has a colour of its own, which goes with it.
    const own = lows[channel] + (Math.min(lows[channel], DARKEST) - lows[channel]) * way
    for (let pixel = 0; pixel < plane.length; pixel++)
      plane[pixel] = Math.min(255, Math.max(0, own + (plane[pixel] - lows[channel]) * gain))
  }
  const [red, half, blue] = colours.map(plane => Math.max(1, read(plane, 0.5)))
  const power = half < USUAL ? Math.max(LIFT, Math.log(USUAL / 255) / Math.log(half / 255)) : 1
  const pale = Math.max(0, 1 - REDDEST / Math.max(REDDEST, 1 - blue / red))
  for (let pixel = 0; pixel < kept.length; pixel++) {
    const green = Math.max(1, colours[1][pixel])
    const lift = (green / 255) ** (power - 1)
    for (const plane of colours)
      plane[pixel] = Math.min(255, (plane[pixel] + (green - plane[pixel]) * pale) * lift)
  }
}

/** What lies in the window, and how much of each pixel is somebody or close to them. */
function takeView({ raster, seen }: Photo, window: Window, scale: number, side: number) {
  const { data, width, height } = raster
  const colours = [0, 1, 2].map(() => new Float32Array(side * side))
  const figure = new Float32Array(side * side)
  const [sin, cos] = [Math.sin(window.turn), Math.cos(window.turn)]
  const step = window.scale / scale
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const [a, b] = [((pixel % side) - side / 2) * step, (Math.floor(pixel / side) - side / 2) * step]
    const x = Math.min(width - 1.001, Math.max(0, window.x + a * cos - b * sin))
    const y = Math.min(height - 1.001, Math.max(0, window.y + a * sin + b * cos))
    const [left, top] = [Math.floor(x), Math.floor(y)]
    const [right, low] = [x - left, y - top]
    const mix = (read: (at: number) => number) => {
      const at = top * width + left
      const upper = read(at) * (1 - right) + read(at + 1) * right
      return upper * (1 - low) + (read(at + width) * (1 - right) + read(at + width + 1) * right) * low
    }
    for (let channel = 0; channel < 3; channel++) colours[channel][pixel] = mix(at => data[at * 3 + channel])
    figure[pixel] = mix(at => seen.figure[at])
  }
  const [face] = seen.faces
  if (face) {
    // Faces are whole, even where an outline has a notch.
    const outline = face.points.map(place => toHood(place, window, scale))
    const whole = fillShape(
      traceFace(outline, BROWS).map(([x, y]) => [x + side / 2, y + side / 2]),
      { width: side, height: side },
    )
    for (let pixel = 0; pixel < whole.length; pixel++) figure[pixel] = Math.max(figure[pixel], whole[pixel])
  }
  const near = blurPlane(figure, side, Math.round(side * 0.012))
  return { colours, kept: near.map(value => rise(0.3, 0.7, value)) }
}
