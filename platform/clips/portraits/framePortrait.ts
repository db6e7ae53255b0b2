import { boundFigure } from '../../pictures/guests/inviteGuest'
import { measureFace, middleOfHead } from '../../pictures/heads/measureFace'
import type { Box, Photo } from '../../sight/Seen'

const SHAPE = 3 / 4
/** From the eyes to the chin, in parts of the height, and where the eyes are; a hat takes room above them. */
const USUAL = { face: 0.17, eyes: 0.43 }
const HATTED = { face: 0.19, eyes: 0.5 }
/** The same where clothes don't belong to the place. */
const CLOSE = { face: 0.31, eyes: 0.56 }
/** So low the eyes of somebody may be whose photo ends soon below them: more of the place shows above. */
const LOWEST = 0.51
/** How high a hat reaches above the eyes, in lengths from there to the chin. */
const HAT = 1.9
/** How far heads reach beside the eyes, in lengths from there to the chin. */
const ASIDE = 1.25
/** As much of the height a face takes at the most. */
const CLOSEST = 0.24

/** `frame` takes the place of all that is usual. */
type Wishes = { hasHat: boolean; isClose: boolean; frame?: { face: number; eyes: number } }

/** The upright part of a photo around all faces. It may reach beyond the photo, but never where that cuts somebody off. */
export function framePortrait({ seen }: Photo, { hasHat, isClose, frame }: Wishes): Box {
  const faces = seen.faces.map(measureFace)
  const length = Math.max(...faces.map(face => face.length))
  const [left, right] = [
    Math.min(...faces.map(({ eyes, length }) => eyes[0] - length * ASIDE)),
    Math.max(...faces.map(({ eyes, length }) => eyes[0] + length * ASIDE)),
  ]
  const top = Math.min(...faces.map(({ eyes }) => eyes[1]))
  const { face, eyes: usual } = frame ?? (isClose ? CLOSE : hasHat ? HATTED : USUAL)
  const ends = boundFigure(seen)?.ends
  const middle = seen.faces.reduce((sum, face) => sum + middleOfHead(face), 0) / faces.length
  // Whom the photo cuts off at one side comes closer rather than standing there.
  const rooms = [ends?.left ? middle : Infinity, ends?.right ? seen.width - middle : Infinity]
  const widest = Math.max((length / Math.max(CLOSEST, face)) * SHAPE, Math.min(...rooms) * 2)
  const wished = Math.max(length / face, (right - left) / SHAPE)
  const whole = ends?.left && ends.right ? seen.width : Infinity
  const isCutAbove = ends?.top && !hasHat
  const eyes = Math.max(usual, Math.min(LOWEST, 1 - (seen.height - top) / wished))
  const down = isCutAbove ? seen.height : (seen.height - top) / (1 - eyes)
  const close = Math.min(wished, down, Math.min(widest, whole) / SHAPE)
  // A row of people stands at the foot of the picture: nobody is left out of it.
  const isRow = right - left > close * SHAPE && faces.length > 1
  const height = isRow ? (right - left) / SHAPE : close
  const width = height * SHAPE
  const x = Math.min(
    ends?.right ? seen.width - width : Infinity,
    Math.max(ends?.left ? 0 : -Infinity, middle - width / 2),
  )
  const above = hasHat ? Math.max(height * eyes, length * HAT) : height * eyes
  const y = Math.min(seen.height - height, top - above)
  return { x, y: isCutAbove && !isRow ? Math.max(0, y) : y, width, height }
}
