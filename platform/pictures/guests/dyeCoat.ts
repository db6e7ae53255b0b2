import { type Colour, collectGroups, nearest, toColour } from '../../sight/colourGroups'
import { flood } from '../../sight/pieces'
import { blurPlane } from '../../sight/plane/blurPlane'
import { resizePlane } from '../../sight/plane/resizePlane'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo, Seen } from '../../sight/Seen'
import { findHair } from '../heads/findHair'
import { channelsOf, lightnessOf } from '../kit/colours'
import { clamp } from '../kit/Raster'
import { findShoulders } from './findShoulders'

/** How strong a remembered colour comes out. */
const STRENGTH = 0.62
/** Clothes whose light differs from that of the face by more than this can be told from hands. */
const LEAST_DIFFERENCE = 0.22

/** Tints what the person in front wears in an old photo, as a hand would: black stays black, and white stays white. */
export function dyeCoat({ raster, seen }: Photo, colour: string): Photo {
  const [face] = seen.faces
  if (!face) return { raster, seen }
  const shoulders = findShoulders({ raster, seen }, face).cover
  const own = ownPart(seen)
  // Among several people, arms can't be told from those who stand beside.
  const cover =
    seen.faces.length > 1
      ? shoulders.map((value, pixel) => (own(pixel) ? value : 0))
      : addSleeves({ raster, seen }, face, shoulders)
  const dye = channelsOf(colour)
  const [tone, skin] = [colour, face.skin].map(hex => lightnessOf(hex) / 255)
  const light = cover.map((_, pixel) => {
    const at = pixel * 3
    return (raster.data[at] * 0.3 + raster.data[at + 1] * 0.59 + raster.data[at + 2] * 0.11) / 255
  })
  const worn = Array.from(light.filter((_, pixel) => pixel % 37 === 0 && cover[pixel] > 0.9))
  const usual = worn.sort((a, b) => a - b)[worn.length >> 1] ?? skin
  const isApart = Math.abs(usual - skin) > LEAST_DIFFERENCE
  const data = Uint8Array.from(raster.data)
  for (let pixel = 0; pixel < cover.length; pixel++) {
    if (cover[pixel] < 0.02) continue
    const hand = isApart ? rise(0.05, 0.11, Math.abs(light[pixel] - skin)) : 1
    const share = cover[pixel] * hand
    const depth = Math.sqrt(Math.max(0, 4 * light[pixel] * (1 - light[pixel]))) * STRENGTH
    for (let channel = 0; channel < 3; channel++) {
      const at = pixel * 3 + channel
      const tinted = light[pixel] * 255 + (dye[channel] - tone * 255) * depth
      data[at] = clamp(data[at] + (tinted - data[at]) * share)
    }
  }
  return { raster: { ...raster, data }, seen }
}

/** The same cloth on raised arms: all that hangs together with what lies on the shoulders and is as light and of its hue. */
function addSleeves({ raster, seen }: Photo, face: Face, cover: Float32Array): Float32Array {
  const { width, height } = raster
  const [columns, rows] = [Math.floor(width / STEP), Math.floor(height / STEP)]
  const pixelAt = (cell: number) => Math.floor(cell / columns) * STEP * width + (cell % columns) * STEP
  const colours = Array.from({ length: columns * rows }, (_, cell) =>
    toColour(raster.data, pixelAt(cell) * 3),
  )
  const isCoat = (cell: number) => cover[pixelAt(cell)] > 0.9
  const hair = findHair({ raster, seen }, face)
  const coat = colours.filter((_, cell) => isCoat(cell))
  const isSkin = (colour: Colour) => hair.isBare(colour)
  // Of a coat the colour of sand nobody can say where the hands begin.
  const isSandy = coat.filter(isSkin).length > coat.length / 2
  const cloth = collectGroups(
    coat.filter(colour => isSandy || !isSkin(colour)),
    5,
  )
  const isSleeve = (cell: number) => {
    const pixel = pixelAt(cell)
    if (isCoat(cell)) return true
    if (!isSandy && isSkin(colours[cell])) return false
    if (seen.figure[pixel] < 0.9 || nearest(colours[cell], cloth) > ALIKE) return false
    const [across, down] = hair.place(pixel % width, Math.floor(pixel / width))
    return Math.abs(across) > BESIDE && hair.at(across, down) < 0.2
  }
  const starts = Array.from(colours.keys()).filter(isCoat)
  const found = flood(starts, columns, colours.length, isSleeve)
  const soft = resizePlane(
    blurPlane(Float32Array.from(found), columns, 1),
    { width: columns, height: rows },
    raster,
  )
  return cover.map((value, pixel) => Math.max(value, rise(0.3, 0.7, soft[pixel]) * seen.figure[pixel]))
}

const STEP = 4
const ALIKE = 18
/** Closer to the face than this there is hair, in lengths from the eyes to the chin. */
const BESIDE = 1.1

/** What is nearer to the first face than to any other. */
function ownPart({ faces, width }: Seen): (pixel: number) => boolean {
  const middles = faces.map(({ box }) => box.x + box.width / 2)
  return pixel => {
    const x = pixel % width
    return middles.every(middle => Math.abs(x - middle) >= Math.abs(x - middles[0]))
  }
}
