import type { Box, Point } from '../../sight/Seen'
import { measureFace, middleOfHead } from '../heads/measureFace'
import { measurePetHead } from '../pets/measurePetHead'
import type { CutOut, Guest } from './Guest'
import { keepFacesFree } from './keepFacesFree'
import type { Place } from './placeGuest'

/** A head in its photo: the middle of it at the height of the eyes, and how far the chin is from there. */
type Head = { eyes: Point; chin: number; length: number; face: Box }

/** Somebody in a row, and what they take of it to the left and right of the head, in lengths from eyes to chin. */
type Body = Head & {
  guest: Guest
  figure: CutOut
  left: number
  right: number
  arms: number
  /** Where a photo ends in the middle of them, in such lengths from the eyes to the right. */
  cut?: number
  /** On which side of them, if any, there is less to see than a shoulder. */
  open?: -1 | 1
}

/** Where somebody's photo lies, and where their chin is then. */
export type Standing = { guest: Guest; figure: CutOut; place: Place; chin: Point; face: number }

type Row = {
  /** Its middle and its width. */
  x: number
  width: number
  /** Down to here everybody is seen, and so much room is above it. */
  foot: number
  height: number
  /** From the eyes to the chin, at the most. */
  face: number
  /** How much of everybody shows below the eyes, in such lengths, if their photo has as much. */
  bust?: number
  /** Heads are as tall as one sees them, and where somebody has no shoulder, the next one stands before that side. */
  isClose?: boolean
}

/** What lies between eyes and chin of a face's box, and of an animal's head. */
const [FACE, MUZZLE] = [0.54, 0.42]
/** Hair needs so much to each side; all these are in lengths from the eyes to the chin. */
const HAIR = 1.2
/** Arms further out than this reach over others. */
const REACH = 1.5
const WIDEST = 2.6
/** So much of everybody shows below the eyes as a rule. */
const BUST = 2.35
const LEAST_BUST = 1.6

/**
 * How far apart heads are at least, how much of their shoulders people have for themselves, and how much taller every
 * second one is. More than two stand closer, in two rows.
 */
const PAIR = { apart: 1.95, own: 0.62, taller: 0.24 }
const CROWD = { apart: 1.72, own: 0.5, taller: 0.5 }

/** So far beside the middle of a head it hides where the photo of the next one ends. */
const HIDING = 0.5

/** Two who stand close need no more room beside their heads than this: elbows may lie beyond it. */
const ELBOW = 1.8

/** Whoever stands behind is further away, and smaller by this. */
const FURTHER = 0.94
/** Where somebody would cover a face, the two move apart by so much, and again, if need be. */
const [ASIDE, MOST_MOVES] = [0.16, 8]

/** People and animals from several photos side by side, as they are, with heads of one size; those behind come first. */
export function standTogether(guests: Guest[], row: Row): Standing[] {
  const bodies = guests
    .flatMap(guest => measureBody(guest, row.isClose) ?? [])
    // The sides on which photos end look outwards, or are hidden.
    .toSorted((a, b) =>
      row.isClose ? (b.open ?? 0) - (a.open ?? 0) : Math.sign(a.cut ?? 0) - Math.sign(b.cut ?? 0),
    )
  if (!bodies.length) return []
  const { apart, own } = bodies.length > 2 ? CROWD : PAIR
  const steps = bodies.slice(1).map((body, index) => {
    const before = bodies[index]
    const hidden = before.open === 1 ? before : body.open === -1 ? body : undefined
    if (hidden) return Math.min(apart, Math.abs(hidden.cut ?? apart) + HIDING)
    return Math.max(apart, (before.right + body.left) * own)
  })
  for (let moves = 0; ; moves++) {
    const standing = placeBodies(bodies, steps, row)
    const { order, clash } = keepFacesFree(standing)
    if (!clash || moves === MOST_MOVES)
      return order.map(index => ({ ...standing[index], face: standing[index].size }))
    for (let step = Math.min(...clash); step < Math.max(...clash); step++) steps[step] += ASIDE
  }
}

/** Everybody at their place in a row, in which the heads are so far apart. */
function placeBodies(bodies: Body[], steps: number[], row: Row) {
  const { taller } = bodies.length > 2 ? CROWD : PAIR
  // Whose photo ends soon would be a child beside the others: then all of them come closer.
  const least = Math.min(
    ...bodies.map(({ figure, eyes, length }) => (figure.box.y + figure.box.height - eyes[1]) / length),
  )
  const bust = Math.min(row.bust ?? BUST, Math.max(LEAST_BUST, least))
  const [first, last] = [bodies[0], bodies[bodies.length - 1]]
  // At the end of a row the picture ends where somebody's photo does, and everybody comes closer for that.
  const [left, right] = row.isClose
    ? [Math.min(ELBOW, first.left), Math.min(ELBOW, last.right)]
    : [
        first.cut && first.cut < 0 ? -first.cut - BEYOND : first.left,
        last.cut && last.cut > 0 ? last.cut - BEYOND : last.right,
      ]
  const closer = !row.isClose && (left < first.left || right < last.right) ? CLOSER : 1
  const wide = left + steps.reduce((sum, step) => sum + step, 0) + right
  const tall = Math.max(...bodies.map(({ figure, eyes, length }) => (eyes[1] - figure.box.y) / length))
  const size = Math.min(row.face * closer, row.width / wide, row.height / (tall + bust + taller))
  // Somebody alone has their head in the middle.
  let x = bodies.length > 1 ? row.x + (left - wide / 2) * size : row.x
  return bodies.map(({ guest, figure, eyes, chin, length, arms, face }, index) => {
    x += index ? steps[index - 1] * size : 0
    const isBehind = index % 2 === 1
    const scale = (size / length) * (isBehind ? FURTHER : 1)
    const top = row.foot - (bust + (isBehind ? taller : 0)) * size - eyes[1] * scale
    // A photo that ends soon below the chin shows somebody who is not as tall.
    const place = {
      x: x - eyes[0] * scale,
      y: Math.max(top, row.foot - (figure.box.y + figure.box.height) * scale),
      scale,
    }
    const depth = arms + (isBehind ? 1 : 0)
    return { guest, figure, place, chin: [x, place.y + chin * scale] as Point, face, size, depth }
  })
}

/** How much of somebody whom a photo cuts through lies beyond the end of a row, and how much larger all may be then. */
const [BEYOND, CLOSER] = [0.25, 1.3]

/** Things have no head. */
export const canStandTogether = (guest: Guest) => measureBody(guest) !== undefined

/** From the eyes to the crown, in lengths from there to the chin, and how far heads may differ from that. */
const [CROWN, SHORTEST, LONGEST] = [1.08, 0.86, 1.24]

/** How much longer the head of somebody is than their face tells: who looks down shows little of it. */
function compareCrown({ photo: { seen } }: Guest, eyes: Point, length: number): number {
  const { figure, width } = seen
  let top = Math.round(eyes[1])
  while (top > 0 && figure[top * width + Math.round(eyes[0])] > 0.5) top--
  const crown = top ? (eyes[1] - top) / length : CROWN
  return Math.min(LONGEST, Math.max(SHORTEST, (crown + 1) / (CROWN + 1)))
}

function measureHead(guest: Guest, isClose = false): Head | undefined {
  const [head] = guest.heads
  if (head) {
    const { eyes, chin, length: measured } = measureFace(head.face)
    // Beards and raised chins hide where a face ends: its box tells as much.
    const shown = (measured + head.face.box.height * FACE) / 2
    const length = isClose ? shown * compareCrown(guest, eyes, shown) : shown
    return { eyes: [middleOfHead(head.face), eyes[1]], chin: chin[1], length, face: head.face.box }
  }
  const pet = guest.petHead ?? measurePetHead(guest)?.head
  if (!pet) return undefined
  const [middle, length] = [pet.x + pet.width / 2, pet.height * MUZZLE]
  return { eyes: [middle, pet.y + pet.height * 0.45], chin: pet.y + pet.height * 0.9, length, face: pet }
}

function measureBody(guest: Guest, isClose = false): Body | undefined {
  const head = measureHead(guest, isClose)
  const { figure, photo } = guest
  if (!head || !figure) return undefined
  const { eyes, chin, length } = head
  const { width, height, figure: mask } = photo.seen
  const isFigure = (aside: number, below: number) => {
    const [x, y] = [eyes[0] + aside * length, chin + below * length].map(Math.round)
    return x >= 0 && x < width && y >= 0 && y < height && mask[y * width + x] > 0.5
  }
  const reach = (side: number, heights: number[]) => {
    let aside = HAIR
    while (aside < WIDEST && heights.filter(below => isFigure(side * aside, below)).length > 2) aside += 0.1
    return aside
  }
  const arms = Math.max(reach(-1, BESIDE), reach(1, BESIDE))
  // Others hide where a photo ends in the middle of somebody's hair.
  const low = isClose ? chin + SHOULDER.below * length : chin
  const side = findStraightSide(photo.seen, { eyes, chin: low, length })
  return {
    ...head,
    guest,
    figure,
    left: reach(-1, BELOW),
    right: reach(1, BELOW),
    arms: side === undefined ? (arms > REACH ? arms : 0) : WIDEST * 2,
    cut: side === undefined ? undefined : (side - eyes[0]) / length,
    open: !isClose ? undefined : side === undefined ? findOpenSide(isFigure) : side > eyes[0] ? 1 : -1,
  }
}

/** Where shoulders are, below the chin, how far aside they reach, and how much of that must be there. */
const SHOULDER = { below: 0.9, from: 0.3, to: 1.3, least: 0.6 }

/** On which side somebody has no shoulder while there is one on the other: the photo ends there, or they lean aside. */
function findOpenSide(isFigure: (aside: number, below: number) => boolean): -1 | 1 | undefined {
  const { below, from, to, least } = SHOULDER
  const steps = Array.from({ length: 11 }, (_, step) => from + ((to - from) * step) / 10)
  const [left, right] = [-1, 1].map(
    side => steps.filter(aside => isFigure(side * aside, below)).length > steps.length * least,
  )
  if (left === right) return undefined
  return left ? 1 : -1
}

/** So much of a side in one column, in lengths from the eyes to the chin, is no outline. */
const STRAIGHT = 0.6

function findStraightSide(
  { width, figure }: Guest['photo']['seen'],
  { eyes, chin, length }: Pick<Head, 'eyes' | 'chin' | 'length'>,
): number | undefined {
  const sides = new Uint16Array(width + 1)
  const isFigure = (x: number, y: number) => x >= 0 && x < width && figure[y * width + x] > 0.5
  for (let y = Math.max(0, Math.round(eyes[1] - length)); y < Math.min(chin, figure.length / width - 1); y++)
    for (let x = 0; x <= width; x++) if (isFigure(x, y) !== isFigure(x - 1, y)) sides[x]++
  const most = Math.max(...sides)
  return most > length * STRAIGHT ? sides.indexOf(most) : undefined
}

/** Where arms are looked for, and shoulders, below the chin. */
const BESIDE = Array.from({ length: 14 }, (_, index) => index / 10 - 1.4)
const BELOW = Array.from({ length: 12 }, (_, index) => index / 10)
