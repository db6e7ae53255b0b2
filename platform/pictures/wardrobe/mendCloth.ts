import type { Photo } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'

// All in lengths from the eyes to the chin.

/** Beside the neck shoulders begin so far below the chin, and fall by so much of the way outwards. */
const SHOULDER = { aside: 0.4, below: 0.2, fall: 0.4 }
const LOWEST = 1.3
/** An open collar begins so low, and rises so steeply. */
const OPEN = { below: 0.85, rise: 2.6 }

/** Where a beard hung over a shoulder, the cloth below it goes on. `whole` is all of somebody, `body` what is left. */
export function mendCloth({ raster, seen }: Photo, whole: Float32Array, neck: number): Photo {
  const { width, height, faces } = seen
  const { chin, length } = measureFace(faces[0])
  const data = Uint8Array.from(raster.data)
  const figure = Float32Array.from(seen.figure)
  for (let x = 0; x < width; x++) {
    const aside = Math.abs(x - neck) / length
    if (aside < SHOULDER.aside) continue
    const out = aside - SHOULDER.aside
    const top =
      chin[1] + Math.max(SHOULDER.below + SHOULDER.fall * out, OPEN.below - OPEN.rise * out) * length
    let edge = Math.min(height - 1, Math.round(chin[1] + LOWEST * length))
    while (edge > top && figure[edge * width + x] > 0.95) edge--
    for (let y = edge; y > top; y--) {
      const [to, from] = [y * width + x, Math.min(height - 1, 2 * edge + 2 - y) * width + x]
      if (whole[to] < 0.5) break
      if (figure[to] > 0.95 && y < edge - 2) break
      for (let channel = 0; channel < 3; channel++) data[to * 3 + channel] = data[from * 3 + channel]
      figure[to] = Math.min(whole[to], y - top)
    }
  }
  return { raster: { ...raster, data }, seen: { ...seen, figure } }
}
