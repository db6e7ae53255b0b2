/*
 * Builds a snowman as a flat list of solids in metres, standing around the origin and facing
 * positive z. The lowest ball dips to -0.06, and mirrored parts come from a `side` of -1 or 1.
 */
import { stuffOf } from '../corner/furniture'
import { block, drum, ring, rod, type Solid, type Stuff } from '../corner/solids'

/**
 * Rounding by nearly the full size leaves almost no flat side: radius 0.36 is rounded by 0.3596.
 */
const ball = (x: number, y: number, z: number, radius: number, stuff: Stuff): Solid =>
  block([x, y, z], [radius, radius, radius], stuff, { round: radius * 0.999 })

/** Three balls of snow and a face with opinions. */
export function buildSnowman(): Solid[] {
  const snow = stuffOf('#f3f6fb', { grain: 'snow' })
  const coal = stuffOf('#1b1a1e', { gloss: 0.2 })
  const wood = stuffOf('#5a4030', { grain: 'wood' })
  const scarf = stuffOf('#b5303a', { grain: 'cloth' })
  // Height of the head's centre. Features and hat follow it; scarf, arms and buttons don't. The
  // head ends at 1.09, just above the middle ball's 1.085, and the scarf hides that joint.
  const face = 1.28
  return [
    ball(0, 0.3, 0, 0.36, snow),
    ball(0, 0.82, 0, 0.265, snow),
    ball(0, face, 0, 0.19, snow),
    rod([0, face, 0.17], [0.02, face - 0.02, 0.36], 0.026, stuffOf('#e0762a', { grain: 'wood' }), 0.006),
    ...[-1, 1].flatMap(side => [
      ball(side * 0.068, face + 0.055, 0.168, 0.019, coal),
      rod([side * 0.035, face + 0.085, 0.172], [side * 0.105, face + 0.118, 0.145], 0.008, coal),
      rod([side * 0.22, 0.9, 0.04], [side * 0.56, 1.16, 0.1], 0.014, wood, 0.009),
      rod([side * 0.45, 1.075, 0.08], [side * 0.56, 1.04, 0.13], 0.008, wood, 0.005),
    ]),
    ...[-2, -1, 0, 1, 2].map(step =>
      ball(step * 0.033, face - 0.075 - step * step * 0.005, 0.168 - step * step * 0.003, 0.011, coal),
    ),
    ...[0.98, 0.86, 0.74].map(y => ball(0, y, 0.262 - (y - 0.83) ** 2 * 2.2, 0.018, coal)),
    ring([0, 1.1, 0], 0.15, 0.042, scarf),
    block([0.13, 0.98, 0.19], [0.05, 0.13, 0.018], scarf, { round: 0.016, lean: 0.25 }),
    drum([0, face + 0.15, 0], { low: 0.2, tall: 0.02, round: 0.009 }, coal),
    drum([0, face + 0.16, 0], { low: 0.13, high: 0.14, tall: 0.19, round: 0.01 }, coal),
  ]
}
