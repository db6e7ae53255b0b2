import sharp from 'sharp'
import { rise } from '../../sight/plane/rise'
import type { Photo, Point } from '../../sight/Seen'
import { castShadows, type Light } from '../hats/lightHat'
import { paintHat } from '../hats/paintHat'
import type { Pose } from '../hats/poseHead'
import type { Sheet } from '../kit/Pen'
import { cutSticker, type Layer } from './cutSticker'
import { frameFace, frameThing, type Window } from './fitFace'
import { HOLE, type Hood } from './hoods'
import { paintIcon } from './icons'
import type { Mood } from './moods'
import { wearMood } from './wearMood'

/** How many units of a hood fit across a picture. */
const UNITS = 420
const LIGHT: Light = { from: [-0.42, 0.62, 0.66], strength: 1.04, tint: [1, 0.99, 0.97] }
/** Inside it is dark, and darker below the upper edge. */
const [INSIDE, SHADE] = [[58, 34, 30], 0.62]
/** How far around its hole a hood is built, in its own units, and where an icon stands beside it. */
const REACH = 215
const ICON = { x: 104, y: 106, size: 104 }

/** Somebody's face looks out of a hood. */
export async function wearHood(photo: Photo, hood: Hood, mood: Mood, side: number): Promise<Sheet> {
  const scale = side / UNITS
  const surfaces = hood.build()
  // One sees a little of it from above.
  const tip = (4 * Math.PI) / 180
  const pose: Pose = {
    right: [1, 0, 0],
    up: [0, Math.cos(tip), -Math.sin(tip)],
    near: [0, Math.sin(tip), Math.cos(tip)],
    scale,
    x: 0,
    y: 0,
  }
  const arrives = castShadows(surfaces, pose, LIGHT, [0, 0, 0], REACH)
  const over = await paintHat({ surfaces, reach: REACH, tilt: 0 }, pose, LIGHT, arrives, {
    isWhole: true,
    size: 1,
  })
  const face = photo.seen.faces[0]
  const window = face ? frameFace(face) : frameThing(photo)
  const layers: Layer[] = [await lookOut(photo, window, scale)]
  if (face && mood.onFace) {
    const upright = { ...face, points: face.points.map(place => toHood(place, window, scale)) }
    const worn = await wearMood({ photo }, upright, { ...mood, onTop: undefined }, 1, LIGHT)
    for (const { front, box } of worn) layers.push({ sheet: front, box })
  }
  layers.push({ sheet: over.front, box: over.box })
  if (mood.icon) {
    const half = (ICON.size * scale) / 2
    const sheet = await paintIcon(mood.icon, half * 2)
    layers.push({
      sheet,
      box: { x: ICON.x * scale - half, y: ICON.y * scale - half, width: half * 2, height: half * 2 },
    })
  }
  return cutSticker(layers, side)
}

function toHood([x, y]: Point, window: Window, scale: number): Point {
  const [sin, cos] = [Math.sin(window.turn), Math.cos(window.turn)]
  const [dx, dy] = [x - window.x, y - window.y]
  const size = scale / window.scale
  return [(dx * cos + dy * sin) * size, (dy * cos - dx * sin) * size]
}

/** The face as far as the hole shows it, upright and in the shade of its edge. */
async function lookOut({ raster, seen }: Photo, window: Window, scale: number): Promise<Layer> {
  const side = Math.ceil(HOLE.tall * 2.3 * scale)
  const result = new Uint8Array(side * side * 4)
  const [sin, cos] = [Math.sin(window.turn), Math.cos(window.turn)]
  for (let y = 0; y < side; y++)
    for (let x = 0; x < side; x++) {
      const [a, b] = [(x - side / 2) / scale, (y - side / 2) / scale]
      if (Math.hypot(a / HOLE.wide, b / HOLE.tall) > 1.1) continue
      const column = window.x + (a * cos - b * sin) * window.scale
      const row = window.y + (a * sin + b * cos) * window.scale
      const light = 1 - SHADE * rise(0.74, 1.06, Math.hypot(a / HOLE.wide, (b + 9) / HOLE.tall))
      const to = (y * side + x) * 4
      for (let channel = 0; channel < 3; channel++)
        result[to + channel] = light * read(raster, seen.figure, column, row, channel)
      result[to + 3] = 255
    }
  const size = { width: side, height: side }
  const file = await sharp(result, { raw: { ...size, channels: 4 } })
    .png({ compressionLevel: 1 })
    .toBuffer()
  return { sheet: { file, ...size }, box: { x: -side / 2, y: -side / 2, ...size } }
}

/** Between pixels, and the inside of the hood where nobody is. */
function read(
  { data, width, height }: Photo['raster'],
  figure: Float32Array,
  x: number,
  y: number,
  channel: number,
): number {
  const [left, top] = [Math.floor(x), Math.floor(y)]
  let sum = 0
  for (const [column, row] of [
    [left, top],
    [left + 1, top],
    [left, top + 1],
    [left + 1, top + 1],
  ]) {
    const share = (1 - Math.abs(x - column)) * (1 - Math.abs(y - row))
    const isIn = column >= 0 && row >= 0 && column < width && row < height
    const own = isIn ? figure[row * width + column] : 0
    const colour = isIn ? data[(row * width + column) * 3 + channel] : 0
    sum += share * (colour * own + INSIDE[channel] * (1 - own))
  }
  return sum
}
