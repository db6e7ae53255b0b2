/*
 * Works out the colour of every pixel that a surface owns. castShadows first looks at everything
 * from the light and keeps the depths; the function it returns compares places with them and can
 * be used for several paintings. lightSurfaces then finds each pixel's place and normal again from
 * `u` and `v`, tilts the normal by the weave and adds up the kinds of light. Places and normals
 * are in the thing's own millimetres, but the light's direction is the viewer's, so normals are
 * turned before the two meet.
 */
import { rise } from '../../sight/plane/rise'
import { cross, dot, normalise, type Pose } from './Pose'
import { rasterise, type Sight } from './rasterise'
import type { Built, Surface, Woven } from './Surface'

/** Where light comes from, as the viewer sees it: x to the right, y up, z to the viewer. */
export type Light = { from: [number, number, number]; strength: number; tint: number[] }

const SIDE = 420
/** How far around a place the light is looked for, in pixels of its own view: lamps are large, shadows soft. */
const RINGS = [0, 2.5, 5, 8]
const TAPS = 7

/** Says how much of a light arrives at a place, 0 to 1. */
export function castShadows({ surfaces, reach }: Built, pose: Pose, light: Light) {
  // Turns the light's direction from the viewer's axes into those of the thing.
  const towards = [0, 1, 2].map(axis =>
    light.from.reduce((sum, part, own) => sum + part * [pose.right, pose.up, pose.near][own][axis], 0),
  )
  const near = normalise(towards)
  // Needs a light that does not come exactly along the thing's own y, where this product is zero
  // and gives no direction.
  const right = normalise(cross([0, 1, 0], near))
  const up = cross(near, right)
  // From -reach to reach fills the whole view: a reach of 150 gives 1.4 pixels in a millimetre.
  const scale = SIDE / reach / 2
  const view: Pose = { right, up, near, scale, x: SIDE / 2, y: SIDE / 2 }
  // What is clear throws no shadow.
  const solid = surfaces.filter(({ stuff }) => !stuff.clear)
  const { near: depth } = rasterise(solid, view, SIDE, SIDE)
  return (x: number, y: number, z: number, softness = 1, slack = 5): number => {
    const [atX, atY] = [view.x + dot(right, [x, y, z]) * scale, view.y - dot(up, [x, y, z]) * scale]
    // The place is moved `slack` millimetres towards the light, so that a surface does not shade
    // itself through rounding.
    const own = dot(near, [x, y, z]) + slack
    let [free, all] = [0, 0]
    for (const [index, ring] of RINGS.entries())
      for (let tap = 0; tap < (index ? TAPS : 1); tap++) {
        // Each ring is turned a little against the last, so that taps do not line up. With the one
        // in the middle there are 22; if 11 are free, half the light arrives.
        const angle = ((tap + index * 0.37) / TAPS) * Math.PI * 2
        const column = Math.round(atX + Math.cos(angle) * ring * softness)
        const row = Math.round(atY + Math.sin(angle) * ring * softness)
        all++
        // Outside the view nothing stands in the way.
        if (column < 0 || row < 0 || column >= SIDE || row >= SIDE || depth[row * SIDE + column] < own) free++
      }
    return free / all
  }
}

/** Colours (0 to 1, as light counts it) and how solid each pixel is. */
type Lit = { colour: Float32Array; solid: Float32Array }

/** Below a hat the light comes from skin. */
const WARM = [1.1, 0.98, 0.86, 1]
/** Red wax. */
const SEAL = [0.55, 0.03, 0.03]
const STEP = 0.0015

/**
 * Of the pose only the three directions are used, so one in the photo's pixels also fits a sight
 * that was made finer. Pixels without an owner stay 0. Colours may exceed 1, and whoever shows
 * them has to soften that.
 */
export function lightSurfaces(
  surfaces: Surface[],
  sight: Sight,
  pose: Pose,
  light: Light,
  arrives: ReturnType<typeof castShadows>,
): Lit {
  const count = sight.owner.length
  const lit = { colour: new Float32Array(count * 3), solid: new Float32Array(count) }
  // Used again for each pixel to save memory; eight numbers leave room for the sixth that a
  // cushion writes.
  const [here, further, beside] = [0, 1, 2].map(() => new Float64Array(8))
  const [woven, onward, aside]: Woven[] = [0, 1, 2].map(() => ({ shade: 1, height: 0 }))
  const { right, up, near } = pose
  const from = normalise(light.from)
  // Halfway between the light and the viewer: a normal that points there mirrors the light
  // straight at them.
  const half = normalise([from[0], from[1], from[2] + 1])
  for (let pixel = 0; pixel < count; pixel++) {
    const owner = sight.owner[pixel]
    // 0 means that no surface is here, so owners count from 1.
    if (!owner) continue
    const { at, stuff } = surfaces[owner - 1]
    const [u, v] = [sight.u[pixel], sight.v[pixel]]
    // Both ends of a surface lie still on it.
    const [fromU, fromV] = [Math.min(u, 1 - STEP), Math.min(v, 1 - STEP)]
    at(fromU, fromV, here)
    at(fromU + STEP, fromV, further)
    at(fromU, fromV + STEP, beside)
    let [ux, uy, uz] = [further[0] - here[0], further[1] - here[1], further[2] - here[2]]
    let [vx, vy, vz] = [beside[0] - here[0], beside[1] - here[1], beside[2] - here[2]]
    const longU = Math.sqrt(ux * ux + uy * uy + uz * uz) || 1
    const longV = Math.sqrt(vx * vx + vy * vy + vz * vz) || 1
    ux /= longU
    uy /= longU
    uz /= longU
    vx /= longV
    vy /= longV
    vz /= longV
    let [x, y, z] = [uy * vz - uz * vy, uz * vx - ux * vz, ux * vy - uy * vx]
    const flip = x * near[0] + y * near[1] + z * near[2] < 0 ? -1 : 1
    // Carries the sign too, so one division makes the normal one long and turns it to the viewer.
    // Where it was turned, one sees the surface from its other side.
    const long = flip * (Math.sqrt(x * x + y * y + z * z) || 1)
    x /= long
    y /= long
    z /= long
    const isBelow = flip < 0
    let shade = 1
    if (stuff.weave) {
      const step = 0.6
      stuff.weave(here[3], here[4], woven)
      stuff.weave(here[3] + step, here[4], onward)
      stuff.weave(here[3], here[4] + step, aside)
      shade = woven.shade
      // The slope of the weave tilts the normal away from where it rises: 0.3 higher after 0.6 mm
      // is a slope of 0.5, or about 27 degrees.
      const alongU = (onward.height - woven.height) / step
      const alongV = (aside.height - woven.height) / step
      x -= ux * alongU + vx * alongV
      y -= uy * alongU + vy * alongV
      z -= uz * alongU + vz * alongV
      const size = Math.sqrt(x * x + y * y + z * z) || 1
      x /= size
      y /= size
      z /= size
    }
    const a = right[0] * x + right[1] * y + right[2] * z
    const b = up[0] * x + up[1] * y + up[2] * z
    const c = near[0] * x + near[1] * y + near[2] * z
    const open = stuff.open?.(here[3], isBelow) ?? 1
    const facing = a * from[0] + b * from[1] + c * from[2]
    // Asked from 3 mm above the surface, and only where it faces the light, as looking for shadows
    // costs many taps.
    const free = facing > 0 ? arrives(here[0] + x * 3, here[1] + y * 3, here[2] + z * 3) : 0
    // Thin straw lets some light through.
    const through = stuff.thin && isBelow ? stuff.thin * (0.35 + 0.65 * open) : 0
    const key = Math.max(0, facing) * free
    // More light comes from above than from below: seen from the side, what faces up gets 0.54 and
    // what faces down 0.14.
    const around = (0.34 + 0.2 * b + 0.1 * c) * open
    // Strongest at the edges, where the normal turns away from the viewer; 0.3 of it stays in the
    // shadow.
    const rim = stuff.fuzz ? stuff.fuzz * (1 - Math.max(0, c)) ** 3 * (0.3 + free * 0.7) * open : 0
    const mirrored = Math.max(0, a * half[0] + b * half[1] + c * half[2])
    const gleam = stuff.gloss
      ? stuff.gloss * (mirrored ** (stuff.polish ?? 20) * (0.25 + 0.75 * free) + 0.16 * (1 - c) ** 3 * open)
      : 0
    const fallen = (around + through + key * 0.92) * Math.abs(shade)
    // A weave asks for wax with a negative shade, whose size still counts as brightness.
    const own = shade < 0 ? SEAL : stuff.colour
    const dyed = stuff.dye?.share(here) ?? 0
    for (let channel = 0; channel < 3; channel++) {
      // At a share of 0.25, 0.2 dyed with 0.6 becomes 0.3.
      const colour = own[channel] + ((stuff.dye?.colour[channel] ?? 0) - own[channel]) * dyed
      // The gleam is added after the colour, so it takes the light's tint and not that of the
      // stuff.
      lit.colour[pixel * 3 + channel] =
        (colour * (fallen * WARM[isBelow ? channel : 3] + rim) + gleam) * light.strength * light.tint[channel]
    }
    // A gleam hides what lies behind clear stuff: with `clear` 0.8 a pixel is 0.2 solid where rise
    // gives 0, and wholly solid where it gives 1.
    lit.solid[pixel] = 1 - (stuff.clear ?? 0) * (1 - rise(0.3, 1, gleam))
  }
  return lit
}
