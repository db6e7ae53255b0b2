import { fillShape, traceFace } from '../../sight/fillShape'
import { blurPlane } from '../../sight/plane/blurPlane'
import type { Photo } from '../../sight/Seen'
import { clamp, type Raster } from '../kit/Raster'

/** How light skin is at most in a good print, and from where on that counts. */
const [SKIN, FROM] = [198, 110]
/** How soft a face ends, and how wide the places are whose light goes down as one, in widths of the face. */
const [SOFT, WIDE] = [0.08, 0.07]
/** How much more the lines in it show. */
const LINES = 0.18

/** Faces that a flash has burnt get their tones back: light goes down, and every line stays. */
export function calmFaces({ raster, seen }: Photo): Raster {
  const data = Uint8Array.from(raster.data)
  const light = Float32Array.from(seen.figure, (_, pixel) => raster.data[pixel * 3 + 1])
  for (const { points, box } of seen.faces) {
    const face = fillShape(traceFace(points, 0.4), seen, box.width * SOFT)
    const lights = light.filter((_, pixel) => face[pixel] > 0.9).sort()
    const lit = lights[Math.floor(lights.length * 0.7)] ?? 0
    if (lit <= SKIN) continue
    const around = blurPlane(light, seen.width, Math.max(1, Math.round(box.width * WIDE)))
    const taken = (lit - SKIN) / (lit - FROM)
    for (const [pixel, share] of face.entries()) {
      if (!share) continue
      const less = Math.max(0, around[pixel] - FROM) * taken
      const change = ((light[pixel] - around[pixel]) * LINES - less) * share
      for (let at = pixel * 3; at < pixel * 3 + 3; at++) data[at] = clamp(data[at] + change)
    }
  }
  return { ...raster, data }
}
