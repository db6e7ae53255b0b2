import { blurPlane } from '../../sight/plane/blurPlane'
import { resizePlane } from '../../sight/plane/resizePlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'

/** How round hair gets, in parts of the face, and in how coarse a mask that is worked out. */
const [ROUND, STEP] = [0.42, 6]

/** Where a photo cuts through a head, its corners become round: elsewhere than at the edge it would look sawn off. */
export function roundCuts({ raster, seen }: Photo): Photo {
  const { width, height, figure, faces } = seen
  const [face] = faces
  const reach = (face?.box.height ?? Math.min(width, height) * 0.5) * ROUND
  const chin = face ? face.points[8][1] : height
  const pad = Math.ceil((reach * 2) / STEP)
  const [columns, rows] = [Math.ceil(width / STEP) + pad * 2, Math.ceil(height / STEP) + pad * 2]
  // Beyond the photo there is nobody, except below it.
  const wide = new Float32Array(columns * rows).map((_, cell) => {
    const [x, y] = [(cell % columns) - pad, Math.floor(cell / columns) - pad].map(place => place * STEP)
    if (x < 0 || y < 0 || x >= width) return 0
    return figure[Math.min(height - 1, y) * width + x] > 0.5 ? 1 : 0
  })
  const radius = Math.max(1, Math.round(reach / STEP / 2))
  const soft = blurPlane(blurPlane(wide, columns, radius), columns, radius)
  const inner = new Float32Array((columns - pad * 2) * (rows - pad * 2)).map((_, cell) => {
    const across = columns - pad * 2
    return soft[(Math.floor(cell / across) + pad) * columns + (cell % across) + pad]
  })
  const round = resizePlane(inner, { width: columns - pad * 2, height: rows - pad * 2 }, raster)
  const kept = figure.map((value, pixel) => {
    if (!value) return 0
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    const beside = Math.min(x, width - 1 - x) + Math.max(0, y - chin + reach) * 2
    const near = rise(reach, reach * 0.5, Math.min(y, beside))
    return value * (1 - near * rise(0.5, 0.42, round[pixel]))
  })
  return { raster, seen: { ...seen, figure: kept } }
}
