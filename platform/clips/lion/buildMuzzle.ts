import { ball, both, tube } from '../../pictures/surfaces/forms'
import type { Built, Stuff, Surface } from '../../pictures/surfaces/Surface'
import { lightOf } from '../../pictures/surfaces/weaves'
import { type Guardian, STONE } from './buildGuardian'

/** As warm as the face around it, and without moss: hands touch it for luck. */
const WORN: Stuff = { ...STONE, colour: lightOf('#b2a994'), dye: undefined }
/** Where a chisel went deep, and where hands have polished the stone. */
const DEEP: Stuff = { ...STONE, colour: lightOf('#4a4038'), dye: undefined }
const POLISHED: Stuff = { ...STONE, colour: lightOf('#7d7567'), dye: undefined, gloss: 0.25, polish: 12 }
const TEETH: Stuff = { ...STONE, colour: lightOf('#cfcbb8'), dye: undefined }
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

/** A broad nose between two cheeks with whiskers, and brows that never sleep. */
function buildSnout(kind: Guardian): Surface[] {
  return [
    tube(
      u => [0, 42 - u * 48, -3 + u * 26],
      u => 11 + u * 8,
      WORN,
    ),
    ball([0, -11, 33], [21, 11, 12], POLISHED),
    ...both(side => [
      ball([side * 11, -14, 42], [4.6, 3.6, 4], DEEP),
      ball([side * 20, -32, 18], [25, 19, 21], WORN),
      tube(
        u => [side * (13 + u * 42), 57 + Math.sin(u * 2.6) * 9 - u * 4, 8 - u * 4],
        u => 6.5 * (1 - u * 0.55),
        WORN,
      ),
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

/** Smooth and blunt, with two small nostrils. */
const buildBeak = (): Surface[] => [
  ball([0, -22, 8], [38, 29, 28], WORN),
  ball([0, -40, 16], [27, 9, 17], POLISHED),
  ...both(side => [ball([side * 8, -10, 34], [2.6, 3.6, 3], DEEP)]),
]
