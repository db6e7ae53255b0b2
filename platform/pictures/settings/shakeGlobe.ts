import { comeAlong } from '../guests/comeAlong'
import { isSawn } from '../guests/comeCloser'
import type { Guest } from '../guests/Guest'
import { layFigure } from '../guests/placeGuest'
import { type Standing, standTogether } from '../guests/standTogether'
import type { Colour } from '../kit/colours'
import { findMedium } from '../media/findMedium'
import { drawEveningTable, drawSnowGlobe, type Heap } from '../places/snowGlobe'
import type { Group } from './Group'

/** A blue night, and behind everybody the windows of a village. */
const WINTER = { tint: [0.8, 0.83, 0.99], rim: '#ffd9a6', strength: 0.5 } as const

const SNOWLIGHT: [Colour, number][] = [
  ['#b9cdf5', 0],
  ['#b9cdf5', 0.16],
  ['#dfe9ff', 0.62],
]

/** Two people under glass, as they came. */
export const shakeGlobe: Group = {
  dress: photo => comeAlong(photo, WINTER),
  draw: scene => {
    const { pen, guests } = scene
    drawEveningTable(scene)
    pen.startFigure()
    drawSnowGlobe(scene, ({ x, y, size }) => {
      const row = { x, width: size * 1.86, foot: y + size * 0.75, height: size * 1.5, face: size * 0.4 }
      const isCut = guests.some(guest => findSawnSide(guest))
      const people = standTogether(guests, isCut ? { ...row, face: row.face * SMALLER } : row).map(person =>
        standAtGlass(person, { x, size }),
      )
      const stand = () => {
        for (const { figure, place } of people) layFigure(pen, figure, place)
      }
      stand()
      // Windows shine from behind and beside them, snow from below.
      pen.inside(stand, () => {
        const from = y - size * 0.1
        pen.rect(x - size, from, size * 2, y + size - from, pen.linear(SNOWLIGHT))
        for (const side of [-1, 1])
          pen.glow(x + side * size * 0.95, y + size * 0.2, size * 0.6, '#ffc98a', 0.34)
      })
      return people.filter(person => !hasShoulders(person, row.foot)).map(heapSnow)
    })
  },
  chooseMedium: style => (style.paint ? style : findMedium('photo')),
}

/** How much smaller all are if a photo cuts through a head: only in the middle of the ball its glass is as straight. */
const SMALLER = 0.76
/** So far from the middle of the ball such a photo ends, in parts of its size. */
const RIM = 1.02

/** On which side a photo cuts through somebody's head. */
function findSawnSide({ heads: [head], photo: { seen } }: Guest): -1 | 1 | undefined {
  if (!head) return undefined
  if (isSawn(seen, head.face, 0)) return -1
  return isSawn(seen, head.face, seen.width - 1) ? 1 : undefined
}

/** Where a photo ends in the middle of a head, the glass does, too. */
function standAtGlass(person: Standing, { x, size }: { x: number; size: number }): Standing {
  const { guest, place, chin } = person
  const side = findSawnSide(guest)
  if (!side) return person
  const end = place.x + (side > 0 ? guest.photo.seen.width * place.scale : 0)
  const aside = side * Math.max(0, side * (x + side * size * RIM - end))
  return { ...person, place: { ...place, x: place.x + aside }, chin: [chin[0] + aside, chin[1]] }
}

/** Shoulders are so wide at the least, in lengths from the eyes to the chin. */
const SHOULDERS = 1.5

/** Whether more than a neck reaches down to the snow. */
function hasShoulders({ guest, place, chin, face }: Standing, foot: number): boolean {
  const { width, height, figure } = guest.photo.seen
  const row = Math.min(height - 1, Math.round((foot - place.y) / place.scale) - 1)
  const line = figure.subarray(row * width, (row + 1) * width)
  const near = line.filter(
    (cover, column) => cover > 0.5 && Math.abs(place.x + column * place.scale - chin[0]) < face * SHOULDERS,
  )
  return near.length * place.scale > face * SHOULDERS
}

const heapSnow = ({ chin: [x, y], face }: Standing): Heap => ({ x, y: y + face * 0.42, wide: face * 2.1 })
