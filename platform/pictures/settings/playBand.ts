import { treatments } from '../../sight/treatments/treatments'
import { comeAlong } from '../guests/comeAlong'
import { layFigure } from '../guests/placeGuest'
import { standTogether } from '../guests/standTogether'
import type { Pen } from '../kit/Pen'
import { findMedium } from '../media/findMedium'
import { drawBulbs, drawParapet, drawSunsetCity } from '../places/sunsetRoof'
import { drawGuitar, drawViolin } from '../words/people/tools/music'
import type { Group } from './Group'

/** Where the low wall begins that everybody stands behind, in parts of the height. */
const WALL = 0.87

type Instrument = {
  draw: (pen: Pen) => void
  /** Its middle, its length, and how far it has to turn to lie. */
  x: number
  y: number
  long: number
  turn: number
}

/** In the order of the seats. */
const INSTRUMENTS: Instrument[] = [
  { draw: drawTrumpet, x: 8, y: 85, long: 215, turn: 8 },
  { draw: drawViolin, x: 110, y: 26, long: 190, turn: -20 },
  { draw: pen => drawGuitar(pen), x: 30, y: 155, long: 330, turn: 20 },
  { draw: drawAccordion, x: 0, y: 113, long: 330, turn: -3 },
]

/** The last light of the day, from behind everybody. */
const SUNSET = { tint: [1.06, 0.95, 0.84], rim: '#ffc27a', strength: 0.45 } as const

/** Before the first song: everybody stands as they came, and their instruments lie in front of them on the wall. */
export const playBand: Group = {
  dress: photo => comeAlong(photo, SUNSET),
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
        face: height * 0.2,
      },
    )
    for (const { figure, place } of people) layFigure(pen, figure, place)
    drawParapet(scene, WALL)
    const room = width / band.length
    for (const [index, { seat }] of band.entries()) {
      const place = { x: room * (index + 0.5), y: height * 0.925, room }
      layDown(pen, INSTRUMENTS[seat % INSTRUMENTS.length], place)
    }
  },
  chooseMedium: style => (style.paint && style.paint !== treatments.oil ? style : findMedium('fineOil')),
}

function layDown(pen: Pen, instrument: Instrument, { x, y, room }: { x: number; y: number; room: number }) {
  const scale = Math.min(130, room * 0.66) / instrument.long
  pen.shadow(x, y + 8, room * 0.34, 0.6)
  pen.place({ x, y, scale, turn: instrument.turn }, () =>
    pen.place({ x: -instrument.x, y: -instrument.y }, () => instrument.draw(pen)),
  )
}

/** Lies in both hands, the bell to the right. */
function drawTrumpet(pen: Pen) {
  pen.place({ x: -96, y: 112, turn: -14 }, () => {
    pen.line('M0 0H150', '#b9821f', 13)
    pen.line('M0 -2H150', '#f0c04a', 8)
    pen.rect(42, -20, 62, 40, 'none', { rx: 19, stroke: '#d9a233', 'stroke-width': 8 })
    for (const x of [58, 74, 90]) pen.rect(x - 5, -34, 10, 34, '#f6d98a', { rx: 4 })
    pen.path('M140 -8C176 -10 190 -20 204 -36V36C190 20 176 10 140 8Z', '#f2c85a')
    pen.ellipse(204, 0, 9, 36, '#b9821f')
  })
}

function drawAccordion(pen: Pen) {
  pen.path('M-62 62C-30 50 30 50 62 62V166C30 156 -30 156 -62 166Z', '#3a2226')
  for (let x = -56; x <= 56; x += 14) {
    pen.path(
      `M${x - 6} 60L${x} 55L${x + 6} 60V164L${x} 159L${x - 6} 164Z`,
      pen.linear(['#d8525a', '#8f1f2a'], 1, 0),
    )
  }
  for (const side of [-1, 1]) {
    pen.rect(side * 84 - 24, 52, 48, 122, pen.linear(['#c93a44', '#7a1822'], 1, 0.4), { rx: 9 })
    pen.rect(side * 84 - 18, 58, 36, 3, '#f0d9a0')
  }
  for (let y = 68; y < 168; y += 13) {
    pen.rect(80, y, 26, 11, '#fbf5e8', { rx: 1.5 })
    pen.circle(-90, y + 5, 3.6, '#f6ead0')
    pen.circle(-77, y + 5, 3.6, '#f6ead0')
  }
}
