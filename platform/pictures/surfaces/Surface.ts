/** Where a surface is for `u` and `v` from 0 to 1, in millimetres: x to the right, y up, z to the viewer; then how far one has come along `u` and around it. */
export type Spot = Float64Array

export type Surface = {
  at: (u: number, v: number, spot: Spot) => void
  /** Into how many pieces it is cut along `u` and `v`. */
  cuts: [number, number]
  stuff: Stuff
}

export type Stuff = {
  /** As light counts it, 0 to 1. */
  colour: [number, number, number]
  /** Changes the colour, and says how high the surface is there in millimetres. */
  weave?: (along: number, around: number, woven: Woven) => void
  /** Another colour that it takes on, more or less of it from place to place. */
  dye?: { colour: [number, number, number]; share: (spot: Spot) => number }
  /** How much light it mirrors, and how sharply. */
  gloss?: number
  polish?: number
  /** Wool and velvet shine where one looks along them. */
  fuzz?: number
  /** How much light comes through from above. */
  thin?: number
  /** How much of what lies behind it shows. */
  clear?: number
  /** How open it is to the light from around. */
  open?: (along: number, isBelow: boolean) => number
}

export type Woven = { shade: number; height: number }

/** What belongs together and throws shadows on each other. */
export type Built = {
  surfaces: Surface[]
  /** How far they reach from their middle. */
  reach: number
}

/** Into how many pieces most of them are cut. */
export const CUTS: [number, number] = [60, 160]
