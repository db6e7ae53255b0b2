import type { Raster } from '../../pictures/kit/Raster'
import { type Colour, collectGroups, distance, toColour } from '../colourGroups'
import { fillHoles, listPieces } from '../pieces'

/** Of the whole animal. */
const SIZE = { least: 0.002, most: 0.025 }
const GROUPS = 6
const ALIKE = 24
/** How far the ground around an ear is from its colour. */
const UNLIKE = 45
/** How much of its edge an ear may have on the head, and on what it is like. */
const TOUCH = { least: 0.06, most: 0.5 }
const LEAST_CLEAR = 0.6

/** A black ear of a white head was taken for the ground: it is small, touches the head and ends sharply. */
export function regainEars(figure: Float32Array, { data, width }: Raster): Float32Array {
  const colours = Array.from(figure, (_, pixel) => toColour(data, pixel * 3))
  const own = Array.from(figure.keys()).filter(pixel => figure[pixel] > 0.5)
  const middle = ((own[0] ?? 0) + (own.at(-1) ?? 0)) / 2
  const ears = new Float32Array(figure.length)
  for (const fur of collectGroups(
    own.map(pixel => colours[pixel]),
    GROUPS,
  )) {
    const isFur = (pixel: number) =>
      pixel < middle && figure[pixel] < 0.5 && distance(colours[pixel], fur) < ALIKE
    for (const piece of listPieces(width, figure.length, isFur)) {
      const share = piece.length / own.length
      if (share < SIZE.least || share > SIZE.most) continue
      if (endsSharply(piece, figure, colours, fur, width)) for (const pixel of piece) ears[pixel] = 1
    }
  }
  const whole = fillHoles(ears, width)
  return figure.map((value, pixel) => Math.max(value, whole[pixel]))
}

function endsSharply(piece: number[], figure: Float32Array, colours: Colour[], fur: Colour, width: number) {
  const inside = new Set(piece)
  let [touching, clear, around] = [0, 0, 0]
  for (const pixel of piece) {
    for (const step of [-1, 1, -width, width]) {
      if (inside.has(pixel + step)) continue
      // The next pixel still has some of both colours.
      const beyond = pixel + step * 3
      if (inside.has(beyond) || !colours[beyond]) continue
      if (figure[beyond] > 0.5) touching++
      else {
        around++
        if (distance(colours[beyond], fur) > UNLIKE) clear++
      }
    }
  }
  const touch = touching / (touching + around)
  return touch > TOUCH.least && touch < TOUCH.most && clear > around * LEAST_CLEAR
}
