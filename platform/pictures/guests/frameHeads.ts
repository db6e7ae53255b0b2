import { measureFace, middleOfHead } from '../heads/measureFace'
import type { Guest } from './Guest'

/** From where to where a head reaches, across or down a photo. */
export type Span = [from: number, to: number]

/** In lengths from the eyes to the chin: half a head with its hair, and how far that reaches above the eyes. */
const [HALF, HAIR] = [1.1, 1.5]
/** Whoever is so much smaller than the others only walks by. */
const PASSER_BY = 0.55
/** Ears and beaks stand out of the round of an animal's head: as much of them as possible is to be seen. */
const EARS = [0, 0.25, 0.5]

/** Where the heads in a photo are: those of people, or that of an animal. */
export function findSpans({ heads, petHead }: Guest): Record<'x' | 'y', Span[]> {
  if (petHead) {
    const { x, y, width, height } = petHead
    const reach = (from: number, length: number) =>
      EARS.map((ears): Span => [from - width * ears, from + length + width * ears])
    return { x: reach(x, width), y: reach(y, height) }
  }
  const all = heads.map(({ face }) => ({ middle: middleOfHead(face), ...measureFace(face) }))
  const largest = Math.max(...all.map(({ length }) => length))
  const faces = all.filter(({ length }) => length > largest * PASSER_BY)
  return {
    x: faces.map(({ middle, length }) => [middle - length * HALF, middle + length * HALF]),
    y: faces.map(({ eyes, chin, length }) => [Math.max(0, eyes[1] - length * HAIR), chin[1]]),
  }
}

/**
 * Where a part of a photo begins that is `room` long and should begin at `wanted`. It moves until as many heads as
 * possible are whole, and cuts through none if that can be helped.
 */
export function frameHeads(spans: Span[], wanted: number, room: number, length: number): number {
  // What is larger than all there is room for can't be whole.
  const heads = spans.filter(([from, to]) => to - from <= room)
  const judge = (start: number) =>
    heads.reduce((sum, [from, to]) => {
      const shown = Math.min(to, start + room) - Math.max(from, start)
      return shown > to - from - 1 ? sum + 1 : shown > 1 ? sum - 0.5 : sum
    }, 0)
  const edges = heads.flatMap(([from, to]) => [from, to, from - room, to - room])
  const [best] = [wanted, ...edges]
    .map(start => Math.max(0, Math.min(length - room, start)))
    .map(start => ({ start, worth: judge(start), away: Math.abs(start - wanted) }))
    .toSorted((a, b) => b.worth - a.worth || a.away - b.away)
  return best.start
}
