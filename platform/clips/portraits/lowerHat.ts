import sharp from 'sharp'
import { layHats } from '../../pictures/hats/wearHats'
import { Pen } from '../../pictures/kit/Pen'
import type { Raster } from '../../pictures/kit/Raster'
import { rise } from '../../sight/plane/rise'
import type { Photo, Point } from '../../sight/Seen'

/** Somebody at a moment, cut out. */
type Moment = { raster: Raster; figure: Float32Array }

/** When a hat begins to come down, and when it is on. */
const [STARTS, ON] = [0.03, 0.33]
/** Over so many pixels hair gives way below it. */
const SOFT = 14
/** From here on, in parts of its way, the hair beside it is pressed down, too. */
const PRESSES = 0.12

type Layer = { colours: Buffer; width: number; height: number }

/** How far below the top of a crown its pearls are, in pixels. */
const PEARL = 7

/**
 * A hat comes down on somebody, and light flashes on it: `bare` is before it and `pressed` with the hair as it lies under it,
 * both as the film shows them. Without the first it is on from the start. What this gives takes them with the hat on.
 */
export async function lowerHat(
  bare: Photo | undefined,
  pressed: Photo,
  { photo, place }: { photo: Photo; place: { x: number; y: number; scale: number } },
): Promise<(worn: Moment, time: number) => Moment> {
  const { width, height } = pressed.raster
  const [front, behind] = await Promise.all(
    (['front', 'behind'] as const).map(async part => {
      const pen = new Pen(1, width, height)
      layHats(pen, photo, place, part)
      const colours = await sharp(pen.svg('all', width, height))
        .ensureAlpha()
        .raw()
        .toBuffer()
      return { colours, width, height }
    }),
  )
  const hem = findHem(front)
  const way = Math.max(...hem)
  const highest = Array.from(
    { length: width * height },
    (_, pixel) => front.colours[pixel * 4 + 3],
  ).findIndex(cover => cover > 128)
  const top: Point = [highest % width, Math.floor(highest / width) + PEARL]
  return (worn, time) => {
    if (!bare || time >= ON) return flashOn(worn, top, time)
    const left = 1 - rise(STARTS, ON, time)
    const lift = Math.round(left * way)
    const data = new Uint8Array(width * height * 3)
    const figure = new Float32Array(width * height)
    const down = rise(PRESSES, 0, left)
    for (let y = 0, pixel = 0; y < height; y++)
      for (let x = 0; x < width; x++, pixel++) {
        const under = Math.max(down, rise(0, SOFT, hem[x] - lift - y))
        const own = bare.seen.figure[pixel] * (1 - under)
        const flat = pressed.seen.figure[pixel] * under
        const person = own + flat
        const from = y + lift < height ? (pixel + lift * width) * 4 : -1
        const [above, below] = [front, behind].map(({ colours }) => (from < 0 ? 0 : colours[from + 3] / 255))
        const shares = [above, (1 - above) * person, (1 - above) * (1 - person) * below]
        const all = shares[0] + shares[1] + shares[2]
        if (!all) continue
        figure[pixel] = all
        for (let channel = 0; channel < 3; channel++) {
          const at = pixel * 3 + channel
          const skin = person ? (bare.raster.data[at] * own + pressed.raster.data[at] * flat) / person : 0
          const hat = above ? front.colours[from + channel] * shares[0] : 0
          const back = shares[2] ? behind.colours[from + channel] * shares[2] : 0
          data[at] = (hat + skin * shares[1] + back) / all
        }
      }
    return { raster: { data, width, height }, figure }
  }
}

/** How far down a hat reaches in each column, and beside it. */
function findHem({ colours, width, height }: Layer): number[] {
  const rows = Array.from({ length: width }, (_, x) => {
    let y = height - 1
    while (y > 0 && colours[(y * width + x) * 4 + 3] < 128) y--
    return y
  })
  const [first, last] = [rows.findIndex(Boolean), rows.findLastIndex(Boolean)]
  return rows.map((_, x) => rows[Math.min(last, Math.max(first, x))])
}

/** When light flashes on a hat, and for how long. */
const FLASHES = [0.39, 0.74]
const LASTS = 0.055
/** How long its rays are, in pixels. */
const RAYS = 34

/** A flash of light on the highest place of a hat. */
function flashOn({ raster, figure }: Moment, [left, top]: Point, time: number): Moment {
  const strength = Math.max(...FLASHES.map(at => 1 - Math.abs(time - at) / LASTS))
  if (strength <= 0) return { raster, figure }
  const data = Uint8Array.from(raster.data)
  const cover = Float32Array.from(figure)
  const reach = RAYS * (0.5 + strength / 2)
  for (let down = -RAYS; down <= RAYS; down++)
    for (let across = -RAYS; across <= RAYS; across++) {
      const [x, y] = [Math.round(left) + across, Math.round(top) + down]
      if (x < 0 || y < 0 || x >= raster.width || y >= raster.height) continue
      const [near, far] = [Math.abs(across), Math.abs(down)].toSorted((a, b) => a - b)
      const ray = Math.max(0, 1 - far / reach) ** 2 * Math.exp(-near / 1.3)
      const glow = Math.exp(-((near * near + far * far) / 70)) * 0.8
      const share = strength * Math.min(1, ray + glow)
      const pixel = y * raster.width + x
      const before = cover[pixel]
      cover[pixel] = share + before * (1 - share)
      if (!cover[pixel]) continue
      for (const [channel, light] of [255, 250, 232].entries()) {
        const at = pixel * 3 + channel
        data[at] = (light * share + data[at] * before * (1 - share)) / cover[pixel]
      }
    }
  return { raster: { ...raster, data }, figure: cover }
}
