import { toColour } from '../../sight/colourGroups'
import { matteEdges } from '../../sight/matteEdges'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo, Point, Seen } from '../../sight/Seen'
import { keepPiece } from '../heads/cutHead'
import { findHair } from '../heads/findHair'
import { hasRaisedArms } from '../heads/hasRaisedArms'
import { measureFace, measureTurn } from '../heads/measureFace'
import { TOY } from '../people/dolls'
import { keepOne } from './partPeople'

/** The side of the square in which a toy lies. */
export const TOY_PIXELS = 760

/** Half the width of what may stay beside a head, between raised arms, and of a hat. */
const BESIDE = { usual: 1.25, arms: 1.02, hat: 2.5 }

/** So much of what is beside a head is skin if there is an arm. */
const ARM = 0.1

/** All of somebody in the square of a toy: below the chin everything gets smaller. */
export function shrinkBody(given: Photo, own: Face, isFigure = false): Photo {
  const others = given.seen.faces.filter(face => face !== own)
  const photo = keepOne(matteEdges({ ...given, seen: { ...given.seen, faces: [own, ...others] } }))
  const { raster, seen } = photo
  const { eyes, chin, length } = measureFace(own)
  const isRaised = hasRaisedArms(photo, own)
  const unit = TOY_PIXELS * TOY.length
  const middle = eyes[0] - measureTurn(own) * 0.3 * length
  const level = TOY_PIXELS * (TOY.eyes + TOY.length)
  const body = findMiddle(seen, chin, length)
  const { isBare } = findHair(photo, own)
  /** Where the photo ends on a side, or somebody holds an arm up, all stays close to the head. */
  const look = (side: -1 | 1) => {
    const room = (side < 0 ? middle : seen.width - middle) / length
    let [arm, all] = [0, 0]
    for (let x = 1.35; x < 2.2; x += 0.05)
      for (let y = -0.9; y < 0; y += 0.05) {
        const [column, row] = [middle + side * x * length, chin[1] + y * length].map(Math.round)
        const pixel = row * seen.width + column
        all++
        if (column < 0 || row < 0 || column >= seen.width || row >= seen.height || seen.figure[pixel] < 0.5)
          continue
        if (isBare(toColour(raster.data, pixel * 3), 14)) arm++
      }
    return { room, isTight: isRaised || room < BESIDE.usual || arm > all * ARM }
  }
  const [left, right] = [look(-1), look(1)]
  // A photo that cuts off the hair leaves a round head.
  const top = Math.min(2.6, chin[1] / length - 0.9)
  const data = new Uint8Array(TOY_PIXELS * TOY_PIXELS * 3)
  const figure = new Float32Array(TOY_PIXELS * TOY_PIXELS)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const [x, y] = [
      ((pixel % TOY_PIXELS) - TOY_PIXELS / 2) / unit,
      (Math.floor(pixel / TOY_PIXELS) - level) / unit,
    ]
    const small = rise(0, 0.4, y)
    const fromX = middle + x * (1 + small) * length + (body - middle) * small
    const fromY = chin[1] + y * (1 + small) * length
    const [column, row] = [Math.round(fromX), Math.round(fromY)]
    if (column < 0 || row < 0 || column >= seen.width || row >= seen.height) continue
    const from = row * seen.width + column
    for (let channel = 0; channel < 3; channel++) data[pixel * 3 + channel] = raster.data[from * 3 + channel]
    const { room, isTight } = x < 0 ? left : right
    const round = Math.sqrt(Math.max(0, 1 - ((y + 0.9) / (isTight ? Math.min(1.9, top) : top)) ** 2))
    const shoulders = Math.min(room, isTight ? BESIDE.arms * 0.9 : BESIDE.usual * 0.93)
    const wide =
      y > 0
        ? isFigure
          ? shoulders * Math.sqrt(Math.max(0, 1 - (y / 1.3) ** 5)) * (1 - 0.3 * rise(0.45, 1.1, y))
          : shoulders - 0.44 * rise(0, 0.3, y) * (isTight ? 0.4 : 1) - 0.1 * rise(0.7, 1.1, y)
        : isTight
          ? Math.min(room, BESIDE.arms) * round
          : Math.max(BESIDE.usual * round, BESIDE.hat * rise(-0.3, -0.8, y))
    figure[pixel] = seen.figure[from] * rise(wide, wide - 0.05, Math.abs(x)) * rise(1.1, 1.04, y)
  }
  // Wool has no loose ends.
  const shape = isFigure ? figure : blurPlane(figure, TOY_PIXELS, 9).map(value => rise(0.42, 0.58, value))
  keepPiece(shape, TOY_PIXELS, [TOY_PIXELS / 2, TOY_PIXELS * (TOY.eyes + TOY.length / 2)])
  const move = ([x, y]: Point): Point => [
    TOY_PIXELS / 2 + ((x - middle) / length) * unit,
    level + ((y - chin[1]) / length) * unit,
  ]
  const [x, y] = move([own.box.x, own.box.y])
  const size = unit / length
  const box = { x, y, width: own.box.width * size, height: own.box.height * size }
  const faces = [{ ...own, box, points: own.points.map(move) }]
  return {
    raster: { data, width: TOY_PIXELS, height: TOY_PIXELS },
    seen: { width: TOY_PIXELS, height: TOY_PIXELS, figure: shape, fine: shape, faces },
  }
}

/** Where the middle of the shoulders is. */
function findMiddle({ width, height, figure }: Seen, [x, y]: Point, length: number): number {
  const row = Math.min(height - 1, Math.round(y + length * 1.1))
  let [sum, count] = [0, 0]
  for (
    let column = Math.max(0, Math.round(x - length * 2));
    column < Math.min(width, x + length * 2);
    column++
  )
    if (figure[row * width + column] > 0.5) {
      sum += column
      count++
    }
  return count > length ? sum / count : x
}
