import { fillShape, traceFace } from '../../sight/fillShape'
import type { Photo } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'

/** How far hair goes on at most, in lengths from the eyes to the chin. */
const MOST = 0.7

/** Where a photo ends at its columns `left` or `right` in somebody's hair, that goes on as its own mirror image. */
export function mirrorHair({ raster, seen }: Photo, left: number, right: number): Photo {
  const [face] = seen.faces
  const { width, height } = seen
  const most = Math.round(measureFace(face).length * MOST)
  const inner = fillShape(traceFace(face.points), seen)
  const data = Uint8Array.from(raster.data)
  const figure = Float32Array.from(seen.figure)
  for (const [edge, way] of [
    [Math.ceil(left) + 1, -1],
    [Math.floor(right) - 2, 1],
  ]) {
    if (edge < 1 || edge > width - 2) continue
    for (let y = 0; y < height; y++)
      for (let away = 1; away < most; away++) {
        const [to, from] = [edge + way * away, edge - way * away].map(x => y * width + x)
        if (edge + way * away < 0 || edge + way * away >= width || inner[from] || seen.figure[from] < 0.5)
          break
        figure[to] = seen.figure[from]
        for (let channel = 0; channel < 3; channel++) data[to * 3 + channel] = raster.data[from * 3 + channel]
      }
  }
  return { raster: { ...raster, data }, seen: { ...seen, figure } }
}
