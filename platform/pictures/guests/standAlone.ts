import { cropPhoto } from '../../sight/cropPhoto'
import type { Face, Photo } from '../../sight/Seen'
import { keepPiece } from '../heads/cutHead'
import { findHair } from '../heads/findHair'
import { findNeck, shapeNeck } from '../heads/findNeck'
import { measureFace, middleOfHead } from '../heads/measureFace'
import { partHead } from '../heads/partHead'
import { addShoulders } from './addShoulders'
import { partPeople } from './partPeople'
import { turnPhoto } from './turnPhoto'

/** What is looked at around the eyes, in lengths from there to the chin. */
const HEAD = { side: 2.3, top: 2.2, below: 1.1 }

/** How much of its lean a head loses on shoulders that are straight. */
const STRAIGHT = 0.8

const MOST_LENGTH = 225

/** One person out of a group: the head, on shoulders that wait for clothes. `length` is that from the eyes to the chin. */
export async function standAlone(photo: Photo, face: Face, length?: number): Promise<Photo> {
  const crowd = await comeCloser(photo, face, length)
  const [head] = crowd.seen.faces
  const [share] = partPeople(crowd.seen, crowd.seen.faces)
  const figure = crowd.seen.figure.map((value, pixel) => value * share[pixel])
  const person = { ...crowd, seen: { ...crowd.seen, figure, faces: [head] } }
  const hair = findHair(person, head)
  const { width, height } = crowd.raster
  const all = { x: 0, y: 0, width, height }
  const own = partHead(crowd, head, hair, all)
  const throat = shapeNeck(person, head, { hair, neck: findNeck(person, head, hair) }, all)
  const bust = figure.map((value, pixel) => Math.max(value * own[pixel], throat[pixel]))
  // The tip of a nose in profile may lie outside.
  const [nose, level] = head.points[30]
  keepPiece(bust, width, [(nose + middleOfHead(head)) / 2, level])
  const alone = { ...crowd, seen: { ...person.seen, figure: bust } }
  const upright = turnPhoto(alone, measureFace(head).lean * STRAIGHT)
  const [sitter] = upright.seen.faces
  return addShoulders(upright, findNeck(upright, sitter, findHair(upright, sitter)))
}

/** The head in its own frame, with all that others show there. Its face is the first. */
function comeCloser(photo: Photo, face: Face, wanted?: number): Promise<Photo> {
  const { eyes, chin, length } = measureFace(face)
  const part = {
    x: middleOfHead(face) - HEAD.side * length,
    y: eyes[1] - HEAD.top * length,
    width: HEAD.side * 2 * length,
    height: chin[1] - eyes[1] + (HEAD.top + HEAD.below) * length,
  }
  const scale = (wanted ?? Math.min(MOST_LENGTH, length)) / length
  const faces = [face, ...photo.seen.faces.filter(other => other !== face)]
  const seen = { ...photo.seen, faces }
  return cropPhoto({ ...photo, seen }, part, Math.round(part.width * scale), Math.round(part.height * scale))
}
