import type { Photo } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'
import { dropField, findField, findLeaves } from './findField'

/** How steep light is at most at the outline of what is out of focus, and at least at that of somebody, 0 to 255. */
const [SOFT, SHARP] = [7, 14]
/** How far below a chin one begins to look, and where a photo may end at the earliest, in lengths from there to the eyes. */
const [FROM, LEAST, STEP] = [0.3, 1, 0.08]
/** How far an outline may lie from the edge of a figure, in pixels. */
const NEAR = 14

/** Where a laptop or leaves lie before somebody, a photo ends above them. Nothing of a field beside them comes along. */
export function leaveFoot(given: Photo): Photo {
  const field = findField(given)
  const leaves = field && findLeaves(given, field)
  const photo = field && !leaves ? dropField(given, field) : given
  const { raster, seen } = photo
  const { width } = seen
  const end = leaves ?? findBlurred(photo)
  if (!end) return photo
  return {
    ...photo,
    raster: { ...raster, height: end, data: raster.data.subarray(0, end * width * 3) },
    seen: {
      ...seen,
      height: end,
      figure: seen.figure.subarray(0, end * width),
      fine: seen.fine.subarray(0, end * width),
    },
  }
}

/** The row from which on there are only blurred outlines. */
function findBlurred({ raster, seen }: Photo): number | undefined {
  const { width, height, figure, faces } = seen
  const { chin, length } = measureFace(faces[0])
  const rows: number[] = []
  for (let y = chin[1] + FROM * length; y < height - 4; y += STEP * length) rows.push(Math.round(y))
  const ends = [false, true].map(isRight => {
    const steps = rows.map(row => {
      const line = figure.subarray(row * width, (row + 1) * width)
      const edge = isRight ? line.findLastIndex(value => value > 0.5) : line.findIndex(value => value > 0.5)
      // Where the photo ends before somebody does, there is no outline.
      return edge < NEAR || edge > width - NEAR ? SHARP : measureStep(raster, edge, row)
    })
    const foot = steps.findLastIndex(step => step > SOFT) + 1
    const above = steps.slice(0, foot).toSorted((a, b) => a - b)
    return foot < rows.length && above[foot >> 1] >= SHARP ? rows[foot] : height
  })
  const end = Math.min(...ends)
  return end === height || end < chin[1] + LEAST * length ? undefined : end
}

/** How much light changes within a pixel, where it does so most. */
function measureStep({ data, width, height }: Photo['raster'], x: number, y: number): number {
  const lightAt = (column: number, row: number) => {
    const [inX, inY] = [Math.min(width - 1, Math.max(0, column)), Math.min(height - 1, Math.max(0, row))]
    const at = (inY * width + inX) * 3
    return (data[at] + data[at + 1] * 2 + data[at + 2]) / 4
  }
  let most = 0
  for (let away = -NEAR; away <= NEAR; away++) {
    const across = Math.abs(lightAt(x + away + 2, y) - lightAt(x + away - 2, y))
    const down = Math.abs(lightAt(x, y + away + 2) - lightAt(x, y + away - 2))
    most = Math.max(most, across / 4, down / 4)
  }
  return most
}
