import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Seen } from '../../sight/Seen'
import { channelsOf, lightnessOf, strengthOf } from '../kit/colours'
import { blurRaster, clamp, type Raster } from '../kit/Raster'

/** How much of the light at night is white: skin and clothes keep their own colours in it. */
const OWN = 0.76
/** How much of what the lamps send falls on the front, on the cheeks and shoulders, and on the very edge. */
const LAMPS = { front: 0.1, side: 0.5, edge: 0.75 }

/** People between two coloured lamps, one to the left and one to the right: both light them mostly from behind. */
export async function lightGels(photo: Raster, { figure, fine }: Seen, palette: string[]): Promise<Raster> {
  const { data, width, height } = photo
  const lamps = palette.filter(colour => strengthOf(colour) > 100 && lightnessOf(colour) > 70)
  const [warm, cool] = [lamps[0] ?? '#ff2e88', lamps[1] ?? '#22d1ee'].map(channelsOf)
  const middle = findMiddle(fine, width) ?? width / 2
  const reach = width * 0.16
  const radius = Math.max(2, Math.round(Math.max(width, height) / 110))
  const inner = blurPlane(figure, width, radius)
  const round = blurPlane(figure, width, radius * 6)
  const glow = await blurRaster(photo, Math.max(width, height) / 60)
  const result = new Uint8Array(data.length)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const at = pixel * 3
    const x = pixel % width
    const light = (data[at] * 0.3 + data[at + 1] * 0.59 + data[at + 2] * 0.11) / 255
    const side = rise(middle - reach, middle + reach, x)
    const fall =
      (LAMPS.front + LAMPS.side * rise(0.96, 0.5, round[pixel])) * light ** 0.7 +
      LAMPS.edge * rise(0.98, 0.6, inner[pixel]) * (0.3 + light)
    for (let channel = 0; channel < 3; channel++) {
      const lamp = warm[channel] + (cool[channel] - warm[channel]) * side
      const lit = data[at + channel] * OWN + lamp * fall
      const own = data[at + channel] * 0.86
      // Where it is bright already, the glow of all lamps adds less.
      const back = own + glow.data[at + channel] * 0.42 * (1 - own / 255)
      result[at + channel] = clamp(back + (lit - back) * figure[pixel])
    }
  }
  return { data: result, width, height }
}

/** Between the faces, across. */
function findMiddle(fine: Float32Array, width: number): number | undefined {
  let [sum, count] = [0, 0]
  for (let pixel = 0; pixel < fine.length; pixel += 7) {
    if (fine[pixel] < 0.5) continue
    sum += pixel % width
    count++
  }
  return count > 20 ? sum / count : undefined
}
