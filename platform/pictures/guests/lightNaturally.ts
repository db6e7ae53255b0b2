import { fillShape, traceFace } from '../../sight/fillShape'
import { isGrey } from '../../sight/isGrey'
import { middleOf } from '../../sight/middleOf'
import { blurPlane } from '../../sight/plane/blurPlane'
import { type Size, stretchRows } from '../../sight/plane/resizePlane'
import { rise } from '../../sight/plane/rise'
import { readColours } from '../../sight/readColours'
import type { Face, Photo, Point } from '../../sight/Seen'
import { clamp, type Raster } from '../kit/Raster'
import { evenLight } from './evenLight'
import { liftVeil } from './liftVeil'

/** Light changes slowly: it is enough to look at every fourth place. */
const STEP = 4
/** How far each place of a face tells of the light around it, in widths of the face, and how much that counts. */
const REACHES = [
  [0.13, 1],
  [0.45, 0.06],
  [1.6, 0.004],
] as const

/** How much red is to green, and green to blue, in skin by day: more in darker skin, and not the same in everybody. */
const HUES = [
  { pale: 0.22, deeper: 0.0017, most: 0.46, less: 0.1, more: 0.17 },
  { pale: 0.12, deeper: 0.0016, most: 0.36, less: 0.1, more: 0.17 },
] as const
const PALE = 205
/** How far a colour that no skin has goes back into what skins have. */
const BACK = 0.8

/** How dark the shade on a face may be beside its lit side, how much of the rest goes, and the most it is lifted. */
const [SHADE, FILL, MOST_FILL] = [0.68, 0.75, 2.1]
/** How light the brightest places of a face are at least, and the most it is lifted up to there. */
const [DIM, MOST_LIFT] = [0.74, 1.4]
/** Skin that is lighter has lost its drawing; how much of what is above goes. */
const [BLEACHED, CALM] = [210, 0.75]
/** Darker places of a face, beside its usual light, are locks and brows. */
const LOCK = 0.3
/** How near a face the light on it counts. */
const NEAR = [0.004, 0.03] as const
/** What changes less than this was well lit; from the second on there were coloured lamps. */
const [LEAST, LAMPS] = [0.03, 0.42]
/** No lamp changes skin by more: such a face is painted. */
const PAINTED = 0.8
/** How much of the colour of lamps goes from clothes and hands. */
const FAR = 0.6

/** The marks around both eyes and the lips. */
const FEATURES = [
  [36, 42],
  [42, 48],
  [48, 60],
]
/** How much wider and taller than an eye the glass before it is. */
const GLASS = [2.6, 4.6]

/** Hair without a colour of its own, as white and silver hair, has none to lose: of the largest channel, what the least lacks. */
const [GREY, COLOURED] = [0.08, 0.24]
/** From skin to such hair the light changes over so much, in widths of the face. */
const EVEN = 0.07

type Light = {
  /** By how much red, green and blue change, from place to place. */
  gains: Float32Array[]
  /** Bare skin of faces. */
  bare: Float32Array
  /** How far the light itself had a colour, which lies on everything and leaves spots on skin. */
  lamps: number
}

/**
 * Soft daylight on faces, hair and skin before somebody comes into another scene: no neon, no half of a face in the
 * dark, nothing burnt out. Whoever was well lit stays as they are, and skin stays as dark or as pale as it is.
 */
export function lightNaturally(given: Photo): Photo {
  const photo = liftVeil(evenLight(given))
  const { raster, seen } = photo
  // Skin in colour on a black-and-white photo would look like a mistake.
  if (!seen.faces.length || isGrey(raster)) return photo
  const size = { width: Math.ceil(raster.width / STEP), height: Math.ceil(raster.height / STEP) }
  const light = measureLight(photo, size)
  if (!light) return photo
  const lit = relight(raster, light, size)
  const faces = seen.faces.map(face => ({ ...face, ...readColours(lit, seen.figure, face.points) }))
  return { ...photo, raster: lit, seen: { ...seen, faces } }
}

function measureLight(photo: Photo, size: Size): Light | undefined {
  const skin = readSkin(photo, size)
  const reach = photo.seen.faces[0].box.width / STEP
  const [weight, ...planes] = skin.map(plane => spread(plane, size.width, reach))
  const read = (cell: number) => {
    const [redness, greenness, light] = planes.map(plane => plane[cell] / weight[cell])
    const before = [redness, greenness]
    return { light, before, natural: toNatural(before, light) }
  }
  const lit = findLit(skin)
  const lift = measureDimness(photo)
  const casts: number[] = []
  let most = 0
  for (const [cell, isSkin] of skin[0].entries()) {
    if (!isSkin) continue
    const { light, before, natural } = read(cell)
    const [red, green] = natural.map((value, index) => value - before[index])
    casts.push(Math.max(Math.abs(red), Math.abs(green)))
    most = Math.max(most, Math.abs(softenLight(light, lit) * lift - 1))
  }
  // Not even in good light all of a face has one colour.
  const cast = casts.sort((one, other) => one - other)[Math.floor(casts.length * 0.8)] ?? 0
  const isTinted = rise(LEAST, LEAST * 3, cast)
  if (cast > PAINTED || (!isTinted && most < LEAST)) return undefined
  const lamps = rise(LAMPS * 0.65, LAMPS, cast)
  const gains = planes.map(plane => new Float32Array(plane.length))
  const glass = findGlass(photo.seen.faces, size)
  for (const [cell, share] of weight.entries()) {
    const { light, before, natural } = read(cell)
    const near = rise(NEAR[0], NEAR[1], share)
    // Lamps shine on everything, a reflection only on a cheek.
    const [red, green] = natural.map(
      (value, index) => before[index] + (value - before[index]) * Math.max(near * isTinted, lamps * FAR),
    )
    // The colour changes by this, not how light it is.
    const even = lightOf(before[0], before[1]) / lightOf(red, green)
    const gain = even * (1 + (softenLight(light, lit) * lift - 1) * near)
    gains[0][cell] = gain * Math.exp(red - before[0])
    gains[1][cell] = gain
    gains[2][cell] = gain * Math.exp(before[1] - green)
    // In the colour of skin, what glasses mirror of lamps would be scribbles before the eyes.
    const mirrored = lamps * glass[cell]
    if (mirrored) for (const plane of gains) plane[cell] += (1 - plane[cell]) * mirrored
  }
  // Neon reaches up to the hair and down to the chin.
  const [face] = readSkin(photo, size, true)
  const bare = face.map((value, cell) => (lamps ? value * (1 - glass[cell]) : value))
  return { gains, bare: blurPlane(bare, size.width, lamps ? 1 : Math.round(reach * EVEN)), lamps }
}

/** Where somebody looks through glasses. */
function findGlass(faces: Face[], size: Size): Float32Array {
  const glass = new Float32Array(size.width * size.height)
  for (const { points, hasGlasses } of faces)
    for (const [from, to] of hasGlasses ? FEATURES.slice(0, 2) : []) {
      const eye = points.slice(from, to)
      const [x, y] = middleOf(eye)
      const rim = eye.map(([across, down]): Point => {
        return [(x + (across - x) * GLASS[0]) / STEP, (y + (down - y) * GLASS[1]) / STEP]
      })
      for (const [cell, cover] of fillShape(rim, size).entries()) glass[cell] = Math.max(glass[cell], cover)
    }
  return blurPlane(glass, size.width, 1)
}

/** Where bare skin shows in faces; how much redder than green and greener than blue it is there, and how light. */
function readSkin({ raster: { data, width }, seen }: Photo, size: Size, isWhole = false): Float32Array[] {
  const skin = Array.from({ length: 4 }, () => new Float32Array(size.width * size.height))
  for (const { points } of seen.faces) {
    const small = points.map(([x, y]): Point => [x / STEP, y / STEP])
    const face = fillShape(traceFace(small, isWhole ? 0.34 : 0.18), size)
    const features = FEATURES.map(([from, to]) => fillShape(small.slice(from, to), size))
    // A forehead may end in a hat, and below the nose there are lips, beards and hands.
    const end = Math.min(face.length, Math.round(small[isWhole ? 8 : 33][1]) * size.width)
    const places: [cell: number, light: number, ...hues: number[]][] = []
    for (let cell = 0; cell < end; cell++) {
      if (!face[cell] || features.some(feature => feature[cell])) continue
      const pixel = Math.floor(cell / size.width) * STEP * width + (cell % size.width) * STEP
      if (seen.figure[pixel] < 0.9) continue
      const at = pixel * 3
      const [red, green, blue] = [data[at] + 4, data[at + 1] + 4, data[at + 2] + 4]
      const light = red * 0.3 + green * 0.59 + blue * 0.11
      places.push([cell, light, Math.log(red / green), Math.log(green / blue)])
    }
    const lights = places.map(([, light]) => light).sort((one, other) => one - other)
    const least = lights[lights.length >> 1] * LOCK
    for (const [cell, light, ...hues] of places)
      if (light > least) for (const [index, value] of [1, ...hues, light].entries()) skin[index][cell] = value
  }
  return skin
}

/** What faces tell of the light goes on around them, ever more evenly. */
function spread(plane: Float32Array, width: number, reach: number): Float32Array {
  const mean = plane.reduce((sum, value) => sum + value, 0) / plane.length
  const result = new Float32Array(plane.length).fill(mean * 0.1)
  for (const [distance, share] of REACHES) {
    const soft = blurPlane(plane, width, Math.max(1, Math.round(distance * reach)))
    for (const [cell, value] of soft.entries()) result[cell] += value * share
  }
  return result
}

/** How light the lit side of faces is. */
function findLit([isSkin, , , light]: Float32Array[]): number {
  const lights = light.filter((_, cell) => isSkin[cell]).sort()
  return lights[Math.floor(lights.length * 0.8)] ?? PALE
}

/** What skin of this light can have in place of these two relations of colours. Both go back together: no hair turns green. */
function toNatural(values: number[], light: number): number[] {
  const away = HUES.map(({ most, pale, deeper }, index) => {
    return values[index] - Math.min(most, pale + (PALE - light) * deeper)
  })
  const shares = HUES.map(({ less, more }, index) => {
    const distance = Math.abs(away[index])
    const over = distance - (away[index] < 0 ? less : more)
    return over > 0 ? Math.min(1, (over * (1 + BACK)) / distance) : 0
  })
  return values.map((value, index) => value - away[index] * Math.max(...shares))
}

/** How light a colour is for its green. */
const lightOf = (redness: number, greenness: number) =>
  0.3 * Math.exp(redness) + 0.59 + 0.11 * Math.exp(-greenness)

/** By how much everybody's faces lie in the shade: not even their eyes and lips shine. */
function measureDimness({ raster, seen }: Photo): number {
  const lights = seen.faces.map(({ points }) => readColours(raster, seen.figure, points).light).sort()
  return Math.min(MOST_LIFT, Math.max(1, (DIM / lights[lights.length >> 1]) ** 1.4))
}

function softenLight(light: number, lit: number): number {
  const shade = lit * SHADE
  if (light < shade) return Math.min(MOST_FILL, (shade / light) ** FILL)
  return light > BLEACHED ? 1 - ((light - BLEACHED) / light) * CALM : 1
}

function relight(raster: Raster, { gains, bare, lamps }: Light, size: Size): Raster {
  const { width, height } = raster
  const readRow = stretchRows(size, raster)
  const [skin, ...rows] = [bare, ...gains].map(() => new Float32Array(width))
  const data = new Uint8Array(raster.data.length)
  for (let y = 0, at = 0; y < height; y++) {
    readRow(bare, y, skin)
    for (const [channel, gain] of gains.entries()) readRow(gain, y, rows[channel])
    for (let x = 0; x < width; x++, at += 3) {
      const own = lamps ? 1 : Math.max(skin[x], measureColour(raster.data, at))
      const even = rows[1][x]
      for (let channel = 0; channel < 3; channel++) {
        const [value, gain] = [raster.data[at + channel], even + (rows[channel][x] - even) * own]
        // What is white already becomes no lighter.
        data[at + channel] = clamp((value * gain) / (1 + Math.max(0, gain - 1) * (value / 255)))
      }
      if (skin[x] * lamps > 0.01) clearSpot(data, at, skin[x] * lamps)
    }
  }
  return { width, height, data }
}

/** How much of a colour is one, and no grey. */
function measureColour(data: Uint8Array, at: number): number {
  const most = Math.max(data[at], data[at + 1], data[at + 2], 1)
  return rise(GREY, COLOURED, (most - Math.min(data[at], data[at + 1], data[at + 2])) / most)
}

/** Blue and green spots on skin take its colour. */
function clearSpot(data: Uint8Array, at: number, share: number) {
  const [red, green, blue] = [data[at] + 4, data[at + 1] + 4, data[at + 2] + 4]
  const light = red * 0.3 + green * 0.59 + blue * 0.11
  const own = [Math.log(red / green), Math.log(green / blue)]
  const natural = toNatural(own, light)
  // Lips are warmer than skin.
  if (natural.every((value, index) => value <= own[index])) return
  const even = light / lightOf(natural[0], natural[1])
  const clear = [even * Math.exp(natural[0]), even, even * Math.exp(-natural[1])]
  for (const [channel, value] of clear.entries())
    data[at + channel] = clamp(data[at + channel] + (value - 4 - data[at + channel]) * share)
}
