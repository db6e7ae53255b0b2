import { buildWideHat } from './buildBrimmed'
import type { Hat } from './Hat'
import { castShadows, type Light } from './lightHat'
import { paintHat } from './paintHat'
import type { Pose } from './poseHead'

const RING = { wide: 92, deep: 106 }
const BRIM = 52
/** How far from above one looks at it, in degrees. */
const ABOVE = 13
const LIGHT: Light = { from: [-0.5, 0.7, 0.6], strength: 1, tint: [1, 0.97, 0.9] }

/** A felt hat that lies on a table. Its brim is as wide as its box is without a margin of 20 on each side. */
export function layDown(cloth: string, scale: number): Promise<Hat> {
  const hat = buildWideHat(RING, BRIM, cloth)
  const [sin, cos] = [Math.sin((ABOVE * Math.PI) / 180), Math.cos((ABOVE * Math.PI) / 180)]
  const pose: Pose = { right: [1, 0, 0], up: [0, cos, -sin], near: [0, sin, cos], x: 0, y: 0, scale }
  const arrives = castShadows(hat.surfaces, pose, LIGHT, [0, 0, 0], hat.reach)
  return paintHat(hat, pose, LIGHT, arrives, { isWhole: true, size: 1 })
}
