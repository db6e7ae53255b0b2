import { cropPhoto } from '../../sight/cropPhoto'
import { matteEdges } from '../../sight/matteEdges'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo } from '../../sight/Seen'
import { turnPhoto } from '../guests/turnPhoto'
import { hasRaisedArms } from './hasRaisedArms'
import { measureFace, measureTurn } from './measureFace'

/** Below the eyes a head ends in a curve, so far beside and below them, in lengths from there to the chin. */
const ROUND = { beside: 1.25, below: 1.5 }
/** Between raised arms there is only hair. */
const BETWEEN_ARMS = { beside: 1.06, above: 1.6 }
/** How far above and below the middle of a head its corners are rounded where a photo cuts it off. */
const [CUT, TALL, MIDDLE] = [1.5, 1.75, 0.1]
/** The same where hair goes on above the photo: how far above the eyes it may end, and how wide and square it is there. */
const [LOW, WIDE, SQUARE] = [1.4, 1.15, 2.2]
/** How far the middle of a head lies behind the eyes of somebody who looks aside. */
const BEHIND = 0.35
/** How far around the eyes a head with its hat reaches. */
const AROUND = 2.5

/** One head for scissors, in the middle of a square: upright, without arms or long hair, and round where its photo ends. */
export async function trimHead(
  given: Photo,
  face: Face,
  side: number,
  { below = ROUND.below } = {},
): Promise<Photo> {
  const alone = { ...given, seen: { ...given.seen, faces: [face] } }
  const { raster, seen } = matteEdges(alone)
  const shape = shapeHead(alone, face, below)
  const figure = seen.figure.map(
    (value, pixel) => value && value * shape(pixel % seen.width, Math.floor(pixel / seen.width)),
  )
  const { eyes, lean, length } = measureFace(face)
  const reach = length * AROUND
  const part = { x: eyes[0] - reach, y: eyes[1] - reach, width: reach * 2, height: reach * 2 }
  const turned = turnPhoto(await cropPhoto({ raster, seen: { ...seen, figure } }, part, side, side), lean)
  return { ...turned, seen: { ...turned.seen, isCut: true } }
}

/** How much of a place belongs to this head. */
function shapeHead(photo: Photo, face: Face, below: number): (x: number, y: number) => number {
  const { eyes, lean, length } = measureFace(face)
  const angle = (lean * Math.PI) / 180
  const [cos, sin] = [Math.cos(angle) / length, Math.sin(angle) / length]
  const shift = measureTurn(face) * BEHIND
  const middle = eyes[0] - shift * length
  const isRaised = hasRaisedArms(photo, face)
  const top = eyes[1] / length
  const [left, right] = [middle / length, (photo.seen.width - 1 - middle) / length]
  return (x, y) => {
    const [dx, dy] = [x - eyes[0], y - eyes[1]]
    const [across, down] = [dx * cos + dy * sin + shift, dy * cos - dx * sin]
    const aside = (x - middle) / length
    const room = aside < 0 ? left : right
    const far = [
      down > 0 ? Math.hypot(across / ROUND.beside, down / below) : 0,
      isRaised ? Math.hypot(across / BETWEEN_ARMS.beside, down / BETWEEN_ARMS.above) : 0,
      top < LOW && dy < 0
        ? ((Math.abs(aside) / WIDE) ** SQUARE + (-dy / length / top) ** SQUARE) ** (1 / SQUARE)
        : 0,
      room < CUT ? Math.hypot(aside / room, (dy / length - MIDDLE) / TALL) : 0,
    ]
    return rise(1.02, 0.98, Math.max(...far))
  }
}
