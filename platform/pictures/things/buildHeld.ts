import { stuffOf } from '../corner/furniture'
import { drum, egg, ring, rod, type Solid } from '../corner/solids'

/** What one has with them in a cold room; it stands around (`x`, 0) on a table. */
const HELD: [RegExp, (x: number) => Solid[]][] = [
  [/jar/, buildJar],
  [/bread/, buildBread],
  [/lute/, buildLute],
]

export const buildHeld = (words: string, x: number): Solid[] | undefined =>
  HELD.find(([pattern]) => pattern.test(words))?.[1](x)

/** With a cloth tied over its lid. */
function buildJar(x: number): Solid[] {
  const clay = stuffOf('#d9c8b0', { gloss: 0.5 })
  const cloth = stuffOf('#f4efe6', { grain: 'cloth' })
  return [
    drum([x, 0, -0.04], { low: 0.062, high: 0.067, tall: 0.13, round: 0.02 }, clay),
    drum([x, 0.125, -0.04], { low: 0.054, tall: 0.02, round: 0.004 }, clay),
    drum([x, 0.126, -0.04], { low: 0.072, high: 0.058, tall: 0.032, round: 0.009 }, cloth),
    ring([x, 0.134, -0.04], 0.064, 0.004, stuffOf('#4a3a30')),
  ]
}

/** A loaf that was cut five times before it went into the oven. */
function buildBread(x: number): Solid[] {
  const crust = stuffOf('#dcb07a', { grain: 'leaf' })
  const crumb = stuffOf('#fbf3dc', { grain: 'leaf' })
  const [wide, tall, deep] = [0.15, 0.062, 0.075]
  const at = (aside: number, near: number): [number, number, number] => [
    x + aside,
    0.052 + tall * Math.sqrt(Math.max(0, 1 - (aside / wide) ** 2 - (near / deep) ** 2)),
    near - 0.04,
  ]
  return [
    egg([x, 0.052, -0.04], [wide, tall, deep], crust),
    ...[-0.084, -0.042, 0, 0.042, 0.084].flatMap(aside => [
      rod(at(aside - 0.016, 0.056), at(aside, 0.034), 0.005, crumb, 0.009),
      rod(at(aside, 0.034), at(aside + 0.014, 0.004), 0.009, crumb, 0.004),
    ]),
  ]
}

/** It leans on something, with its strings to the front. */
function buildLute(x: number): Solid[] {
  const belly = stuffOf('#c98e54', { grain: 'wood', gloss: 0.3 })
  const dark = stuffOf('#3a2a20', { gloss: 0.3 })
  return [
    egg([x - 0.04, 0.085, -0.06], [0.092, 0.086, 0.04], belly),
    egg([x - 0.03, 0.095, -0.026], [0.022, 0.022, 0.008], dark),
    rod([x + 0.02, 0.14, -0.045], [x + 0.12, 0.27, -0.05], 0.011, dark, 0.009),
    rod([x + 0.12, 0.27, -0.05], [x + 0.145, 0.265, -0.1], 0.01, dark, 0.008),
  ]
}
