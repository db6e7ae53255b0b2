import { rise } from '../../sight/plane/rise'
import type { Raster } from '../kit/Raster'

/** What black and white have become in a photo that has faded: light, and close to each other. */
const PALE = { black: [30, 62], range: [174, 148] }
/** Where they belong. */
const [BLACK, WHITE] = [10, 243]
/** How much of the paper's own tone stays in the lightest places. */
const PAPER = 0.25
const TINT = 0.5
/** How light the middle of a print should be (0 to 1), and how far it is lifted at most: nights stay nights. */
const [MIDDLE, MOST_LIFT] = [0.42, 0.8]
/** Below this (0 to 255) dark suits begin, which stay dark. */
const DEEP = 110
/** How much of a photo may become plain black or white: of a print without colours more, they don't suffer from it. */
const LOST = { colourful: 0.004, oneToned: 0.014 }

/** Gives a faded photo its black and white back, and takes away what light has done to the colours. */
export function restoreTones(raster: Raster, isOneToned: boolean): Raster {
  const { data } = raster
  const ends = [0, 1, 2].map(channel => findEnds(data, channel, isOneToned ? LOST.oneToned : LOST.colourful))
  const meanOf = (at: 0 | 1) => (ends[0][at] + ends[1][at] + ends[2][at]) / 3
  const [black, white] = [meanOf(0), meanOf(1)]
  const faded = isOneToned
    ? rise(14, 30, black + (WHITE - white) / 2)
    : rise(PALE.black[0], PALE.black[1], black) * rise(PALE.range[0], PALE.range[1], white - black)
  if (!faded) return raster
  if (isOneToned) return stretchLight(raster, black, white, faded)
  const tones = ends.map(([low, high]) => stretch(low, high + (white - high) * PAPER, faded))
  return { ...raster, data: data.map((value, at) => tones[at % 3][value]) }
}

/** What each value becomes when one is black again and another white. */
function stretch(black: number, white: number, share: number): Uint8Array {
  return Uint8Array.from({ length: 256 }, (_, value) => {
    const full = BLACK + ((value - black) / Math.max(40, white - black)) * (WHITE - BLACK)
    return Math.min(255, Math.max(0, value + (full - value) * share))
  })
}

/** An old print keeps the brown it has, no more of it, and none where it is black or white. */
function stretchLight({ data, width, height }: Raster, black: number, white: number, share: number): Raster {
  const tones = lift(stretch(black, white, share), data)
  const tints = [0, 1, 2].map(channel => readTint(data, channel))
  const result = new Uint8Array(data.length)
  for (let at = 0; at < data.length; at += 3) {
    const light = tones[Math.round((data[at] + data[at + 1] + data[at + 2]) / 3)]
    const depth = rise(0, 90, light) * rise(255, 150, light) * TINT
    for (const [channel, tint] of tints.entries())
      result[at + channel] = Math.min(255, Math.max(0, light + tint * depth))
  }
  return { data: result, width, height }
}

/** Makes a print lighter that is dark for the most part, and leaves its black and white. */
function lift(tones: Uint8Array, data: Uint8Array): Uint8Array {
  const values = Float32Array.from(
    { length: Math.floor(data.length / 93) },
    (_, at) => tones[data[at * 93 + 1]],
  )
  const middle = Math.max(2, values.sort()[values.length >> 1]) / 255
  const power = Math.min(1, Math.max(MOST_LIFT, Math.log(MIDDLE) / Math.log(middle)))
  return tones.map(value => value + ((value / 255) ** power * 255 - value) * rise(0, DEEP, value))
}

/** How much more of a channel there is than of all three, in most places. */
function readTint(data: Uint8Array, channel: number): number {
  const tints: number[] = []
  for (let at = 0; at < data.length; at += 3 * 61)
    tints.push(data[at + channel] - (data[at] + data[at + 1] + data[at + 2]) / 3)
  return tints.sort((a, b) => a - b)[tints.length >> 1]
}

/** The darkest and the lightest value of a channel, without specks. */
function findEnds(data: Uint8Array, channel: number, lost: number): [number, number] {
  const counts = new Uint32Array(256)
  for (let at = channel; at < data.length; at += 3) counts[data[at]]++
  const least = (data.length / 3) * lost
  let [low, high] = [0, 255]
  for (let sum = counts[0]; sum < least; sum += counts[++low]);
  for (let sum = counts[255]; sum < least; sum += counts[--high]);
  return [low, high]
}
