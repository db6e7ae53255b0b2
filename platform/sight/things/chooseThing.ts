import type { Size } from '../plane/resizePlane'
import type { Box, Face } from '../Seen'
import type { FoundThing } from './findThings'

export type ChosenThing = Box & {
  kind: number
  score: number
  isPerson: boolean
  isAnimal: boolean
  parts: Box[]
}

/** Kinds that the net for things knows. */
const PERSON = 0
export const isKindOfAnimal = (kind: number) => kind >= 14 && kind <= 23

const LEAST_SHARE = 0.02
/** Whoever turns away is known better than this; headphones are taken for a head. */
const LEAST_PERSON = 0.55
const LEAST_SCORE = { animal: 0.3, thing: 0.35 }
/** How sure a neighbour of the same kind must be to belong to it, such as the chairs around a table. */
const LEAST_COMPANY = 0.4
/** Plants and the vases in which they stand. */
const POTTED = [58, 75]
/** Chairs hide each other. */
const CHAIR = { kind: 56, company: 0.34 }

/** What a photo is about, of all that was found in it: large, near the middle, and rather an animal than a thing. */
export function chooseThing(found: FoundThing[], photo: Size): ChosenThing | undefined {
  const judge = ({ kind, score, x, y, width, height }: FoundThing) => {
    const share = (width * height) / (photo.width * photo.height)
    if (share < LEAST_SHARE || score < LEAST_SCORE[isKindOfAnimal(kind) ? 'animal' : 'thing']) return 0
    const away = Math.hypot((x + width / 2) / photo.width - 0.5, (y + height / 2) / photo.height - 0.5)
    const weight = isKindOfAnimal(kind) ? 1.5 : kind === PERSON ? 0.7 : 1
    return weight * score ** 1.5 * share ** 0.35 * (1.2 - away)
  }
  const [first, ...others] = found.toSorted((a, b) => judge(b) - judge(a))
  if (!first || !judge(first)) return undefined
  const company = others.filter(
    ({ kind, score }) =>
      (kind === first.kind || (POTTED.includes(kind) && POTTED.includes(first.kind))) &&
      score > (kind === CHAIR.kind ? CHAIR.company : LEAST_COMPANY),
  )
  const parts: Box[] = [first]
  let frame: Box = first
  // Once more for those that only a later one brings into touch.
  for (const other of [...company, ...company]) {
    if (parts.includes(other) || !touches(frame, other)) continue
    frame = surround(frame, other)
    parts.push(other)
  }
  const { x, y, width, height } = frame
  return {
    x,
    y,
    width,
    height,
    kind: first.kind,
    score: first.score,
    isPerson: first.kind === PERSON && first.score > LEAST_PERSON,
    isAnimal: isKindOfAnimal(first.kind),
    parts,
  }
}

/** Whether the surest of all that lies around a face is an animal. */
export function isPetFace({ box }: Face, found: FoundThing[]): boolean {
  const middle = { x: box.x + box.width / 2, y: box.y + box.height / 2, width: 0, height: 0 }
  const around = found.filter(
    thing => touches(thing, middle) && (thing.kind === PERSON || isKindOfAnimal(thing.kind)),
  )
  return around.length > 0 && isKindOfAnimal(around[0].kind)
}

/** Animals that stand before and behind each other have no outline of their own. */
export const hasHerd = (one: ChosenThing, found: FoundThing[]) =>
  found.filter(other => isKindOfAnimal(other.kind) && other.score > LEAST_COMPANY && touches(one, other))
    .length > 1

const touches = (a: Box, b: Box) =>
  a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height

function surround(a: Box, b: Box): Box {
  const [x, y] = [Math.min(a.x, b.x), Math.min(a.y, b.y)]
  return {
    x,
    y,
    width: Math.max(a.x + a.width, b.x + b.width) - x,
    height: Math.max(a.y + a.height, b.y + b.height) - y,
  }
}
