import type { Sheet } from '../pictures/kit/Pen'
import type { Raster } from '../pictures/kit/Raster'
import type { Painted } from '../pictures/surfaces/Painted'

export type Point = [x: number, y: number]
export type Box = { x: number; y: number; width: number; height: number }

/** Those of cats stand, those of dogs may hang, and birds show none. */
export type Ears = 'upright' | 'soft' | 'none'

export type Face = {
  box: Box
  /** Jaw 0 to 16, brows to 26, nose to 35, eyes to 47, mouth to 67; left and right as one looks at the photo. */
  points: Point[]
  /** How light its brightest places are, 0 to 1: they tell of the light in the photo, skin does not. */
  light: number
  /** In hex digits, as the photo shows them. */
  skin: string
  hair: string
  clothes: string
  hasGlasses: boolean
}

/** What a photo shows, pixel by pixel in the size in which it was looked at. */
export type Seen = {
  width: number
  height: number
  /** How much each pixel belongs to people, 0 to 1. */
  figure: Float32Array
  /** How fine each place must stay: 1 at eyes and mouth, 0.6 on faces, 0.25 on people, 0 behind them. */
  fine: Float32Array
  /** The largest first. */
  faces: Face[]
  /** Around the head of an animal, where somebody has looked for that. */
  head?: Box
  /** What to look at where an animal can't be cut out: it is in a herd, or so close that the photo ends at its ears. */
  focus?: Box & { ears?: Ears }
  /** All of it is a round picture of such an animal. */
  isFramed?: boolean
  /** The figure was cut out: nothing of a wall behind it is left in the colours of its outline. */
  isCut?: boolean
}

export type Photo = {
  raster: Raster
  seen: Seen
  /** What people in it have been given to wear on their heads. */
  hats?: Painted[]
  /** Stickers that were made of it. */
  stickers?: Sheet[]
  /** A little of the dark wall behind somebody came along: they need a dark place. */
  hasDusk?: boolean
}
