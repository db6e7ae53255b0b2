import { comeAlong } from '../guests/comeAlong'
import { layFigure } from '../guests/placeGuest'
import { standTogether } from '../guests/standTogether'
import { findMedium } from '../media/findMedium'
import { drawEveningTable, drawSnowGlobe } from '../places/snowGlobe'
import type { Group } from './Group'

/** Snow lights people from all sides. */
const WINTER = { tint: [0.97, 0.98, 1.04], rim: '#d5e4ff', strength: 0.4 } as const

/** Two people under glass, as they came. */
export const shakeGlobe: Group = {
  dress: photo => comeAlong(photo, WINTER),
  draw: scene => {
    const { pen, guests } = scene
    drawEveningTable(scene)
    pen.startFigure()
    drawSnowGlobe(scene, ({ x, y, size }) => {
      const row = { x, width: size * 1.86, foot: y + size * 0.7, height: size * 1.5, face: size * 0.34 }
      for (const { figure, place } of standTogether(guests, row)) layFigure(pen, figure, place)
    })
  },
  chooseMedium: style => (style.paint ? style : findMedium('photo')),
}
