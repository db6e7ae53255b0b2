import sharp from 'sharp'
import { rise } from '../../sight/plane/rise'
import type { Sheet } from '../kit/Pen'
import { castShadows, type Light, lightSurfaces } from './lightSurfaces'
import type { Painted } from './Painted'
import type { Pose } from './Pose'
import { rasterise } from './rasterise'
import type { Built } from './Surface'

/** Small photos are shown larger than they are: what lies over them is painted finer. */
const MOST_FINE = 4
/** Edges are smooth once a pixel is the mean of several. */
const SMOOTH = 1.7
const MOST_PIXELS = 4_000_000

type Wishes = {
  /** Nobody is in front of it. */
  isWhole?: boolean
  /** How many pixels it needs for one of the photo. */
  size?: number
  /** The shadows, where somebody has cast them already. */
  arrives?: ReturnType<typeof castShadows>
}

/** Looks at surfaces in their light. Unless they are whole, a head hides those behind its middle. */
export async function paintSurfaces(
  built: Built,
  pose: Pose,
  light: Light,
  { isWhole, size, arrives = castShadows(built, pose, light) }: Wishes = {},
): Promise<Painted> {
  const { surfaces, reach } = built
  const side = reach * pose.scale * 2
  const finer = Math.min(size ? size * SMOOTH : MOST_FINE, Math.sqrt(MOST_PIXELS) / side)
  const pixels = Math.ceil((side * finer) / 2) * 2
  const view = { ...pose, scale: pose.scale * finer, x: pixels / 2, y: pixels / 2 }
  const sight = rasterise(surfaces, view, pixels, pixels)
  const lit = lightSurfaces(surfaces, sight, pose, light, arrives)
  const [front, behind] = await Promise.all(
    [true, false].map(isFront => {
      const data = new Uint8Array(pixels * pixels * 4)
      for (let pixel = 0; pixel < pixels * pixels; pixel++) {
        if (!sight.owner[pixel]) continue
        const share = isFront && !isWhole ? rise(-3, 1, sight.near[pixel]) : 1
        for (let channel = 0; channel < 3; channel++)
          data[pixel * 4 + channel] = show(lit.colour[pixel * 3 + channel])
        data[pixel * 4 + 3] = 255 * lit.solid[pixel] * share
      }
      return shrink(
        data,
        pixels,
        Math.max(1, Math.round(size ? side * size : (side * finer) / Math.min(2, finer))),
      )
    }),
  )
  return { front, behind, box: { x: pose.x - side / 2, y: pose.y - side / 2, width: side, height: side } }
}

async function shrink(data: Uint8Array, pixels: number, side: number): Promise<Sheet> {
  const file = await sharp(data, { raw: { width: pixels, height: pixels, channels: 4 } })
    .resize(side, side, { kernel: 'lanczos3' })
    .png({ compressionLevel: 1 })
    .toBuffer()
  return { file, width: side, height: side }
}

/** From light as it is to light as screens show it; what is too bright turns white slowly. */
function show(light: number): number {
  const soft = light < 0.7 ? light : 0.7 + 0.3 * (1 - Math.exp((0.7 - light) / 0.3))
  return 255 * Math.max(0, soft) ** (1 / 2.2)
}
