import type { Scene } from '../kit/Scene'
import { EYES, FACE_LENGTH } from '../people/faces'
import type { CutOut, Guest, Head } from './Guest'
import { measureFace } from './measureFace'

type Wishes = {
  /** From the eyes to the chin, in parts of the picture's height. */
  face?: number
  /** Air above the hair, in parts of the height. */
  air?: number
  /** Where the eyes are, in parts of the height, whatever the hair does. */
  eyes?: number
  /** Where the middle of the faces lies across the picture. */
  x?: number
  /** Where things stand that have no face, and people who are in the photo from head to toe. */
  ground?: number
}

/** Where a photo lies in a scene: its corner, and the size of one of its pixels. */
export type Place = { x: number; y: number; scale: number }

/** Puts the people of a photo into a scene, as they are. Where the photo cuts them off, the picture ends too. */
export function placeGuest(scene: Scene, guest: Guest, wishes: Wishes = {}): Place | undefined {
  const { figure, heads, isClose } = guest
  if (!figure) return undefined
  if (isClose) return coverWith(scene, guest)
  const place = heads.length ? fitPeople(scene, guest, wishes) : fitThing(scene, guest, wishes)
  const { box, sheet } = figure
  scene.pen.picture(sheet, {
    x: place.x + box.x * place.scale,
    y: place.y + box.y * place.scale,
    width: box.width * place.scale,
    height: box.height * place.scale,
  })
  return place
}

/** The photo itself fills the picture, with its faces in it. */
export function coverWith({ pen, width, height }: Scene, { whole, heads, real }: Guest): Place {
  const scale = Math.max(width / whole.width, height / whole.height)
  const [across, down] = [whole.width * scale, whole.height * scale]
  const eyes = heads.map(head => measureFace(head.face).eyes)
  const mean = (axis: 0 | 1) => eyes.reduce((sum, eye) => sum + eye[axis], 0) / eyes.length
  const within = (value: number, room: number) => Math.max(Math.min(0, value), room)
  const x = eyes.length
    ? within(width / 2 - (mean(0) - real.x) * scale, width - across)
    : (width - across) / 2
  const y = eyes.length ? within(height * 0.42 - mean(1) * scale, height - down) : (height - down) / 2
  pen.picture(whole, { x, y, width: across, height: down })
  return { x, y, scale }
}

function fitPeople({ width, height }: Scene, { figure, heads, real }: Guest, wishes: Wishes): Place {
  const { face = 0.17, air = 0.09, x: middle = 0.5, eyes: eyeLine } = wishes
  const faces = heads.map(head => measureFace(head.face))
  const lengths = faces.map(({ eyes, chin }) => Math.hypot(chin[0] - eyes[0], chin[1] - eyes[1]))
  const length = Math.max(...lengths)
  const left = Math.min(...faces.map(({ eyes }, index) => eyes[0] - lengths[index] * 1.1))
  const right = Math.max(...faces.map(({ eyes }, index) => eyes[0] + lengths[index] * 1.1))
  const { box, ends } = figure as CutOut
  const hair = Math.max(box.y, Math.min(...faces.map(({ eyes }, index) => eyes[1] - lengths[index] * 1.9)))
  let scale = Math.min((face * height) / length, (width * 0.96) / (right - left))
  // Rather a little closer than much that the photo doesn't show.
  const bottom = Math.min(box.y + box.height, real.y + real.height)
  const isClose = ends.left && ends.right
  const most = Math.min(scale * (isClose ? 2.2 : 1.35), (width * (isClose ? 1.3 : 1.1)) / (right - left))
  if (ends.bottom) scale = Math.min(Math.max(scale, (height * (1 - air)) / (bottom - hair)), most)
  if (ends.left && ends.right && heads.length === 1)
    scale = Math.min(Math.max(scale, width / real.width), most)
  let y = height * air - hair * scale
  if (eyeLine) y = height * eyeLine - Math.min(...faces.map(({ eyes }) => eyes[1])) * scale
  if (ends.top) y = Math.min(y, -hair * scale)
  if (ends.bottom) y = Math.max(y, height - (box.y + box.height) * scale)
  return { x: width * middle - ((left + right) / 2) * scale, y, scale }
}

function fitThing({ width, height }: Scene, { figure }: Guest, wishes: Wishes): Place {
  const { x: middle = 0.5, ground = 0.93 } = wishes
  const { box, ends } = figure as CutOut
  const isCut = ends.bottom || ends.left || ends.right
  const tall = height * (isCut ? 0.84 : 0.74)
  const isClose = ends.left && ends.right && ends.top
  const scale = isClose
    ? (width * 1.16) / box.width
    : Math.min(tall / box.height, (width * (isCut ? 1 : 0.86)) / box.width)
  const floor = ends.bottom ? height : height * ground
  return {
    x: width * middle - (box.x + box.width / 2) * scale,
    y: floor - (box.y + box.height) * scale,
    scale,
  }
}

/** Draws on somebody's face as if it were a drawn one: hats, glasses and beards fit. */
export function drawOnFace({ pen }: Scene, { x, y, scale }: Place, head: Head, draw: () => void) {
  const { eyes, chin, lean } = measureFace(head.face)
  const length = Math.hypot(chin[0] - eyes[0], chin[1] - eyes[1])
  const size = (length * scale) / FACE_LENGTH
  pen.place({ x: x + eyes[0] * scale, y: y + eyes[1] * scale, scale: size, turn: lean }, () =>
    pen.place({ x: -EYES.x, y: -EYES.y }, draw),
  )
}
