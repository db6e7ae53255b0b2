import type { Photo } from '../../sight/Seen'

const SIDE = 0.3
/** Shoulders get steeper the further out they are, in parts of the photo's width. */
const FALL = 1.6

/** Lets shoulders that a photo has cut off fall further at its sides. What is added repeats the cloth next to it. */
export function extendPhoto({ raster, seen }: Photo): Photo {
  const { width, height, figure, fine, faces } = seen
  const isFigure = (x: number, y: number) => figure[y * width + x] > 0.5
  // Only shoulders go on. Where a photo cuts off hair or cheeks, it is the closeness that one wants to keep.
  const from = Math.min(...faces.map(({ points }) => points[8][1])) * 0.94
  const reach = Math.round(width * 0.06)
  const tops = [0, width - 1].map(edge => findTop(edge, reach, { width, height, isFigure, from }))
  const pads = tops.map(top => (top ? Math.round(width * SIDE) : 0))
  if (!pads[0] && !pads[1]) return { raster, seen }
  const across = width + pads[0] + pads[1]
  const data = new Uint8Array(across * height * 3)
  const mask = new Float32Array(across * height)
  const care = new Float32Array(across * height)
  for (let y = 0, to = 0; y < height; y++) {
    for (let x = 0; x < across; x++, to++) {
      const column = x - pads[0]
      const beyond = column < 0 ? -column : Math.max(0, column - width + 1)
      if (!beyond) {
        const from = y * width + column
        data.set(raster.data.subarray(from * 3, from * 3 + 3), to * 3)
        mask[to] = figure[from]
        care[to] = fine[from]
        continue
      }
      const { slope = 0.4 } = tops[column < 0 ? 0 : 1] ?? {}
      const fallen = slope * beyond + (FALL * beyond * beyond) / width
      const edge = column < 0 ? 0 : width - 1
      const source = Math.round(y - fallen)
      if (source < 0) continue
      mask[to] = figure[source * width + edge]
      care[to] = mask[to] * 0.25
      const inside = Math.min(width - 1, Math.round(beyond * 0.5))
      const like = Math.min(height - 1, Math.max(0, Math.round(y - fallen - slope * inside)))
      const from = like * width + (column < 0 ? inside : width - 1 - inside)
      data.set(raster.data.subarray(from * 3, from * 3 + 3), to * 3)
    }
  }
  const moved = faces.map(face => ({
    ...face,
    box: { ...face.box, x: face.box.x + pads[0] },
    points: face.points.map(([x, y]): [number, number] => [x + pads[0], y]),
  }))
  return {
    raster: { data, width: across, height },
    seen: { width: across, height, figure: mask, fine: care, faces: moved, isCut: seen.isCut },
  }
}

type Shape = { width: number; height: number; isFigure: (x: number, y: number) => boolean; from: number }

/** Where the figure begins at an edge of the photo, and how steeply it falls there. */
function findTop(
  edge: number,
  reach: number,
  { height, isFigure, from }: Shape,
): { slope: number } | undefined {
  const topAt = (x: number) => {
    for (let y = Math.round(height * 0.2); y < height; y++) if (isFigure(x, y)) return y
    return undefined
  }
  const [outer, inner] = [topAt(edge), topAt(edge ? edge - reach : reach)]
  if (outer === undefined || outer < from) return undefined
  const slope = (outer - (inner ?? outer)) / reach
  return { slope: Math.min(1.4, Math.max(0.25, slope)) }
}
