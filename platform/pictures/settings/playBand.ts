import { treatments } from '../../sight/treatments/treatments'
import { comeAlong } from '../guests/comeAlong'
import { keepOne } from '../guests/partPeople'
import { layFigure } from '../guests/placeGuest'
import { standTogether } from '../guests/standTogether'
import { findMedium } from '../media/findMedium'
import { drawBulbs, drawSunsetCity } from '../places/sunsetRoof'
import { dressEach } from '../wardrobe/dressAll'
import { drawBandWall, WALL } from './drawBandWall'
import type { Group } from './Group'

/** The last light of the day, from behind everybody. */
const SUNSET = { tint: [1.06, 0.95, 0.84], rim: '#ffc27a', strength: 0.45 } as const

/** Whoever plays together wears the same. */
const UNIFORM = { outfit: 'suit', cloth: '#27606b', hasTie: true } as const

/** Before the first song: everybody stands there, and their instruments lie in front of them on the wall. */
/** Beside each other in suits, heads look larger than alone. */
const HEAD = 1

export const playBand: Group = {
  dress: async photo => {
    const [dressed = photo] = photo.seen.faces.length ? await dressEach(keepOne(photo), UNIFORM, HEAD) : []
    return comeAlong(dressed, SUNSET)
  },
  draw: (scene, seats) => {
    const { pen, width, height, guests } = scene
    drawSunsetCity(scene)
    drawBulbs(scene)
    pen.startFigure()
    const band = seats.flatMap((guest, seat) => (guest < 0 ? [] : { seat, guest: guests[guest] }))
    const people = standTogether(
      band.map(({ guest }) => guest),
      {
        x: width / 2,
        width: width * 1.06,
        foot: height * (WALL + 0.02),
        height: height * 0.8,
        face: height * 0.235,
      },
    )
    for (const { figure, place } of people) layFigure(pen, figure, place)
    drawBandWall(
      scene,
      band.map(({ seat }) => seat),
    )
  },
  chooseMedium: style => (style.paint && style.paint !== treatments.oil ? style : findMedium('fineOil')),
}
