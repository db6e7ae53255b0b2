import type { Size } from '../../sight/plane/resizePlane'
import type { Box, Photo } from '../../sight/Seen'
import { findSpans, type Span } from './frameHeads'
import type { Guest } from './Guest'
import type { Place } from './placeGuest'

/** A part of a photo, where it lies in a picture. */
type Print = Place & { part: Box }
type Person = { from: number; to: number; chin: number }

/** How much of the photo beside and above a group comes along, in parts of a head and of a row. */
const [ASIDE, ABOVE] = [0.5, 0.05]
/** So much of an outermost head is hair that may be missing. */
const HAIR = 0.35
/** Less of a row of pixels is a loose hair or a raised finger. */
const LEAST_FILLED = 0.03
/** Of paper around a photo and between two, in parts of the shorter side. */
const [MARGIN, GAP] = [0.035, 0.016]
/** With less of its height filled there is much paper, and with even less hardly a photo. */
const [TALL, LEAST_TALL] = [0.75, 0.55]

/**
 * A group that is wider than the picture that its photo should fill: it lies on paper as a whole, or comes in two rows
 * where it would be small. Nothing if all heads have room anyway, or if neither is possible.
 */
export function arrangeGroup({ width, height }: Size, guest: Guest): Print[] | undefined {
  const { whole } = guest
  const { x: across, y: down } = findSpans(guest)
  const people = across
    .map(([from, to], index) => ({ from, to, chin: down[index][1] }))
    .toSorted((a, b) => a.from + a.to - b.from - b.to)
  if (people.length < 2) return undefined
  const [first, last] = [people[0], people[people.length - 1]]
  const room = width / Math.max(width / whole.width, height / whole.height)
  if (last.to - first.from - (last.to - last.from) * HAIR <= room) return undefined
  const start = Math.max(0, first.from - (first.to - first.from) * ASIDE)
  const end = Math.min(whole.width, last.to + (last.to - last.from) * ASIDE)
  const short = Math.min(width, height)
  const scale = (width - short * MARGIN * 2) / (end - start)
  const tall = whole.height * scale
  const part = { x: start, y: 0, width: end - start, height: whole.height }
  const sheet = [{ part, x: short * MARGIN, y: (height - tall) / 2, scale }]
  if (tall > height * TALL) return sheet
  const row = { width, height: (height - short * GAP) / 2 }
  const half = findMiddle(people)
  const middle = (people[half - 1].to + people[half].from) / 2
  const upper = frameRow(guest.photo, [start, middle], people.slice(0, half), row)
  const lower = frameRow(guest.photo, [middle, end], people.slice(half), row)
  if (!upper || !lower) return tall > height * LEAST_TALL ? sheet : undefined
  return [
    { part: upper, x: 0, y: 0, scale: width / upper.width },
    { part: lower, x: 0, y: height - row.height, scale: width / lower.width },
  ]
}

/** With whom the second half begins; of an odd number, those stay together who stand closer. */
function findMiddle(people: Person[]): number {
  const gapAt = (index: number) => people[index].from - people[index - 1].to
  const [low, high] = [Math.floor(people.length / 2), Math.ceil(people.length / 2)]
  return gapAt(low) > gapAt(high) ? low : high
}

/** From above the hats and the hair of everybody there, also of those whose faces can't be seen, to below the chins. */
function frameRow({ seen }: Photo, [from, to]: Span, people: Person[], row: Size): Box | undefined {
  const width = to - from
  const height = (width / row.width) * row.height
  const chin = Math.max(...people.map(person => person.chin))
  const isFilled = (y: number) => {
    const line = seen.figure.subarray(y * seen.width + Math.round(from), y * seen.width + Math.round(to))
    return line.filter(value => value > 0.5).length > width * LEAST_FILLED
  }
  let top = 0
  while (top < chin && !isFilled(top)) top++
  const y = Math.max(0, Math.min(top - height * ABOVE, seen.height - height))
  return height <= seen.height && chin < y + height ? { x: from, y, width, height } : undefined
}
