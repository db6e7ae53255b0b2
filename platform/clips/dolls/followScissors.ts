import { cutSheet, findBounds } from '../../pictures/guests/cutSheet'
import type { Sheet } from '../../pictures/kit/Pen'
import type { Raster } from '../../pictures/kit/Raster'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Box, Photo } from '../../sight/Seen'

/** How wide the bends are that scissors take, in parts of the photo's width. */
const BEND = 0.016

/** A shape without the bends that are too narrow for scissors. */
export async function followScissors({ raster, seen }: Photo): Promise<{ sheet: Sheet; box: Box }> {
  const { width, figure, fine } = seen
  const near = blurPlane(figure, width, Math.max(1, Math.round(width * BEND)))
  const whole = near.map(value => rise(0.4, 0.56, value))
  const box = findBounds(whole, width, 2)
  return { sheet: await cutSheet(fillGaps(raster, figure), whole, fine, box), box }
}

/** What scissors take along between curls has the colours of these. */
function fillGaps({ data, width, height }: Raster, shape: Float32Array): Raster {
  const solid = shape.map(value => rise(0.86, 1, value))
  const radius = Math.round(width * BEND * 1.6)
  const weights = blurPlane(solid, width, radius)
  const result = Uint8Array.from(data)
  for (const channel of [0, 1, 2]) {
    const inner = blurPlane(
      solid.map((value, pixel) => value * data[pixel * 3 + channel]),
      width,
      radius,
    )
    for (let pixel = 0; pixel < solid.length; pixel++) {
      if (solid[pixel] >= 1 || weights[pixel] < 0.004) continue
      const at = pixel * 3 + channel
      result[at] += (inner[pixel] / weights[pixel] - data[at]) * (1 - solid[pixel])
    }
  }
  return { data: result, width, height }
}
