import { comeAlong } from '../guests/comeAlong'
import { layFigure } from '../guests/placeGuest'
import { type Standing, standTogether } from '../guests/standTogether'
import { findMedium } from '../media/findMedium'
import { drawEveningTable, drawSnowGlobe, type Heap } from '../places/snowGlobe'
import type { Group } from './Group'

/** A blue night, and behind everybody the windows of a village. */
const WINTER = { tint: [0.8, 0.83, 0.99], rim: '#ffd9a6', strength: 0.5 } as const

/** Two people under glass, as they came. */
export const shakeGlobe: Group = {
  dress: photo => comeAlong(photo, WINTER),
  draw: scene => {
    const { pen, guests } = scene
    drawEveningTable(scene)
    pen.startFigure()
    drawSnowGlobe(scene, ({ x, y, size }) => {
      const row = { x, width: size * 1.86, foot: y + size * 0.7, height: size * 1.5, face: size * 0.4 }
      const people = standTogether(guests, row)
      for (const { figure, place } of people) layFigure(pen, figure, place)
      return people.filter(person => !hasShoulders(person, row.foot)).map(heapSnow)
    })
  },
  chooseMedium: style => (style.paint ? style : findMedium('photo')),
}

/** Shoulders are so wide at the least, in lengths from the eyes to the chin. */
const SHOULDERS = 2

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

const heapSnow = ({ chin: [x, y], face }: Standing): Heap => ({ x, y: y + face * 0.1, wide: face * 2.1 })
