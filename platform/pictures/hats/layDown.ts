import type { Light } from '../surfaces/lightSurfaces'
import type { Painted } from '../surfaces/Painted'
import { seeFromAbove } from '../surfaces/Pose'
import { paintSurfaces } from '../surfaces/paintSurfaces'
import { buildWideHat } from './buildBrimmed'

const RING = { wide: 92, deep: 106 }
const BRIM = 52
/** How far from above one looks at it, in degrees. */
const ABOVE = 13
const LIGHT: Light = { from: [-0.5, 0.7, 0.6], strength: 1, tint: [1, 0.97, 0.9] }

/** A felt hat that lies on a table. Its brim is as wide as its box is without a margin of 20 on each side. */
export function layDown(cloth: string, scale: number): Promise<Painted> {
  const hat = buildWideHat(RING, BRIM, cloth)
  const pose = seeFromAbove((ABOVE * Math.PI) / 180, { scale })
  return paintSurfaces(hat, pose, LIGHT, { isWhole: true, size: 1 })
}
