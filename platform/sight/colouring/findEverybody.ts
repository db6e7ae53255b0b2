import { findFaces } from '../findFaces'
import { findPeople } from '../findPeople'
import { boxOf } from '../lookAt'
import { markFace } from '../markFace'
import { runNet } from '../nets/runNet'
import { openNet } from '../openNet'
import type { Face, Photo, Point } from '../Seen'
import { measureHead } from './measureHead'

/** In how many pixels faces are looked for once more, and how sure the net must be: in old groups some look aside. */
const [FINE, SURE] = [1216, 0.3]
/** Of whom less is seen, the net for people has missed the head. */
const HIDDEN = 0.6
/** From so many faces on there may be more. */
const GROUP = 4

export type Marked = Pick<Face, 'box' | 'points'>
export type Everybody = { faces: Marked[]; figure: Float32Array }

/** Everybody in a group: whoever is left out when it gets its colours stands there like a ghost. */
export async function findEverybody({ raster, seen }: Photo): Promise<Everybody> {
  if (seen.faces.length < GROUP) return seen
  const { width, height } = raster
  const square = { x: width / 2, y: height / 2, side: Math.max(width, height), angle: 0 }
  const { weights } = openNet('faces')
  const more = findFaces(raster, weights, square, FINE, SURE).flatMap((place): Marked[] => {
    const points = markFace(raster, place, openNet('points').weights)
    const isKnown = seen.faces.some(({ box }) => isIn([place.x, place.y], box))
    return points && !isKnown ? [{ points, box: boxOf(points) }] : []
  })
  const people = openNet('people')
  const figure = more.length
    ? await findPeople(
        raster,
        picture => runNet(picture, people.steps, people.weights),
        [],
        more.map(({ box }) => box),
      )
    : seen.figure
  const faces = [...seen.faces, ...more]
  const whole = figure.map((value, pixel) => Math.max(value, seen.figure[pixel]))
  const heads = faces.map(face => measureHead(face, width, whole)).filter(({ cover }) => cover < HIDDEN)
  return {
    faces,
    figure: whole.map((value, pixel) => (heads.some(head => head.away(pixel) < 0.95) ? 1 : value)),
  }
}

const isIn = ([x, y]: Point, box: Face['box']) =>
  x > box.x && y > box.y && x < box.x + box.width && y < box.y + box.height
