/*
 * Builds the pieces that spirits share, as lists of solids that a caller can spread into one
 * spirit. Lengths are in metres, with y up from the ground and z towards the viewer. A caller
 * gives the place and size, and every other measure follows from those, so a piece can be moved
 * without touching its details.
 */
import { stuffOf } from '../corner/furniture'
import { drum, egg, rod, type Solid, type Stuff } from '../corner/solids'

export type Place = [x: number, y: number, z: number]

/** Small and friendly, about a metre tall with whatever they carry. */
export type Spirit = {
  /**
   * These stand on height 0. renderSpirit raises them and the lantern's light by the same wall, so
   * both must be measured from the same ground.
   */
  solids: Solid[]
  /** Where its lantern shines. */
  lantern: Place
}

export const INK = stuffOf('#241a22', { gloss: 0.9 })
export const WHITE = stuffOf('#fff8ea')
export const CHEEK = stuffOf('#f08a78')
export const STRING = stuffOf('#4a3026')
const BOOT = stuffOf('#b8402e', { gloss: 0.5 })

export const ball = (place: Place, radius: number, stuff: Stuff) =>
  egg(place, [radius, radius, radius], stuff)

/** Eyes, cheeks and a smile on the front of an egg or a box. */
export function buildFace(
  [x, y, z]: Place,
  size: number,
  { isAsleep = false, bend = 0.2 }: { isAsleep?: boolean; bend?: number } = {},
): Solid[] {
  /** A face is as round as what it belongs to. */
  const at = (across: number, up: number, out = 0): Place => [
    x + across * size,
    y + up * size,
    z - (across ** 2 + up ** 2) * bend * size + out,
  ]
  // Six short rods follow a parabola from part -1 to 1. The ends lie at `up` and the middle `deep`
  // lower, so it serves as a smile and as a closed eye.
  const arc = (from: number, wide: number, up: number, deep: number, thick: number) =>
    [0, 1, 2, 3, 4, 5].map(step => {
      const [a, b] = [step / 3 - 1, (step + 1) / 3 - 1]
      const spot = (part: number) => at(from + part * wide, up - (1 - part * part) * deep, 0.004)
      return rod(spot(a), spot(b), thick * size, INK)
    })
  const eyes = [-1, 1].flatMap(side => {
    if (isAsleep) return arc(side * 0.52, 0.2, 0.2, 0.14, 0.046)
    const [eyeX, eyeY, eyeZ] = at(side * 0.52, 0.16)
    return [
      egg([eyeX, eyeY, eyeZ], [0.125 * size, 0.165 * size, 0.07 * size], INK),
      ball([eyeX - 0.04 * size, eyeY + 0.07 * size, eyeZ + 0.056 * size], 0.042 * size, WHITE),
    ]
  })
  // With size 0.1 and bend 0.2 a cheek's middle first falls back by 0.76 * 0.2 * 0.1, about 0.015,
  // and `out` brings it forward again by 0.008.
  const cheeks = [-1, 1].map(side =>
    egg(at(side * 0.86, -0.14, bend * 0.04), [0.15 * size, 0.1 * size, 0.05 * size], CHEEK),
  )
  return [...eyes, ...cheeks, ...arc(0, 0.2, -0.08, 0.14, 0.034)]
}

/** Hangs from a string that ends at the given place. */
export function buildLantern([x, y, z]: Place): Solid[] {
  return [
    rod([x, y, z], [x, y - 0.08, z], 0.005, STRING),
    drum([x, y - 0.1, z], { low: 0.036, tall: 0.022 }, STRING),
    egg([x, y - 0.17, z], [0.088, 0.076, 0.088], stuffOf('#ff7426', { grain: 'paper' })),
    drum([x, y - 0.258, z], { low: 0.034, tall: 0.02 }, STRING),
    rod([x, y - 0.258, z], [x, y - 0.31, z], 0.006, BOOT),
  ]
}

/**
 * The middle of the paper egg that buildLantern hangs from the same place; both 0.17 must change
 * together.
 */
export const below = ([x, y, z]: Place): Place => [x, y - 0.17, z]

export function buildLegs(wide: number, top: number): Solid[] {
  return [-1, 1].flatMap(side => [
    rod([side * wide, top, 0.02], [side * wide * 1.1, 0.05, 0.03], 0.034, stuffOf('#f3e2c4')),
    rod([side * wide * 1.1, 0.1, 0.03], [side * wide * 1.1, 0.05, 0.03], 0.05, BOOT),
    egg([side * wide * 1.15, 0.04, 0.075], [0.058, 0.043, 0.09], BOOT),
  ])
}
