import type { Photo } from '../../sight/Seen'
import { cutAlongHair } from '../guests/clearRims'
import { comeAlong } from '../guests/comeAlong'
import { leaveFoot } from '../guests/leaveFoot'
import { keepOne } from '../guests/partPeople'
import { layFigure } from '../guests/placeGuest'
import { type Standing, standTogether } from '../guests/standTogether'
import { completeCrown } from '../heads/completeCrown'
import { completeSide } from '../heads/completeSide'
import type { Colour } from '../kit/colours'
import { findMedium } from '../media/findMedium'
import { drawEveningTable, drawSnowGlobe, type Heap } from '../places/snowGlobe'
import type { Group } from './Group'

/** A blue night, and behind everybody the windows of a village. */
const WINTER = { tint: [0.95, 0.94, 1], rim: '#ffd9a6', strength: 0.4 } as const

const SNOWLIGHT: [Colour, number][] = [
  ['#b9cdf5', 0],
  ['#b9cdf5', 0.04],
  ['#dfe9ff', 0.4],
]

/** Two people under glass, as they came. */
export const shakeGlobe: Group = {
  dress: async photo => comeAlong(photo.seen.faces.length ? await comeWhole(photo) : photo, WINTER),
  draw: scene => {
    const { pen, guests } = scene
    drawEveningTable(scene)
    pen.startFigure()
    drawSnowGlobe(scene, ({ x, y, size }) => {
      const row = { x, width: size * 1.96, foot: y + size * 0.75, height: size * 1.45, face: size * 0.36 }
      const people = standTogether(guests, { ...row, isClose: true })
      const stand = () => {
        for (const { figure, place } of people) layFigure(pen, figure, place)
      }
      stand()
      // Windows shine from behind and beside them, snow from below.
      pen.inside(stand, () => {
        const from = y + size * 0.2
        pen.rect(x - size, from, size * 2, y + size - from, pen.linear(SNOWLIGHT))
        for (const side of [-1, 1])
          pen.glow(x + side * size * 0.95, y + size * 0.2, size * 0.6, '#ffc98a', 0.2)
      })
      return people.filter(person => !hasShoulders(person, row.foot)).map(heapSnow)
    })
  },
  chooseMedium: style => (style.paint ? style : findMedium('photo')),
}

/** Nothing of the place where somebody was comes along, and their hair is whole. */
const comeWhole = async (photo: Photo) =>
  completeSide(await completeCrown(cutAlongHair(leaveFoot(keepOne(photo)))))

/** So far shoulders reach to each side, and a neck is no wider than this, in lengths from the eyes to the chin. */
const [SHOULDERS, NECK] = [1.5, 0.95]

/** Whether more than a neck reaches down to the snow. */
function hasShoulders({ guest, place, chin, face }: Standing, foot: number): boolean {
  const { width, height, figure } = guest.photo.seen
  const row = Math.min(height - 1, Math.round((foot - place.y) / place.scale) - 1)
  const line = figure.subarray(row * width, (row + 1) * width)
  const near = line.filter(
    (cover, column) => cover > 0.5 && Math.abs(place.x + column * place.scale - chin[0]) < face * SHOULDERS,
  )
  return near.length * place.scale > face * NECK
}

const heapSnow = ({ chin: [x, y], face }: Standing): Heap => ({ x, y: y + face * 0.42, wide: face * 2.1 })
