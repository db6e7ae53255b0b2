import { rise } from '../../sight/plane/rise'
import type { Seen } from '../../sight/Seen'
import { clamp, type Raster } from '../kit/Raster'

/** Where a medium would blur a face, some of the clean drawing comes back. */
export function keepFaces(
  treated: Raster,
  clean: Raster,
  { fine }: Pick<Seen, 'fine'>,
  strength: number,
): Raster {
  const data = Uint8Array.from(treated.data)
  for (let pixel = 0; pixel < fine.length; pixel++) {
    const share = rise(0.3, 0.95, fine[pixel]) * strength
    if (!share) continue
    for (let at = pixel * 3; at < pixel * 3 + 3; at++)
      data[at] = clamp(treated.data[at] + (clean.data[at] - treated.data[at]) * share)
  }
  return { ...treated, data }
}
