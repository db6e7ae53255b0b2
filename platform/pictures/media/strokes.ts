import type { Random } from '../kit/chance'
import type { Raster } from '../kit/Raster'

/** Lengths are shares of a thousandth of the picture's shorter side. */
type Brush = {
  length: number
  width: number
  /** Distance between two strokes. */
  gap: number
  opacity: number
  /** How clearly single hairs show, 0 to 1. */
  hairs: number
  /** Strokes are left out where the picture is already this close to what it should be. */
  tolerance?: number
  /** A fixed direction in radians; without it strokes follow the shapes. */
  direction?: number
  /** How much strokes differ in lightness. */
  variety?: number
  /** How far directions stray, in radians. */
  stray?: number
}

const CELL = 8
const HAIR_COUNT = 64
// Used again by every stroke: there are tens of thousands in a picture.
const paint = new Float32Array(600)

/** The direction of shapes in a picture, in cells of a few pixels. */
export function findFlow({ data, width, height }: Raster): (x: number, y: number) => number {
  const columns = Math.ceil(width / CELL)
  const rows = Math.ceil(height / CELL)
  const light = new Float32Array(columns * rows)
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const at = (Math.min(height - 1, row * CELL + 4) * width + Math.min(width - 1, column * CELL + 4)) * 3
      light[row * columns + column] =
        (data[at] as number) + 2 * (data[at + 1] as number) + (data[at + 2] as number)
    }
  }
  const angles = new Float32Array(columns * rows)
  const lightAt = (row: number, column: number) =>
    light[
      Math.min(rows - 1, Math.max(0, row)) * columns + Math.min(columns - 1, Math.max(0, column))
    ] as number
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      // Where nothing happens, strokes drift in wide curves.
      let across = 900 * Math.cos(row * 0.07 + column * 0.045)
      let both = 900 * Math.sin(row * 0.055 - column * 0.06)
      for (let down = -2; down <= 2; down++) {
        for (let right = -2; right <= 2; right++) {
          const dx = lightAt(row + down, column + right + 1) - lightAt(row + down, column + right - 1)
          const dy = lightAt(row + down + 1, column + right) - lightAt(row + down - 1, column + right)
          across += dx * dx - dy * dy
          both += 2 * dx * dy
        }
      }
      angles[row * columns + column] = Math.atan2(both, across) / 2 + Math.PI / 2
    }
  }
  return (x, y) =>
    angles[Math.min(rows - 1, (y / CELL) | 0) * columns + Math.min(columns - 1, (x / CELL) | 0)] as number
}

/** Paints the source onto the canvas, stroke by stroke. */
export function paintStrokes(
  source: Raster,
  canvas: Raster,
  flow: (x: number, y: number) => number,
  brush: Brush,
  random: Random,
) {
  const { width, height } = source
  const unit = Math.min(width, height) / 1000
  const { opacity, hairs, tolerance = 0, variety = 0.1, stray = 0.2 } = brush
  const gap = Math.max(1.5, brush.gap * unit)
  const half = Math.max(0.5, (brush.width * unit) / 2)
  const hairShades = Float32Array.from({ length: HAIR_COUNT }, () => (random() - 0.5) * hairs)
  const columns = Math.ceil(width / gap)
  const count = columns * Math.ceil(height / gap)
  // A step that shares no divisor with the count visits every place once, in no visible order.
  const step = findStep(count)
  for (let visit = 0, place = 0; visit < count; visit++, place = (place + step) % count) {
    const x = ((place % columns) + random()) * gap
    const y = (Math.floor(place / columns) + random()) * gap
    if (x >= width || y >= height) continue
    const at = ((y | 0) * width + (x | 0)) * 3
    const [red, green, blue] = [
      source.data[at] as number,
      source.data[at + 1] as number,
      source.data[at + 2] as number,
    ]
    if (tolerance) {
      const difference =
        Math.abs(red - (canvas.data[at] as number)) +
        Math.abs(green - (canvas.data[at + 1] as number)) +
        Math.abs(blue - (canvas.data[at + 2] as number))
      if (difference < tolerance) continue
    }
    const shade = 1 + (random() - 0.5) * variety
    const colour: [number, number, number] = [red * shade, green * shade, blue * shade]
    const turn = (random() - 0.5) * stray
    const length = brush.length * unit * (0.6 + random() * 0.7)
    const direction = (px: number, py: number) => (brush.direction ?? flow(px, py)) + turn
    drag(canvas, {
      x,
      y,
      length,
      half,
      colour,
      opacity,
      direction,
      hairShades,
      hair: (random() * HAIR_COUNT) | 0,
    })
  }
}

type Stroke = {
  x: number
  y: number
  length: number
  half: number
  colour: [number, number, number]
  opacity: number
  direction: (x: number, y: number) => number
  hairShades: Float32Array
  hair: number
}

function drag({ data, width, height }: Raster, stroke: Stroke) {
  const { length, half, opacity, direction } = stroke
  const hairs = mixHairs(stroke)
  const first = direction(stroke.x, stroke.y)
  let [cos, sin] = [Math.cos(first), Math.sin(first)]
  let [px, py] = [stroke.x - (cos * length) / 2, stroke.y - (sin * length) / 2]
  for (let along = 0; along < length; along++) {
    if ((along & 7) === 7 && px >= 0 && py >= 0 && px < width && py < height) {
      const angle = direction(px, py)
      // Directions have no front: never turn back.
      const sign = Math.cos(angle) * cos + Math.sin(angle) * sin < 0 ? -1 : 1
      cos = Math.cos(angle) * sign
      sin = Math.sin(angle) * sign
    }
    px += cos
    py += sin
    const reach = half * Math.min(1, 0.45 + Math.min(along, length - along) / (half + 1))
    for (let side = -reach; side <= reach; side++) {
      const x = (px - sin * side) | 0
      const y = (py + cos * side) | 0
      if (x < 0 || y < 0 || x >= width || y >= height) continue
      const at = (y * width + x) * 3
      const hair = ((side + half) | 0) * 3
      data[at] = (data[at] as number) * (1 - opacity) + (hairs[hair] as number)
      data[at + 1] = (data[at + 1] as number) * (1 - opacity) + (hairs[hair + 1] as number)
      data[at + 2] = (data[at + 2] as number) * (1 - opacity) + (hairs[hair + 2] as number)
    }
  }
}

/** The paint on every hair of the brush, thinned by its opacity. */
function mixHairs({ half, colour, opacity, hairShades, hair }: Stroke): Float32Array {
  const count = Math.ceil(half * 2) + 1
  for (let index = 0; index < count; index++) {
    const shade = 1 + (hairShades[(hair + index) & (HAIR_COUNT - 1)] as number)
    for (let channel = 0; channel < 3; channel++)
      paint[index * 3 + channel] = Math.min(255, (colour[channel] as number) * shade) * opacity
  }
  return paint
}

function findStep(count: number): number {
  const divisor = (a: number, b: number): number => (b ? divisor(b, a % b) : a)
  let step = Math.max(1, Math.floor(count * 0.618))
  while (divisor(count, step) !== 1) step++
  return step
}
