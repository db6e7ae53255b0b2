import { rise } from '../../sight/plane/rise'
import { noiseOf } from '../kit/Raster'
import type { Piece } from './furniture'
import type { Solid, Stuff } from './solids'

/** Stands at (0, height, 0) and looks along -z; the rest in pixels of the photo. */
export type Camera = { height: number; focal: number; middle: number; horizon: number }

export type Light = {
  /** From which side the window lights the room: -1 is left. */
  side: number
  /** How light a white sheet would be, and its tint. */
  strength: number
  tint: number[]
  /** What the floor throws back. */
  floor: number[]
  lamp: [x: number, y: number, z: number]
}

/** What a ray meets: how much of the photo stays, what comes on top of it (0 to 255), and which solid it was. */
export type Hit = { keep: number; colour: number[]; solid?: Solid }

const STEPS = 72
const FAR = 9
/** Further away than this a ball around things is enough to measure; their shadows end before. */
const EXACT = 0.5
const SHADOW = 0.48
const LAMP = [1, 0.66, 0.34]
const fine = noiseOf(0)
const coarse = noiseOf(9)

/** Follows single rays into a corner full of solids, and finds out how light it is where they end. */
export function traceSolids(pieces: Piece[], camera: Camera, light: Light) {
  const placed = pieces.map(piece => {
    const [low, high] = [-1, 1].map(side =>
      Math.max(...piece.solids.map(({ middle, reach }) => side * middle[1] + reach)),
    )
    const up = (high - low) / 2
    const reach = Math.max(
      ...piece.solids.map(({ middle: [x, y, z], reach: own }) => Math.hypot(x, y - up, z) + own),
    )
    return { ...piece, up, reach, cos: Math.cos(piece.turn), sin: Math.sin(piece.turn) }
  })
  let nearest: Solid | undefined
  const local = [0, 0, 0]
  // Runs hundreds of times for a pixel: plain numbers are three times as fast here as lists.
  const measure = (x: number, y: number, z: number) => {
    let least = FAR
    for (let index = 0; index < placed.length; index++) {
      const piece = placed[index]
      const fromX = x - piece.x
      const fromY = y - piece.up
      const fromZ = z - piece.z
      const away = Math.sqrt(fromX * fromX + fromY * fromY + fromZ * fromZ) - piece.reach
      if (away > least || away > EXACT) {
        if (away + 0.02 < least) least = away + 0.02
        continue
      }
      const a = fromX * piece.cos - fromZ * piece.sin
      const c = fromX * piece.sin + fromZ * piece.cos
      for (let part = 0; part < piece.solids.length; part++) {
        const solid = piece.solids[part]
        const toX = a - solid.middle[0]
        const toY = y - solid.middle[1]
        const toZ = c - solid.middle[2]
        const gap = Math.sqrt(toX * toX + toY * toY + toZ * toZ) - solid.reach
        if (gap > least) continue
        const distance = gap > EXACT ? gap : solid.measure(a, y, c)
        if (distance >= least) continue
        least = distance
        nearest = solid
        local[0] = a
        local[1] = y
        local[2] = c
      }
    }
    return least
  }
  const sun = normalise([light.side * 0.72, 0.62, 0.42])

  /** How much of the window's light arrives: far things only soften it. */
  const shade = (x: number, y: number, z: number) => {
    let [free, way] = [1, 0.03]
    for (let step = 0; step < 18 && way < 1.6; step++) {
      const distance = measure(x + sun[0] * way, y + sun[1] * way, z + sun[2] * way)
      free = Math.min(free, (distance * 5) / way + 0.12)
      if (free < 0.12) return 0.12
      way += Math.min(0.16, Math.max(0.025, distance))
    }
    return Math.min(1, free)
  }
  /** How open the place is around it: corners and the floor below things lie in the dark. */
  const open = (x: number, y: number, z: number, [a, b, c]: number[]) => {
    let closed = 0
    for (const [way, weight] of [
      [0.03, 1.1],
      [0.09, 0.7],
      [0.2, 0.5],
      [0.4, 0.28],
    ])
      closed += Math.max(0, way - measure(x + a * way, y + b * way, z + c * way)) * (weight / way) * 0.42
    return Math.max(0.12, 1 - closed)
  }
  const slopeAt = (x: number, y: number, z: number) => {
    const step = 0.0012
    const corners = [
      [1, -1, -1],
      [-1, -1, 1],
      [-1, 1, -1],
      [1, 1, 1],
    ]
    const slope = [0, 0, 0]
    for (const corner of corners) {
      const distance = measure(x + corner[0] * step, y + corner[1] * step, z + corner[2] * step)
      for (const axis of [0, 1, 2]) slope[axis] += corner[axis] * distance
    }
    return normalise(slope)
  }

  const colourAt = (place: number[], way: number[], solid: Solid, own: number[]): number[] => {
    const [x, y, z] = place
    const { stuff } = solid
    const texture = readGrain(stuff, own)
    const normal = slopeAt(x, y, z)
    if (stuff.glow) {
      // Paper is thicker where one looks along it.
      const facing = -normal.reduce((sum, part, axis) => sum + part * way[axis], 0)
      return shine(stuff, own[1] - solid.middle[1], texture * (0.35 + 0.65 * Math.max(0, facing)))
    }
    const air = open(x, y, z, normal)
    const facing = normal[0] * sun[0] + normal[1] * sun[1] + normal[2] * sun[2]
    const free = facing > 0 ? shade(x + normal[0] * 0.01, y + normal[1] * 0.01, z + normal[2] * 0.01) : 0
    // Windows are wide: what stands before them throws soft shadows.
    const key = facing > 0 ? facing * (SOFT + (1 - SOFT) * free) : 0
    const toLamp = light.lamp.map((at, axis) => at - place[axis])
    const far = Math.hypot(...toLamp)
    const towards = toLamp.reduce((sum, part, axis) => sum + part * normal[axis], 0) / far
    const lamp = (Math.max(0, towards * 0.8 + 0.2) * air * 0.34) / (0.25 + far * far * 1.4)
    const mirrored = sun.map((part, axis) => part - way[axis])
    const gleam = stuff.gloss
      ? stuff.gloss *
        Math.max(
          0,
          normalise(mirrored).reduce((sum, part, axis) => sum + part * normal[axis], 0),
        ) **
          24
      : 0
    const above = 0.5 + normal[1] * 0.5
    return stuff.colour.map((albedo, channel) => {
      const around = (light.floor[channel] * (1 - above) * 0.5 + 0.62 * above + 0.1) * air
      const fallen = (around + key * 0.72) * light.strength * light.tint[channel] + lamp * LAMP[channel]
      return show(albedo * texture * fallen + gleam * key * light.strength * 0.5)
    })
  }

  return (pixelX: number, pixelY: number): Hit => {
    const way = normalise([
      (pixelX - camera.middle) / camera.focal,
      (camera.horizon - pixelY) / camera.focal,
      -1,
    ])
    const floor = way[1] < 0 ? -camera.height / way[1] : FAR
    let [along, end] = [FAR, 0]
    for (const { x, z, up, reach } of placed) {
      const [toX, toY, toZ] = [x, up - camera.height, z]
      const middle = toX * way[0] + toY * way[1] + toZ * way[2]
      const aside = toX * toX + toY * toY + toZ * toZ - middle * middle
      if (aside > reach * reach) continue
      const half = Math.sqrt(reach * reach - aside)
      along = Math.min(along, Math.max(0.1, middle - half))
      end = Math.max(end, middle + half)
    }
    end = Math.min(end, floor)
    for (let step = 0; step < STEPS && along < end; step++) {
      const place = way.map((part, axis) => part * along + (axis === 1 ? camera.height : 0))
      const distance = measure(place[0], place[1], place[2])
      if (distance < 0.0004 * along && nearest) {
        const solid = nearest
        return { keep: 0, colour: colourAt(place, way, solid, [...local]), solid }
      }
      along += distance
    }
    if (floor >= FAR) return CLEAR
    const [x, z] = [way[0] * floor, way[2] * floor]
    // Further away a wall may stand, and shadows would lie in the air.
    const near = rise(SHADOW, 0.08, measure(x, 0.004, z))
    if (!near) return CLEAR
    const light = open(x, 0.004, z, UP) * (0.42 + 0.58 * shade(x, 0.004, z))
    return { keep: 1 - 0.72 * (1 - Math.min(1, light)) * near, colour: BLACK }
  }
}

/** How much light reaches what lies in the shadow of something else. */
const SOFT = 0.62
const UP = [0, 1, 0]
const BLACK = [0, 0, 0]
const CLEAR: Hit = { keep: 1, colour: BLACK }

function normalise(way: number[]): number[] {
  const length = Math.hypot(way[0], way[1], way[2]) || 1
  return [way[0] / length, way[1] / length, way[2] / length]
}

/** From light as it is to light as screens show it; what is too bright turns white slowly. */
function show(light: number): number {
  const soft = light < 0.7 ? light : 0.7 + 0.3 * (1 - Math.exp((0.7 - light) / 0.3))
  return 255 * soft ** (1 / 2.2)
}

/** A shade with a bulb in it: brightest in the lower middle. */
function shine({ colour }: Stuff, up: number, texture: number): number[] {
  const bright = 0.78 - Math.abs(up + 0.03) * 2.1
  return colour.map((albedo, channel) =>
    show((albedo * 0.45 + LAMP[channel] * 0.6) * texture * (0.7 + bright)),
  )
}

function readGrain({ grain }: Stuff, [x, y, z]: number[]): number {
  if (grain === 'cloth') {
    const [across, down] = [(x + z * 0.6) * 420, (y + z * 0.8) * 420]
    return 1 + fine(across, down) * 0.11 + coarse(across, down) * 0.07
  }
  if (grain === 'wood') return 1 + coarse(x * 90, (y + z) * 900) * 0.22
  if (grain === 'snow')
    return 1 + coarse(x * 260 + z * 90, y * 260) * 0.07 + fine(x * 500, (y + z) * 500) * 0.04
  if (grain === 'paper') return 1 + Math.sin(y * 260) ** 9 * 0.3 + coarse(x * 200, y * 200) * 0.05
  if (grain === 'leaf') return 1 + coarse(x * 300, (y + z) * 300) * 0.25
  if (grain === 'rug') {
    const radius = Math.hypot(x, z)
    return (
      0.92 + Math.sin(radius * 150) * 0.09 + fine(x * 380, z * 380) * 0.13 + coarse(x * 200, z * 200) * 0.07
    )
  }
  return 1
}
