import { noiseOf } from '../kit/Raster'
import type { Stuff, Woven } from './Surface'

const fine = noiseOf(0)
const coarse = noiseOf(6)
const uneven = noiseOf(30)

/** A braid of straw is so wide, and so much of it comes with each of its stalks, in millimetres. */
const [BRAID, STALK] = [7.5, 5.2]

/** Braided straw, sewn round and round. */
function weaveStraw(along: number, around: number, woven: Woven) {
  const row = Math.floor(along / BRAID)
  const across = along / BRAID - row
  const fold = Math.abs(across - 0.5)
  // Stalks come in from both sides and cross in the middle.
  const stalk = around / STALK + fold * 1.5 + (across > 0.5 ? 0.5 : 0) + row * 0.37
  const number = Math.floor(stalk)
  const inside = stalk - number - 0.5
  const round = Math.sqrt(Math.max(0, 1 - 4 * inside * inside * 0.92))
  const edge = Math.sqrt(Math.max(0.02, 1 - (fold * 2) ** 4))
  woven.height = round * 0.62 + edge * 0.9
  woven.shade =
    (0.5 + 0.32 * round + 0.2 * edge) * (1 + 0.13 * coarse(number * 37, row * 91 + (across > 0.5 ? 17 : 0))) +
    0.03 * fine(along * 9, around * 5)
}

/** Wool that was pressed, not woven. */
export function weaveFelt(along: number, around: number, woven: Woven) {
  woven.height = coarse(along * 7, around * 7) * 0.05 + fine(along * 5, around * 5) * 0.03
  woven.shade = 1 + uneven(along * 5, around * 5) * 0.06 + fine(along * 6, around * 6) * 0.05
}

/** The fine ribs of a hat's ribbon. */
function weaveRibbon(along: number, around: number, woven: Woven) {
  const rib = Math.sin((around * Math.PI * 2) / 1.7)
  woven.height = rib * 0.03
  woven.shade = 0.94 + rib * 0.05 + fine(along * 3, around * 8) * 0.04
}

/** As light counts it, from six hex digits. */
export function lightOf(colour: string): [number, number, number] {
  const value = Number.parseInt(colour.replace('#', ''), 16)
  const open = (channel: number) => (channel / 255) ** 2.2
  return [open(value >> 16), open((value >> 8) & 255), open(value & 255)]
}

export const straw: Stuff = {
  colour: lightOf('#e2bf7c'),
  weave: weaveStraw,
  gloss: 0.08,
  polish: 14,
  thin: 0.2,
}
export const felt = (colour: string): Stuff => ({ colour: lightOf(colour), weave: weaveFelt, fuzz: 0.35 })
export const ribbon = (colour: string): Stuff => ({
  colour: lightOf(colour),
  weave: weaveRibbon,
  gloss: 0.1,
  polish: 12,
})

/** How wide a rib of thick wool is, and how long a stitch, in millimetres. */
const [RIB, STITCH] = [7, 4.6]

/** Ribs of stitches that lean towards each other. */
function weaveKnit(along: number, around: number, woven: Woven) {
  const across = around / RIB - Math.floor(around / RIB)
  const side = Math.abs(across - 0.5) * 2
  const rib = Math.sqrt(Math.max(0, 1 - side ** 3))
  const stitch = Math.abs(Math.sin((along / STITCH + side * 0.5) * Math.PI))
  woven.height = rib * 1.5 + stitch * 0.35
  woven.shade = 0.62 + rib * 0.3 + stitch * 0.12 + fine(along * 5, around * 5) * 0.05
}

export const knit = (colour: string): Stuff => ({ colour: lightOf(colour), weave: weaveKnit, fuzz: 0.4 })

/** The short fur of soft toys. */
function weavePlush(along: number, around: number, woven: Woven) {
  const tuft = coarse(along * 5, around * 5)
  woven.height = tuft * 0.3 + fine(along * 2.4, around * 2.4) * 0.2
  woven.shade = 1 + tuft * 0.07 + uneven(along * 2, around * 2) * 0.05
}

export const plush = (colour: string): Stuff => ({ colour: lightOf(colour), weave: weavePlush, fuzz: 0.5 })
export const shiny = (colour: string, gloss = 0.55, polish = 46): Stuff => ({
  colour: lightOf(colour),
  gloss,
  polish,
})
