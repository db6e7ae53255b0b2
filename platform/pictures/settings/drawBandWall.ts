import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { drawParapet } from '../places/sunsetRoof'
import { drawGuitar, drawViolin } from '../words/people/tools/music'

/** Where the low wall begins that everybody stands behind, in parts of the height. */
export const WALL = 0.87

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

/** The wall in front of a band, with the instrument of each of these seats. Whoever only listens has none. */
export function drawBandWall(scene: Scene, seats: number[]) {
  const { pen, width, height } = scene
  drawParapet(scene, WALL)
  const room = width / seats.length
  for (const [index, seat] of seats.entries())
    if (INSTRUMENTS[seat])
      layDown(pen, INSTRUMENTS[seat], { x: room * (index + 0.5), y: height * 0.895, room })
}

function layDown(pen: Pen, instrument: Instrument, { x, y, room }: { x: number; y: number; room: number }) {
  const scale = Math.min(190, room * 0.96) / instrument.long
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
