import { ball, balloon, both, type Outline, tube } from '../../pictures/surfaces/forms'
import type { Built, Surface } from '../../pictures/surfaces/Surface'
import type { Guardian } from './buildGuardian'
import { DEEP, POLISHED, TEETH, WORN } from './stones'

/** How far a jaw falls. */
const FALL = 17

/** What a face of stone has in place of a nose and a mouth; `open` is from 0 to 1. */
export function buildMuzzle(kind: Guardian, open: number): Built {
  const jaw = -open * FALL
  const mouth: Surface[] = [
    ball([0, -50 + jaw / 2, 2], [25, 10 - jaw * 0.6, 16], DEEP),
    ball([0, -59 + jaw, 8], [27, 14, 18], WORN),
  ]
  return { surfaces: [...mouth, ...(kind === 'turtle' ? buildBeak() : buildSnout(kind))], reach: 96 }
}

/** A broad nose between two cheeks with whiskers. */
function buildSnout(kind: Guardian): Surface[] {
  return [
    tube(
      u => [0, 25 - u * 31, 1 + u * 22],
      u => 9 + u * 10,
      WORN,
    ),
    ball([0, -11, 33], [21, 11, 12], POLISHED),
    ...both(side => [
      ball([side * 11, -14, 42], [4.6, 3.6, 4], DEEP),
      ball([side * 20, -32, 18], [25, 19, 21], WORN),
      ball([side * 14, -52, 18], [3.6, kind === 'gargoyle' ? 13 : 8, 4], TEETH),
      ...[0, 1, 2, 3].map(spot =>
        ball(
          [side * (20 + (spot % 2) * 11), -27 - Math.floor(spot / 2) * 9, 37 - (spot % 2) * 4],
          [1.7, 1.7, 2],
          DEEP,
        ),
      ),
    ]),
  ]
}

/** Smooth, and drawn down to a point in its middle, with two small nostrils. */
const buildBeak = (): Surface[] => [
  balloon(outlineBeak, 26, [0, -27, 8], WORN),
  ...both(side => [ball([side * 6, -11, 31], [2.2, 3, 3], DEEP)]),
]

const outlineBeak: Outline = angle => {
  const [x, y] = [Math.sin(angle) * 33, Math.cos(angle)]
  return [x, y > 0 ? y * 27 : -15 * Math.abs(y) ** 0.6 - 15 * Math.exp(-((x / 10) ** 2)) * Math.abs(y)]
}
