import { blurPlane } from './blurPlane'
import { type ColourPlanes, readLight } from './colourPlanes'
import { rise } from './rise'

/** Smaller parts of a picture are no faces, as a share of it. */
const LEAST_SHARE = 0.0012
/** So many places of a face are darker than its lit side. */
const LIT = 0.82
/** What is darker than such a share of the brightest places is a beard, a hat or a lock. */
const HAIR = 0.42
/** Where shade begins on a face, as a share of its lit side, and how much of each lies in shade at least. */
const [DEEPEST, FAINTEST, LEAST_SHADE] = [0.66, 0.88, 0.2]
/** How light the shade is, as a share of the lit side: less difference is no drawing, more is a hole. */
const [DARK, PALE] = [0.56, 0.82]
/** How much of the lit side tells what colour skin has. */
const WARM = 0.6
/** How much of each colour the palest skin has at least, and at most, for its light. */
const [RED, BLUE] = [1.15, 0.85]
/** How much further than a face its colours count, as a share of the picture's width. */
const NEAR = 0.16
/** How far a colour may be from that of the skin. */
const [SAME, OTHER] = [0.07, 0.16]

export type SkinTones = {
  /** How much each place is skin, 0 to 1. */
  skin: Float32Array
  /** Where a face is bare for certain: 1, elsewhere 0. */
  own: Float32Array
  /** Its colour where light falls on it: on the whole a face gets no lighter and no darker. */
  colours: ColourPlanes
  /** How light that is, from which share of it on skin lies in shade, and how light it is there. */
  lit: Float32Array
  shade: Float32Array
  edge: Float32Array
}

/** What a painter needs who has two tones for a face: also for the neck, the ears and the hands that go with it. */
export function findSkinTones(colours: ColourPlanes, width: number, care: Float32Array): SkinTones {
  const light = readLight(colours)
  const planes = Array.from({ length: 8 }, () => new Float32Array(light.length))
  const [mask, lit, edge, shade, level, ...tints] = planes
  for (const face of partFaces(care, width)) {
    const bare = face.filter(pixel => care[pixel] < 0.8)
    const all = Float32Array.from(bare, pixel => light[pixel]).sort()
    const brightest = all[Math.floor(all.length * 0.95)] ?? 0
    const tones = all.filter(tone => tone > brightest * HAIR)
    const at = (share: number) => tones[Math.floor((tones.length - 1) * share)] ?? 0
    const top = at(LIT)
    const split = Math.max(
      at(LEAST_SHADE),
      top * Math.min(FAINTEST, Math.max(DEEPEST, splitTones(tones, top))),
    )
    const below = tones.findIndex(tone => tone > split) / tones.length
    const base = Math.max(0.04, at(below + (1 - below) * 0.6))
    // Between light locks, skin is what is warmer.
    const warmth = (pixel: number) => (colours[0][pixel] - colours[2][pixel]) / light[pixel]
    const own = bare
      .filter(pixel => light[pixel] > base * 0.8 && light[pixel] < base * 1.06)
      .toSorted((one, other) => warmth(other) - warmth(one))
    const warm = own.slice(0, Math.ceil(own.length * WARM))
    const [ownRed, , ownBlue] = colours.map(
      plane => warm.reduce((sum, pixel) => sum + plane[pixel] / light[pixel], 0) / Math.max(1, warm.length),
    )
    // In cold light, too, nobody is grey.
    const [red, blue] = [Math.max(ownRed, RED), Math.min(ownBlue, BLUE)]
    const green = (1 - red * 0.3 - blue * 0.11) / 0.59
    const dark = Math.min(PALE, Math.max(DARK, at(below / 2) / base))
    const mean = tones.reduce((sum, tone) => sum + tone, 0) / tones.length
    const usual = mean / (base * (1 - below + below * dark))
    for (const pixel of face) {
      mask[pixel] = 1
      lit[pixel] = base
      edge[pixel] = split / base
      shade[pixel] = dark
      level[pixel] = Math.min(1, usual)
      for (const [channel, tint] of [red, green, blue].entries()) tints[channel][pixel] = tint
    }
  }
  const reach = Math.round(width * NEAR)
  const [around, ...spread] = planes.map(plane => blurPlane(plane, width, reach))
  const skin = light.map((value, pixel) => {
    if (care[pixel] < 0.1 || around[pixel] < 0.004) return 0
    const own = mask[pixel]
    for (const [index, plane] of [lit, edge, shade, level, ...tints].entries())
      if (!own) plane[pixel] = spread[index][pixel] / around[pixel]
    const away = Math.max(
      ...colours.map((plane, channel) =>
        Math.abs(plane[pixel] / Math.max(0.02, value) - tints[channel][pixel]),
      ),
    )
    // Where dark skin shines it is pale; beside light skin the same colour is that of hair or a hat.
    const pale =
      1 + rise(0.9, 1, value / lit[pixel]) * rise(0.1, 0.2, around[pixel]) * rise(0.72, 0.6, lit[pixel])
    return own || rise(0.004, 0.03, around[pixel]) * rise(OTHER * pale, SAME * pale, away)
  })
  return {
    skin,
    own: mask,
    lit,
    edge,
    shade,
    colours: tints.map(tint => tint.map((value, pixel) => value * lit[pixel] * level[pixel])) as ColourPlanes,
  }
}

/** The tone that parts light from shade best, as a share of the lit one. */
function splitTones(tones: Float32Array, base: number): number {
  const own = tones.filter(tone => tone > base * 0.4 && tone < base * 1.15)
  const total = own.reduce((sum, tone) => sum + tone, 0)
  let [best, most, below] = [0, 0, 0]
  for (const [index, tone] of own.entries()) {
    below += tone
    const [count, rest] = [index + 1, own.length - index - 1]
    if (!rest) break
    const apart = count * rest * (below / count - (total - below) / rest) ** 2
    if (apart > most) [most, best] = [apart, tone]
  }
  return best / base
}

/** The places of each face. */
function partFaces(care: Float32Array, width: number): number[][] {
  const isSeen = new Uint8Array(care.length)
  const faces: number[][] = []
  for (let start = 0; start < care.length; start++) {
    if (isSeen[start] || care[start] < 0.5) continue
    const group = [start]
    isSeen[start] = 1
    for (const pixel of group)
      for (const next of [pixel - 1, pixel + 1, pixel - width, pixel + width]) {
        if (!(care[next] >= 0.5) || isSeen[next]) continue
        isSeen[next] = 1
        group.push(next)
      }
    if (group.length > care.length * LEAST_SHARE) faces.push(group)
  }
  return faces
}
