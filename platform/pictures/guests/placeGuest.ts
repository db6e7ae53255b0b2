import type { Box } from '../../sight/Seen'
import { measureFace, middleOfHead } from '../heads/measureFace'
import type { Pen } from '../kit/Pen'
import type { Draw, Scene } from '../kit/Scene'
import { EYES, FACE_LENGTH } from '../people/faces'
import { findSpans, frameHeads } from './frameHeads'
import type { CutOut, Guest, Head } from './Guest'

type Wishes = {
  /** From the eyes to the chin, in parts of the picture's height. */
  face?: number
  /** The same for somebody whose photo ends soon below the chin: they come closer. */
  closest?: number
  /** Air above the hair, in parts of the height. */
  air?: number
  /** Where the eyes are, in parts of the height, whatever the hair does. */
  eyes?: number
  /** A hat needs room above the eyes, and hides where the photo cuts off the hair. */
  hasHat?: boolean
  /** Where the middle of the faces lies across the picture. */
  x?: number
  /** Where things stand that have no face, and people who are in the photo from head to toe. */
  ground?: number
  /** Things hang in the middle, as on a poster. */
  isHung?: boolean
  /** How much of the height a thing takes that is whole. */
  tall?: number
  /** An animal that would be small comes nearer: its head stays whole, the rest may leave the picture. */
  isNear?: boolean
  /** Things and animals stand in the place behind them. */
  hasShadow?: boolean
  /** What lies around people hides where their photo ends: nobody comes closer for that. */
  isLoose?: boolean
  /** Draws another shadow than that. */
  castShadow?: (place: Place) => void
}

type Sheet = Pick<Scene, 'pen' | 'width' | 'height'>

/** Where a photo lies in a scene: its corner, and the size of one of its pixels. */
export type Place = { x: number; y: number; scale: number }

/** Puts the people of a photo into a scene, as they are. Where the photo cuts them off, the picture ends too. */
export function placeGuest(scene: Sheet, guest: Guest, wishes: Wishes = {}): Place | undefined {
  const { figure, heads } = guest
  if (!figure) return undefined
  const { ends } = figure
  // An animal so close that it has no outline fills the picture, too, or a round window in it.
  if (!heads.length && !wishes.hasHat && ends.left && ends.right && ends.top)
    return suits(scene, guest) ? coverWith(scene, guest) : layRound(scene, guest)
  const place = heads.length ? fitPeople(scene, guest, wishes) : fitThing(scene, guest, wishes)
  if (wishes.hasShadow && !heads.length && !ends.bottom) castShadow(scene, figure, place)
  wishes.castShadow?.(place)
  layFigure(scene.pen, figure, place)
  return place
}

export function layFigure(pen: Pen, { sheet, box }: CutOut, { x, y, scale }: Place) {
  const size = { width: box.width * scale, height: box.height * scale }
  pen.picture(sheet, { x: x + box.x * scale, y: y + box.y * scale, ...size })
}

/** An animal that can't be cut out comes with all that is around it, or as a round picture where that would cut its face. */
export function placeWhole(scene: Scene, guest: Guest, drawGround: Draw): undefined {
  const isRound = guest.photo.seen.focus && !suits(scene, guest)
  if (isRound) drawGround(scene)
  scene.pen.startFigure()
  if (isRound) layRound(scene, guest)
  else coverWith(scene, guest)
}

/**
 * The photo itself fills the picture, with the heads in it whole, or the animal or thing that it is about. What is small
 * in it comes up to `closest` times as near.
 */
export function coverWith({ pen, width, height }: Sheet, guest: Guest, closest = 1): Place {
  const { whole, heads, figure, petHead } = guest
  const least = Math.max(width / whole.width, height / whole.height)
  const filled = figure ? Math.min(width / figure.box.width, height / figure.box.height) * FILLED : 0
  const scale = Math.max(least, Math.min(filled, least * closest))
  const [across, down] = [width / scale, height / scale]
  const eyes = heads.map(head => measureFace(head.face).eyes)
  const mean = (axis: 0 | 1) => eyes.reduce((sum, eye) => sum + eye[axis], 0) / eyes.length
  const box = figure?.box ?? petHead ?? { x: 0, y: 0, width: whole.width, height: whole.height }
  const left = (eyes.length ? mean(0) : box.x + box.width / 2) - across / 2
  // Of an animal that is too tall the upper part shows.
  const top = figure && box.height > down ? box.y - down * 0.05 : box.y + (box.height - down) / 2
  const spans = findSpans(guest)
  const x = -frameHeads(spans.x, left, across, whole.width) * scale
  const y = -frameHeads(spans.y, eyes.length ? mean(1) - down * 0.42 : top, down, whole.height) * scale
  pen.picture(whole, { x, y, width: whole.width * scale, height: whole.height * scale })
  return { x, y, scale }
}

/** How much of a picture something takes that comes nearer. */
const FILLED = 0.86
/** How much of a photo may be lost where it fills a picture of another shape. */
const MOST_LOST = 0.38
/** How much of what one looks at must be in it. */
const LEAST_SHOWN = 1.08

function suits({ width, height }: Sheet, { whole, photo: { seen } }: Guest): boolean {
  if (seen.focus) {
    const scale = Math.max(width / whole.width, height / whole.height)
    return Math.min(width / seen.focus.width, height / seen.focus.height) > scale * LEAST_SHOWN
  }
  const shape = (width * whole.height) / (height * whole.width)
  return Math.min(shape, 1 / shape) > 1 - MOST_LOST
}

/** As much of a close photo as a circle holds, around the middle of what it shows. */
function layRound({ pen, width, height }: Sheet, { whole, photo }: Guest): Place {
  const { focus } = photo.seen
  const side = Math.min(whole.width, whole.height)
  const [radius, scale] = [0.46 * Math.min(width, height), (0.92 * Math.min(width, height)) / side]
  const at = ['x', 'y'].map(axis => {
    const [length, start, size] =
      axis === 'x' ? [whole.width, focus?.x, focus?.width] : [whole.height, focus?.y, focus?.height]
    const middle = start !== undefined && size ? start + size / 2 : findMiddle(photo, axis === 'x')
    return Math.max(side / 2, Math.min(length - side / 2, middle))
  })
  const [x, y] = [width / 2 - at[0] * scale, height * 0.48 - at[1] * scale]
  const clip = `M${width / 2 - radius} ${height * 0.48}a${radius} ${radius} 0 1 0 ${radius * 2} 0a${radius} ${radius} 0 1 0 ${-radius * 2} 0Z`
  pen.place({ clip }, () =>
    pen.picture(whole, { x, y, width: whole.width * scale, height: whole.height * scale }),
  )
  pen.circle(width / 2, height * 0.48, radius, 'none', { stroke: '#2a1f2e', 'stroke-width': radius * 0.045 })
  return { x, y, scale }
}

/** Where half of a figure lies to the left of, or above. */
function findMiddle({ seen: { width, figure } }: Guest['photo'], isAcross: boolean): number {
  let [sum, count] = [0, 0]
  for (let pixel = 0; pixel < figure.length; pixel += 13) {
    if (figure[pixel] < 0.5) continue
    sum += isAcross ? pixel % width : pixel / width
    count++
  }
  return sum / Math.max(1, count)
}

/** From the eyes to the chin, as a share of the height. */
const CLOSEST = 0.25
/** So near to its sides a photo tells hair from what is behind it worst: that much stays outside, in parts of its width. */
const RIM = 0.025

function fitPeople({ width, height }: Sheet, { figure, heads, photo }: Guest, wishes: Wishes): Place {
  const { face = 0.17, air = 0.09, x: middle = 0.5, eyes: eyeLine = 0, hasHat, closest = CLOSEST } = wishes
  const faces = heads.map(head => measureFace(head.face))
  const lengths = faces.map(({ length }) => length)
  const length = Math.max(...lengths)
  const middles = heads.map(head => middleOfHead(head.face))
  const left = Math.min(...middles.map((at, index) => at - lengths[index] * 1.1))
  const right = Math.max(...middles.map((at, index) => at + lengths[index] * 1.1))
  const { box, ends } = figure as CutOut
  const hair = Math.max(box.y, Math.min(...faces.map(({ eyes }, index) => eyes[1] - lengths[index] * 1.9)))
  const { width: across, height: down } = photo.raster
  const isTopCut = ends.top && !hasHat
  const most = (width * 0.96) / (right - left)
  let scale = Math.min((face * height) / length, most)
  // Rather closer than all of them in the lower half.
  if (ends.bottom)
    scale = Math.max(scale, Math.min((height * (1 - air)) / (down - hair), (height * closest) / length, most))
  const rim = across * RIM
  if (ends.left && ends.right && !wishes.isLoose) scale = Math.max(scale, width / (across - rim * 2))
  if (isTopCut && ends.bottom && heads.length === 1) scale = Math.max(scale, height / down)
  let x = width * middle - ((left + right) / 2) * scale
  if (ends.left) x = Math.min(x, -rim * scale)
  if (ends.right) x = Math.max(x, width - (across - rim) * scale)
  const eyesAt = Math.max(height * eyeLine, hasHat ? Math.min(height * 0.58, length * scale * 2.1) : 0)
  let y = eyesAt
    ? eyesAt - Math.min(...faces.map(({ eyes }) => eyes[1])) * scale
    : height * air - hair * scale
  if (isTopCut) y = Math.min(y, 0)
  // Whoever sits in front shows a face as well, as long as the others keep theirs.
  const [highest, lowest] = [
    Math.min(...faces.map(({ eyes }) => eyes[1])) * scale,
    Math.max(...faces.map(({ chin }) => chin[1])) * scale,
  ]
  y = Math.min(y, Math.max(height * 0.95 - lowest, height * (hasHat ? 0.3 : 0.2) - highest))
  if (ends.bottom) y = Math.max(y, height - down * scale)
  return { x, y, scale }
}

/** How much of its photo a head takes in a portrait, and how much larger it comes then. */
const [PORTRAIT, CLOSER] = [0.4, 1.45]

/** An animal's head is as large as somebody's, with as much of the body as there is room for. */
function fitHead(
  { width, height }: Pick<Sheet, 'width' | 'height'>,
  { box, ends }: CutOut,
  head: Box,
  { hasHat, isPortrait }: { hasHat?: boolean; isPortrait: boolean },
): Place {
  // Of a portrait there is no more to show than the head.
  const near = ends.bottom || isPortrait ? CLOSER : 1
  const usual = Math.min((height * (hasHat ? 0.3 : 0.34)) / head.height, (width * 0.5) / head.width) * near
  const scale = ends.left && ends.right ? Math.max(usual, width / box.width) : usual
  const [middle, body] = [head.x + head.width / 2, box.x + box.width / 2]
  // Who looks out of one side of a body has more of it in the picture.
  const aside = Math.max(-0.1, Math.min(0.1, ((middle - body) * scale) / width / 3)) * width
  const y = height * (hasHat ? 0.46 : 0.38) - (head.y + head.height / 2) * scale
  // Nobody floats.
  const floor = height - (box.y + box.height) * scale
  return { x: width / 2 + aside - middle * scale, y: Math.max(y, floor), scale }
}

/** How tall an animal is that comes nearer, and how wide at the most, in parts of the picture. */
const [NEAR, WIDEST] = [0.64, 1.5]

function fitThing({ width, height }: Sheet, guest: Guest, wishes: Wishes): Place {
  const { figure, photo, petHead } = guest
  const { x: middle = 0.5, ground = 0.93, tall: share = 0.74, isHung } = wishes
  const { box, ends } = figure as CutOut
  const { head } = photo.seen
  if (head) {
    const place = fitHead({ width, height }, figure as CutOut, head, {
      hasHat: wishes.hasHat,
      isPortrait: head.width > photo.raster.width * PORTRAIT,
    })
    return { ...place, x: keepCut(place.x, { box, ends }, place.scale, width) }
  }
  const isCut = ends.bottom || ends.left || ends.right
  const tall = height * (isCut ? 0.84 : share)
  const whole = Math.min(tall / box.height, (width * (isCut ? 1 : 0.86)) / box.width)
  const near = Math.min((height * NEAR) / box.height, (width * WIDEST) / box.width)
  // What the photo cuts off above goes on beyond the picture.
  const reaching = ends.top && !isHung ? (height * (ends.bottom ? 1 : ground)) / box.height : 0
  const scale = Math.max(wishes.isNear && petHead && !isCut ? Math.max(whole, near) : whole, reaching)
  const lowest = isHung ? (height * HANG + (box.height * scale) / 2) / height : 1
  const floor = ends.bottom ? height : height * Math.min(ground, lowest)
  const left = box.x + box.width / 2 - (width * middle) / scale
  const free = scale > whole ? frameHeads(findSpans(guest).x, left, width / scale, guest.whole.width) : left
  return {
    x: keepCut(-free * scale, { box, ends }, scale, width),
    y: floor - (box.y + box.height) * scale,
    scale,
  }
}

/** Where a photo cuts off one side, the picture ends there, too. */
export function keepCut(
  x: number,
  { box, ends }: Pick<CutOut, 'box' | 'ends'>,
  scale: number,
  width: number,
) {
  if (ends.left === ends.right) return x
  return ends.left ? Math.min(x, -box.x * scale) : Math.max(x, width - (box.x + box.width) * scale)
}

/** Where the middle of a thing on a poster lies, in parts of the height. */
const HANG = 0.52

function castShadow({ pen }: Sheet, { box }: CutOut, { x, y, scale }: Place) {
  const [across, down] = [box.width * scale, box.height * scale]
  const [middle, floor] = [x + box.x * scale + across / 2, y + box.y * scale + down]
  pen.shadow(middle, floor - down * 0.02, across * 0.62, 0.55)
}

/** Draws on somebody's face as if it were a drawn one: hats, glasses and beards fit. */
export function drawOnFace({ pen }: Scene, { x, y, scale }: Place, head: Head, draw: () => void) {
  const { eyes, lean, length } = measureFace(head.face)
  const size = (length * scale) / FACE_LENGTH
  pen.place({ x: x + eyes[0] * scale, y: y + eyes[1] * scale, scale: size, turn: lean }, () =>
    pen.place({ x: -EYES.x, y: -EYES.y }, draw),
  )
}
