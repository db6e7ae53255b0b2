import { matteEdges } from '../../sight/matteEdges'
import { flood, listPieces } from '../../sight/pieces'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'

/** How far the light and the colours of a wall reach into somebody's outline, in lengths from the eyes to the chin. */
const RIM = 0.045
/** How much lighter than the hair further in its edge may be: there the sun shines through. */
const MOST_LIGHT = 34
/** Dark hair has shades of blue and purple that would show in more light, in parts of its own. */
const MOST_SHINE = 1.3
/** What hangs on somebody by less than this is somebody else, or a leaf. */
const THREAD = 0.07
const FIRM = 0.7
/** Fainter edges hold nothing, and what is smaller than so many threads is a scrap. */
const [LOOSE, SCRAP] = [0.25, 5]

/** Somebody alone, along each hair, with nothing of what was behind them. */
export const cutAlongHair = (photo: Photo): Photo => clearRims(matteEdges(photo))

/** Leaves one person alone, and gives the edge of their hair its own colour where a wall still shines through. */
export function clearRims({ raster, seen }: Photo): Photo {
  const { width } = raster
  const { chin, length } = measureFace(seen.faces[0])
  const figure = keepWhole(seen, length * THREAD)
  const radius = Math.max(2, Math.round(length * RIM))
  const around = blurPlane(figure, width, radius)
  const deep = around.map(value => rise(0.93, 0.99, value))
  const near = blurPlane(deep, width, radius * 2)
  const inner = [0, 1, 2].map(channel =>
    blurPlane(
      deep.map((value, pixel) => value * raster.data[pixel * 3 + channel]),
      width,
      radius * 2,
    ),
  )
  const data = Uint8Array.from(raster.data)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    if (!figure[pixel] || deep[pixel] === 1) continue
    // Single hairs that stand out are more wall than hair.
    figure[pixel] *= rise(0.02, 0.12, near[pixel])
    if (near[pixel] < 0.02) continue
    const own = inner.map(plane => plane[pixel] / near[pixel])
    const [light, usual] = [lightOf(data, pixel * 3), lightOf(own, 0)]
    const lit = Math.min(MOST_SHINE, Math.min(light, usual + MOST_LIGHT) / Math.max(1, usual))
    // Printed cloth has other colours at its edge.
    const share = rise(0.98, 0.8, around[pixel]) * rise(length * 1.1, length * 0.4, pixel / width - chin[1])
    for (let channel = 0; channel < 3; channel++) {
      const at = pixel * 3 + channel
      data[at] += (Math.min(255, own[channel] * lit) - data[at]) * share
    }
  }
  return { raster: { ...raster, data }, seen: { ...seen, figure } }
}

/** Without whoever only walks by, and what is left of them. */
export function keepKnown({ raster, seen }: Photo): Photo {
  const thread = measureFace(seen.faces[0]).length * THREAD
  return { raster, seen: { ...seen, figure: keepWhole(seen, thread, seen.faces) } }
}

/** Whatever hangs together with a nose, also where the outline is thinned. */
function keepWhole(
  { figure, faces, width }: Photo['seen'],
  thread: number,
  kept = faces.slice(0, 1),
): Float32Array {
  const radius = Math.max(1, Math.round(thread))
  const firm = blurPlane(figure, width, radius)
  const starts = kept.map(({ points }) => Math.round(points[30][1]) * width + Math.round(points[30][0]))
  const main = flood(starts, width, figure.length, pixel => firm[pixel] > FIRM)
  if (!starts.every(start => main[start])) return figure
  const near = blurPlane(Float32Array.from(main), width, radius * 2)
  const whole = figure.map((value, pixel) => value * rise(0.004, 0.03, near[pixel]))
  // Before a white wall, what lies beyond a white stripe on a sleeve floats in the air.
  for (const piece of listPieces(width, whole.length, pixel => whole[pixel] > LOOSE))
    if (piece.length < (thread * SCRAP) ** 2) for (const pixel of piece) whole[pixel] = 0
  return whole
}

const lightOf = (data: ArrayLike<number>, at: number) =>
  data[at] * 0.3 + data[at + 1] * 0.59 + data[at + 2] * 0.11
