import { cropPhoto } from '../../sight/cropPhoto'
import { rise } from '../../sight/plane/rise'
import type { Box, Photo, Seen } from '../../sight/Seen'

const SIDE = 720
/** How much of a herd lies around the animal one looks at. */
const AIR = 1.3
/** Where a cushion ends, and how much narrower it is between its corners. */
const [EDGE, PINCH] = [0.97, 0.085]
/** How wide the cord along its edge is, in halves of its side. */
const CORD = 0.042
const WOOL = [226, 172, 92]
/** Where the light comes from, and how much of it falls everywhere. */
const [LIGHT, AROUND] = [[-0.46, -0.55, 0.7], 0.42]
const STEP = 0.01

/** An animal that can't be cut out, since its photo ends at its ears or shows a herd, is printed on a soft cushion. */
export async function printCushion(photo: Photo, focus: NonNullable<Seen['focus']>): Promise<Photo> {
  const { raster, seen } = await cropPhoto(photo, frame(photo.seen, focus), SIDE, SIDE)
  const data = new Uint8Array(raster.data.length)
  const figure = new Float32Array(SIDE * SIDE)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const [x, y] = [pixel % SIDE, Math.floor(pixel / SIDE)].map(at => ((at + 0.5) / SIDE) * 2 - 1)
    const inside = Math.min(
      EDGE - PINCH * (1 - y * y) - Math.abs(x),
      EDGE - PINCH * (1 - x * x) - Math.abs(y),
    )
    figure[pixel] = rise(-0.003, 0.003, inside)
    if (!figure[pixel]) continue
    const isCord = inside < CORD
    const bend = isCord ? (inside / CORD) * 2 - 1 : 0
    const light = isCord ? 0.72 + 0.3 * Math.sqrt(1 - bend * bend) - 0.16 * (x + y) : shade(x, y)
    // Cloth that bulges shows more of its middle.
    const bulge = 0.94 + 0.1 * (x * x + y * y) * 0.5
    const [column, row] = [x, y].map(at =>
      Math.min(SIDE - 1, Math.max(0, Math.round(((at * bulge + 1) / 2) * SIDE))),
    )
    for (let channel = 0; channel < 3; channel++) {
      const own = isCord ? WOOL[channel] : raster.data[(row * SIDE + column) * 3 + channel]
      data[pixel * 3 + channel] = Math.min(255, own * light)
    }
  }
  return {
    raster: { ...raster, data },
    seen: { ...seen, figure, fine: figure.map(value => value * 0.7), focus: undefined, isFramed: true },
  }
}

/** All that fits around a face, or one of a herd. */
function frame({ width, height }: Seen, focus: NonNullable<Seen['focus']>): Box {
  const most = Math.min(width, height)
  const side = focus.ears ? most : Math.min(most, Math.max(focus.width, focus.height) * AIR)
  const [x, y] = [focus.x + focus.width / 2, focus.y + focus.height / 2].map((middle, axis) =>
    Math.min(Math.max(0, middle - side / 2), (axis ? height : width) - side),
  )
  return { x, y, width: side, height: side }
}

/** How light a place is on something soft that is thick in the middle and drawn together in its corners. */
function shade(x: number, y: number): number {
  const [left, up] = [
    thickness(x + STEP, y) - thickness(x - STEP, y),
    thickness(x, y + STEP) - thickness(x, y - STEP),
  ]
  const normal = [-left / STEP / 2, -up / STEP / 2, 1]
  const long = Math.hypot(...normal)
  const lit = normal.reduce((sum, value, axis) => sum + (value / long) * LIGHT[axis], 0)
  return AROUND + Math.max(0, lit) * 0.9
}

function thickness(x: number, y: number): number {
  const [across, down] = [1 - Math.min(1, Math.abs(x)) ** 2.4, 1 - Math.min(1, Math.abs(y)) ** 2.4]
  const corner = Math.min(Math.abs(x), Math.abs(y))
  // Folds run from each corner towards the middle.
  const fold = 0.02 * Math.cos((Math.abs(x) - Math.abs(y)) * 26) * rise(0.42, 0.85, corner)
  return 0.85 * (across * down) ** 0.42 + fold
}
