import type { Photo } from '../../sight/Seen'
import { sitAlone } from '../guests/sitAlone'
import { type Colour, darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import type { Person } from '../people/describePerson'
import { drawPortrait } from '../people/faces'
import { drawPlace } from '../places/drawPlace'
import type { Actor } from '../words/cast/Actor'
import { invitePerson, perform } from '../words/cast/invitePerson'
import type { Act } from '../words/people/Act'
import { drawHand } from '../words/people/drawHand'
import { HAND_ACTS } from '../words/people/handActs'
import { outlineLimb, type Point } from '../words/people/joints'
import { drawGuitar, drawViolin } from '../words/people/tools/music'

/** An instrument in front of the chest, and where the hands hold it; all from the collar bones. */
type Part = { draw: (pen: Pen) => void; hands: [Point, Point] }

const WHITE: Colour = '#e6dfd2'
const TROUSERS = '#3b2c4a'
/** Away from the others, who would hide it, and below a face that somebody gave. */
const TRUMPET: Act = {
  stance: {
    lean: -2,
    hands: [
      { at: [-44, 104], elbow: [-160, 170] },
      { at: [34, 150], elbow: [150, 190] },
    ],
    face: { mouth: 'smile' },
  },
  inFront: pen => pen.place({ x: 96, y: 60, turn: 190 }, () => drawTrumpet(pen)),
}

/** In the order of the seats; whoever comes after them listens. */
const ACTS = [TRUMPET, HAND_ACTS.violin, HAND_ACTS.guitar, HAND_ACTS.violin]

// In units of a portrait.
const APART = 172
const COLLAR: Point = [150, 282]
const REAL_SIZE = 1.35
/** So much of their jackets is seen below where drawn ones end. */
const SHOWN = 78

/** In the order of the seats. */
const PARTS: Part[] = [
  {
    draw: drawTrumpet,
    hands: [
      [-40, 104],
      [30, 86],
    ],
  },
  {
    draw: pen => pen.place({ x: -78, y: 104, turn: -32, scale: 1.15 }, () => drawViolin(pen)),
    hands: [
      [-52, 132],
      [84, 74],
    ],
  },
  {
    draw: pen => pen.place({ x: -4, y: -76 }, () => drawGuitar(pen)),
    hands: [
      [-80, 130],
      [104, 56],
    ],
  },
  {
    draw: pen => pen.place({ x: -6, y: 12, scale: 0.84 }, () => drawAccordion(pen)),
    hands: [
      [-92, 108],
      [88, 108],
    ],
  },
]

/** Their own shoulders, in the white jacket of the band. */
export const dressMusician = (photo: Photo): Promise<Photo> =>
  sitAlone(photo, { outfit: 'suit', cloth: WHITE, hasTie: true })

/** Musicians in white, side by side, as close as in a film. The others play behind them. */
export function playBand(scene: Scene, seats: (Person | undefined)[]) {
  const { pen, width, height, words } = scene
  const band = [...seats.entries()].flatMap(([seat, person]) => (person ? [{ seat, person }] : []))
  drawPlace(scene, words)
  drawOthers(
    scene,
    [...seats.keys()].filter(seat => !seats[seat]),
  )
  pen.startFigure()
  const scale = Math.min(width / (APART * band.length + 80), height / 560)
  const place = (index: number, draw: () => void) => {
    const x = width / 2 + (index - (band.length - 1) / 2) * APART * scale
    const y = height - (SHOWN + (index % 2 ? 0 : -16)) * scale
    pen.place({ x: x - 150 * scale, y: y - 404 * scale, scale }, draw)
  }
  for (const [index, { person }] of band.entries()) place(index, () => drawPortrait(pen, person))
  // Nobody's shoulder hides what the next one plays.
  for (const [index, { seat, person }] of band.entries())
    place(index, () =>
      play(pen, PARTS[seat % PARTS.length], lighten(person.head?.face.skin ?? person.skin, 0.14)),
    )
}

function play(pen: Pen, { draw, hands }: Part, skin: Colour) {
  const [x, y] = COLLAR
  pen.place({ x, y, scale: REAL_SIZE }, () => {
    for (const [index, hand] of hands.entries()) drawForearm(pen, hand, index ? 1 : -1, skin)
    pen.place({ x: 3, y: 8, opacity: 0.25 }, () =>
      pen.recast(['#1a0f20', '#1a0f20'], undefined, () => draw(pen)),
    )
    draw(pen)
  })
}

/** From an elbow beside the body. */
function drawForearm(pen: Pen, hand: Point, side: number, skin: Colour) {
  const elbow: Point = [side * 132, 214]
  const middle: Point = [(elbow[0] + hand[0]) / 2, (elbow[1] + hand[1]) / 2 + 6]
  const sleeve = outlineLimb(elbow, middle, hand, [31, 27, 20])
  const turn = (Math.atan2(hand[1] - elbow[1], hand[0] - elbow[0]) * 180) / Math.PI - 90
  pen.place({ x: hand[0], y: hand[1], turn, scale: 1.3 }, () => drawHand(pen, skin, 'grip', side))
  pen.place({ x: 2, y: 7 }, () => pen.path(sleeve, '#1a0f20', { opacity: 0.22 }))
  pen.drape(() =>
    pen.withoutLight(() => pen.path(sleeve, pen.linear([lighten(WHITE, 0.3), WHITE, darken(WHITE, 0.25)]))),
  )
}

/** Out of focus, between those in front. */
function drawOthers({ pen, width, height }: Scene, seats: number[]) {
  for (const [index, seat] of seats.entries()) {
    const x = width * (0.5 + (index % 2 ? -0.22 : 0.22) * Math.ceil(index / 2))
    const actor = invent(seat)
    pen.place({ x, y: height * 0.97, scale: (height * 0.78) / actor.height }, () =>
      actor.draw(pen, ACTS[seat]),
    )
  }
}

function invent(seat: number): Actor {
  const part = invitePerson({ kind: 'person', name: 'groom', word: 'groom', chance: seat })
  return part.look ? perform(part.noun, { ...part.look, cloth: WHITE, trousers: TROUSERS }) : part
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
