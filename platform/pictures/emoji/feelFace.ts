import { middleOf } from '../../sight/middleOf'
import { rise } from '../../sight/plane/rise'
import type { Face, Point } from '../../sight/Seen'
import { measureFace, measureTurn } from '../heads/measureFace'
import type { Raster } from '../kit/Raster'

/** What a feeling does to a face: how far things go up, in hundredths of the way from the eyes to the chin. */
export type Feeling = {
  /** The corners of the mouth, left and right. */
  mouth?: [number, number]
  brows?: [number, number]
  /** Upper lids: below 0 they are heavy. */
  lids?: number
}

/** Skin moves by so much at one place, and less around it. */
type Pull = { at: Point; by: Point; reach: number }

/** How far skin comes along with a corner of the mouth, a brow and a lid, in lengths from the eyes to the chin. */
const [CHEEK, BROW, LID] = [0.36, 0.26, 0.1]
/** No more than this part of a mouth's width follows one of its corners. */
const HALF = 0.82
/** Nor does a corner rise by more than this part of it. */
const STEEPEST = 0.28
/** Corners that go up go apart, too, and the middle of the mouth stays behind. */
const [APART, BEHIND] = [0.35, 0.22]
/** Whoever shows teeth, or has the corners of the mouth above its middle, smiles already: in parts of the mouth's width, and what is left to do. */
const [OPEN, CURVED, LEFT] = [0.12, 0.08, 0.4]

/** From aside a mouth that is pulled smirks: how far a face may look away for all of a smile, and for none. */
const ASIDE = [0.7, 0.25] as const

/** Somebody with the same face in another mood. */
export function feelFace(photo: Raster, face: Face, feeling: Feeling): Raster {
  const { eyes, length, lean } = measureFace(face)
  const [sin, cos] = [Math.sin((lean * Math.PI) / 180), Math.cos((lean * Math.PI) / 180)]
  const pulls = findPulls(face, length, feeling).map(({ at, by: [x, y], reach }) => ({
    at,
    by: [(x * cos - y * sin) * length, (x * sin + y * cos) * length],
    reach: reach * length,
  }))
  const { width, height, data } = photo
  const result = Uint8Array.from(data)
  const [left, right] = [eyes[0] - length * 1.2, eyes[0] + length * 1.2].map(Math.round)
  const [top, bottom] = [eyes[1] - length * 0.8, eyes[1] + length * 1.4].map(Math.round)
  for (let y = Math.max(0, top); y < Math.min(height - 1, bottom); y++)
    for (let x = Math.max(0, left); x < Math.min(width - 1, right); x++) {
      let [fromX, fromY] = [x, y]
      for (const { at, by, reach } of pulls) {
        const far = ((x - at[0]) ** 2 + (y - at[1]) ** 2) / reach ** 2
        if (far >= 1) continue
        fromX -= by[0] * (1 - far) ** 2
        fromY -= by[1] * (1 - far) ** 2
      }
      if (fromX === x && fromY === y) continue
      const column = Math.min(width - 2, Math.max(0, Math.floor(fromX)))
      const row = Math.min(height - 2, Math.max(0, Math.floor(fromY)))
      const [u, v] = [Math.min(1, Math.max(0, fromX - column)), Math.min(1, Math.max(0, fromY - row))]
      for (let channel = 0; channel < 3; channel++) {
        const at = (row * width + column) * 3 + channel
        const upper = data[at] * (1 - u) + data[at + 3] * u
        const lower = data[at + width * 3] * (1 - u) + data[at + width * 3 + 3] * u
        result[(y * width + x) * 3 + channel] = upper * (1 - v) + lower * v
      }
    }
  return { ...photo, data: result }
}

function findPulls(face: Face, length: number, { mouth, brows, lids }: Feeling): Pull[] {
  const { points, hasGlasses } = face
  const up = (by: number): Point => [0, -by / 100]
  const pulls: Pull[] = []
  if (mouth) {
    const across = Math.hypot(points[54][0] - points[48][0], points[54][1] - points[48][1])
    const open = Math.hypot(points[66][0] - points[62][0], points[66][1] - points[62][1])
    const curved = (points[62][1] + points[66][1] - points[48][1] - points[54][1]) / 2
    // Seen from aside both corners are so close that all of the mouth would come along.
    const reach = Math.min(CHEEK, (across / length) * HALF)
    const isSmiling = open > across * OPEN || curved > across * CURVED
    const seen = rise(...ASIDE, Math.abs(measureTurn(face)))
    for (const [index, mark] of [48, 54].entries()) {
      const wished = (mouth[index] / 100) * (isSmiling ? LEFT : 1) * seen
      const by = Math.min(wished, (across / length) * STEEPEST)
      pulls.push({ at: points[mark], by: [(index ? by : -by) * APART, -by], reach })
    }
    const mean = (mouth[0] + mouth[1]) / 2
    pulls.push({ at: points[57], by: up(-mean * BEHIND), reach: reach / 2 })
  }
  // Frames would bend with the brows.
  if (hasGlasses) return pulls
  if (brows)
    for (const [index, mark] of [19, 24].entries())
      pulls.push({ at: points[mark], by: up(brows[index]), reach: BROW })
  if (lids)
    for (const [one, two] of [
      [37, 38],
      [43, 44],
    ]) {
      pulls.push({ at: middleOf([points[one], points[two]]), by: up(lids), reach: LID })
    }
  return pulls
}
