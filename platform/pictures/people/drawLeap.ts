import type { Point } from '../../sight/Seen'
import { type Colour, darken, lighten, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Person } from './describePerson'
import { drawPattern } from './outfits'

const SHIRT =
  'M-17 -207C-33 -204 -46 -199 -51 -188C-46 -160 -39 -130 -39 -100C-16 -92 16 -92 39 -100C39 -130 46 -160 51 -188C46 -199 33 -204 17 -207C8 -194 -8 -194 -17 -207Z'
const WHITE = '#fbf7ee'

/** Where the foot meets the ball. */
export const KICK: Point = [139, -142]

const BACK_LEG: Leg = [
  [-17, -108],
  [-42, -54],
  [-88, -48],
]
const KICKING_LEG: Leg = [
  [18, -106],
  [74, -88],
  [116, -122],
]

/** Somebody in a team's kit in mid-air, one foot at the ball. The neck is at (0, -206), the ground somewhere below. */
export function drawLeap(pen: Pen, person: Person) {
  const { cloth } = person
  // Pale arms would get lost among the rays.
  const [skin, shade] = [0.1, 0.26].map(share => mix(person.skin, '#7a3a22', share))
  drawLeg(pen, BACK_LEG, { cloth: darken(cloth, 0.2), skin: shade, turn: 128 })
  drawArm(
    pen,
    [
      [43, -186],
      [76, -190],
      [104, -214],
    ],
    { cloth: darken(cloth, 0.16), skin: shade },
  )
  drawLeg(pen, KICKING_LEG, { cloth, skin, turn: -50 })
  drawShorts(pen, BACK_LEG, darken(WHITE, 0.12))
  drawShorts(pen, KICKING_LEG, WHITE)
  pen.drape(() => {
    pen.path(SHIRT, cloth)
    pen.place({ clip: SHIRT }, () =>
      pen.place({ x: -75, y: -216, scale: 0.5 }, () => drawPattern(pen, person, 0, 300)),
    )
  })
  pen.place({ clip: SHIRT }, () =>
    pen.path('M14 -210H70V-80H20C30 -120 8 -160 14 -210Z', darken(cloth, 0.5), { opacity: 0.2 }),
  )
  drawArm(
    pen,
    [
      [-43, -186],
      [-76, -178],
      [-104, -200],
    ],
    { cloth: lighten(cloth, 0.06), skin },
  )
  pen.line('M-18 -206C-9 -191 9 -191 18 -206', lighten(cloth, 0.75), 4)
}

/** One leg of the shorts, from the waist to above the knee. */
function drawShorts(pen: Pen, [hip, knee]: Leg, colour: Colour) {
  const [first, second] = across(between(hip, knee, 0.68), [hip, knee], 42)
  const [outer, inner] = hip[0] < 0 ? ['-38 -106', '6 -94'] : ['38 -112', '-6 -94']
  const shape =
    hip[0] < 0 ? `M${outer}L${first}L${second}L${inner}Z` : `M${outer}L${second}L${first}L${inner}Z`
  pen.path(shape, colour)
  pen.line(`M${first}L${second}`, darken(colour, 0.3), 2)
}

type Leg = [hip: Point, knee: Point, ankle: Point]
type Look = { cloth: Colour; skin: Colour }

/** From the shoulder over the elbow to the hand. */
function drawArm(pen: Pen, [shoulder, elbow, hand]: [Point, Point, Point], { cloth, skin }: Look) {
  taper(pen, [shoulder, elbow], [17, 14], skin)
  taper(pen, [elbow, hand], [14, 9], skin)
  taper(pen, [shoulder, between(shoulder, elbow, 0.62)], [27, 25], cloth)
  const [x, y] = between(elbow, hand, 1.12)
  pen.circle(x, y, 7.6, skin)
  const inwards = hand[0] < 0 ? 1 : -1
  pen.line(
    `M${x} ${y}l${inwards * 9} ${-5}M${x} ${y - 2}l${inwards * 2} ${-13}M${x} ${y}l${inwards * -6} ${-11}`,
    skin,
    5,
  )
}

/** From the hip over the knee to the ankle; the boot points where `turn` says. */
function drawLeg(pen: Pen, [hip, knee, ankle]: Leg, { cloth, skin, turn }: Look & { turn: number }) {
  taper(pen, [hip, knee], [33, 23], skin)
  taper(pen, [knee, ankle], [23, 13], skin)
  taper(pen, [between(knee, ankle, 0.3), ankle], [24, 15], cloth)
  const [first, second] = across(between(knee, ankle, 0.3), [knee, ankle], 25)
  pen.line(`M${first}L${second}`, WHITE, 5, { 'stroke-linecap': 'butt' })
  pen.place({ x: ankle[0], y: ankle[1], turn }, () => {
    pen.path('M-10 -9C-4 -13 8 -10 14 -4C24 -2 33 1 34 8C34 12 -8 12 -11 9Z', '#241d22')
    pen.line('M-8 11H32', WHITE, 2.6)
    pen.line('M8 -5L13 2M13 -3L18 3', WHITE, 1.6)
  })
}

const between = ([x, y]: Point, [toX, toY]: Point, share: number): Point => [
  x + (toX - x) * share,
  y + (toY - y) * share,
]

/** Both ends of a line across a limb. */
function across([x, y]: Point, [from, to]: [Point, Point], width: number): [string, string] {
  const [dx, dy] = [to[0] - from[0], to[1] - from[1]]
  const share = width / 2 / Math.max(1, Math.hypot(dx, dy))
  return [`${x - dy * share} ${y + dx * share}`, `${x + dy * share} ${y - dx * share}`]
}

/** A limb that gets thinner, round at both ends. */
function taper(pen: Pen, [from, to]: [Point, Point], [thick, thin]: [number, number], colour: Colour) {
  const [start, last] = across(from, [from, to], thick)
  const [first, end] = across(to, [from, to], thin)
  const arc = (width: number) => `A${width / 2} ${width / 2} 0 0 1 `
  pen.path(`M${start}${arc(thick)}${last}L${end}${arc(thin)}${first}Z`, colour, {
    stroke: darken(colour, 0.5),
    'stroke-width': 1.6,
  })
}
