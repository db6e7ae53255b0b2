import type { Photo, Point } from '../../sight/Seen'
import { sitAlone } from '../guests/sitAlone'
import { type Colour, lighten } from '../kit/colours'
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
import { drawGuitar, drawViolin } from '../words/people/tools/music'

const WHITE = '#f7f2e8'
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
  inFront: pen => pen.place({ x: 66, y: 168, turn: 210 }, () => drawTrumpet(pen)),
}

/** In the order of the seats; whoever comes after them listens. */
const ACTS = [TRUMPET, HAND_ACTS.violin, HAND_ACTS.guitar, HAND_ACTS.violin]

/** Whoever plays in front has a white jacket on, on their own shoulders. */
export const dressMusician = (photo: Photo): Promise<Photo> =>
  sitAlone(photo, { outfit: 'suit', cloth: WHITE, hasTie: true })

type Star = { person: Person; seat: number; x: number; y: number }

/** In units of a portrait. More than two stand shoulder to shoulder. */
function lineUpStars(seats: (Person | undefined)[], { width, height }: Scene) {
  const given = seats.flatMap((person, seat) => (person ? [{ person, seat }] : []))
  const apart = given.length > 2 ? 192 : 236
  const scale = Math.min(width / (apart * given.length + 150), height / 470)
  const stars = given.map((star, index): Star => {
    const x = width / 2 + ((index - (given.length - 1) / 2) * apart - 150) * scale
    return { ...star, x, y: height - 400 * scale }
  })
  return { stars, scale }
}

/** Those who were given stand in front, as close as in a portrait. The others play behind them. */
export function playBand(scene: Scene, seats: (Person | undefined)[]) {
  const { pen, width, height, words } = scene
  drawPlace(scene, words)
  pen.startFigure()
  // They look out between those in front, and beside them.
  const others = Array.from(seats.keys()).filter(seat => !seats[seat])
  for (const [index, seat] of others.entries()) {
    const x = width * (others.length > 1 ? 0.07 + (0.86 * index) / (others.length - 1) : 0.93)
    const actor = invent(seat)
    pen.place({ x, y: height * 0.97, scale: (height * 0.86) / actor.height }, () =>
      actor.draw(pen, ACTS[seat]),
    )
  }
  const { stars, scale } = lineUpStars(seats, scene)
  for (const { person, x, y } of stars) pen.place({ x, y, scale }, () => drawPortrait(pen, person))
  // Nobody's shoulder hides what the next one plays.
  for (const { person, seat, x, y } of stars) {
    const skin = lighten(person.head?.face.skin ?? person.skin, 0.14)
    pen.place({ x, y, scale }, () => INSTRUMENTS[seat % INSTRUMENTS.length](pen, skin))
  }
}

function invent(seat: number): Actor {
  const part = invitePerson({ kind: 'person', name: 'groom', word: 'groom', chance: seat })
  return part.look ? perform(part.noun, { ...part.look, cloth: WHITE, trousers: TROUSERS }) : part
}

/** A sleeve from below the picture, and the hand that holds something at (x, y). */
function reachUp(pen: Pen, skin: Colour, [x, y]: Point, from: number) {
  const turn = (Math.atan2(y - 440, x - from) * 180) / Math.PI - 90
  pen.place({ x, y, turn, scale: 1.25 }, () => {
    drawHand(pen, skin, 'grip', 1)
    pen.path('M-15 0H15L22 -150H-22Z', pen.linear(['#ffffff', '#d9d0c4'], 1, 0))
    pen.line('M-15 -6H15', '#b9ad9e', 4)
  })
}

type Instrument = (pen: Pen, skin: Colour) => void

const holdViolin: Instrument = (pen, skin) => {
  pen.place({ x: 142, y: 384, turn: -46, scale: 1.15 }, () =>
    pen.place({ x: -34, y: -6 }, () => drawViolin(pen)),
  )
  reachUp(pen, skin, [240, 286], 280)
}

/** In the order of the seats, in the space of a portrait. */
const INSTRUMENTS: Instrument[] = [
  (pen, skin) => {
    pen.place({ x: 176, y: 388, turn: 207, scale: 0.9 }, () => drawTrumpet(pen))
    reachUp(pen, skin, [112, 348], 150)
  },
  holdViolin,
  pen => pen.place({ x: 150, y: 212, scale: 0.86 }, () => drawGuitar(pen)),
  holdViolin,
]

/** From the mouthpiece to the right. */
function drawTrumpet(pen: Pen) {
  pen.line('M0 0H150', '#b9821f', 15)
  pen.line('M0 -2H150', '#f0c04a', 9)
  pen.rect(42, -20, 62, 40, 'none', { rx: 19, stroke: '#d9a233', 'stroke-width': 9 })
  for (const x of [58, 74, 90]) pen.rect(x - 5, -34, 10, 34, '#f6d98a', { rx: 4 })
  pen.path('M140 -8C176 -10 190 -24 204 -44V44C190 24 176 10 140 8Z', '#f2c85a')
  pen.ellipse(204, 0, 11, 44, '#b9821f')
}
