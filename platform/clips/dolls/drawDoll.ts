import { SHIRT } from '../../pictures/guests/ownClothes'
import { type Colour, darken, lighten } from '../../pictures/kit/colours'
import type { Pen, Sheet } from '../../pictures/kit/Pen'
import type { Box, Point } from '../../sight/Seen'
import type { Pose } from './Pose'

/** Somebody of paper: their own head on a body with joints. */
export type Doll = {
  /** With its white edge; the box is measured from the chin, in lengths from there to the eyes. */
  head: Sheet
  /** The same with closed eyes. */
  blinking?: Sheet
  box: Box
  /** An oval around the face alone. */
  face?: Box
  /** Their own, if the photo shows it. */
  shirt?: Sheet
  /** Of the same cloth, without what is on a chest. */
  sleeves?: Sheet
  skin: Colour
  cloth: Colour
  trousers: Colour
  shoes: Colour
  /** Paws, and a tail. */
  isPet?: boolean
  /** There is nothing but what stands for the head; its box is measured from the feet, in units of dolls. */
  isWhole?: boolean
  /** A helmet around the head. */
  isAstronaut?: boolean
}

const LEG = 43
const ARM = 31
const HIPS = 12
const SHOULDERS = 26
const TORSO = 60
/** From the chin to the eyes. */
const FACE = 42
/** How far a chin is above the collar of people, and how wide the neck between them. */
const NECK = { long: 5, wide: 19 }
const EDGE = 2.2
/** Thinner than an arm, and lower than elbows are: nobody has three. */
const TAIL = 9
/** How far cloth reaches across a bent joint, in parts of an arm. */
const CROOK = 0.55
/** Nobody is seen from the edge, and paper turns over in a moment. */
const [THINNEST, SWIFT] = [0.5, 0.25]
export const PAPER = '#fffaf0'

type Limb = { d: string; end: Point; joint: Point; crook: string }

/** How wide heads are at the most, with all of their hair, and how high they rise above the chin. */
const MOST = { width: 100, height: 108 }

/** From the chin to the eyes, or less if there is much hair. */
const faceOf = ({ box, isPet }: Doll) =>
  isPet ? FACE : Math.min(FACE, MOST.width / box.width, MOST.height / -box.y)

/** How high a doll is that stands. */
export const heightOf = (doll: Doll) =>
  doll.isWhole ? doll.box.height : LEG * 2 + TORSO + 10 - doll.box.y * faceOf(doll)

/** Where the strings end that go from both shoulders and both hands, and whether these hold theirs or hang from them. */
type Strings = { shoulders: Point[][]; hands: Point[][]; colour?: Colour; areHeld?: boolean }

/** Draws a doll that stands at (0, 0). */
export function drawDoll(pen: Pen, doll: Doll, pose: Pose, strings?: Strings) {
  const scale = Math.sign(pose.turn) * Math.max(THINNEST, Math.abs(pose.turn) ** SWIFT)
  pen.place({ x: pose.x, y: -pose.hop, scale, scaleY: 1 }, () => {
    if (doll.isWhole) drawWhole(pen, doll, pose, strings)
    else drawPieces(pen, doll, pose, strings)
  })
}

function drawWhole(pen: Pen, { head, box }: Doll, pose: Pose, strings?: Strings) {
  for (const [side, ends] of (strings?.hands ?? []).entries())
    for (const [x, y] of ends)
      pen.line(
        `M${x - pose.x} ${y + pose.hop}L${(side - 0.5) * box.width * 0.4} ${-box.height * 0.7}`,
        strings?.colour ?? '#fff6e3',
        1.1,
      )
  pen.place({ turn: pose.lean * 1.4 }, () => pen.picture(head, box))
}

function drawPieces(pen: Pen, doll: Doll, pose: Pose, strings?: Strings) {
  const { skin, cloth, trousers } = doll
  const hip: Point = [pose.hips, pose.sink - LEG * 2 - 8]
  const angle = (pose.lean * Math.PI) / 180
  const up = (x: number, y: number): Point => [
    hip[0] + x * Math.cos(angle) + y * Math.sin(angle),
    hip[1] + x * Math.sin(angle) - y * Math.cos(angle),
  ]
  const sides = [-1, 1] as const
  const legs = sides.map((side, index) => {
    const [out, high] = pose.feet[index]
    const from: Point = [hip[0] + side * HIPS, hip[1]]
    return bend(from, [side * out, -high - 8], LEG, pose.stride > 0.5 ? 1 : side)
  })
  const arms = sides.map((side, index) => {
    const [out, high] = pose.hands[index]
    const shoulder = up(side * SHOULDERS, TORSO - 8)
    return bend(shoulder, [shoulder[0] + side * out, shoulder[1] - high], ARM, high > 0 ? -side : side)
  })
  const hasPaws = doll.isPet || doll.isAstronaut
  const [neck, tilt] = [up(0, TORSO + (hasPaws ? 2 : 4 + NECK.long)), pose.lean + pose.nod]
  const throat = `M${neck[0]} ${neck[1] - 8}L${up(0, TORSO - 6).join(' ')}`
  const torso = `M-29 -${TORSO - 6}Q-16 -${TORSO + 4} 0 -${TORSO + 4}Q16 -${TORSO + 4} 29 -${TORSO - 6}Q28 -30 25 6Q0 13 -25 6Q-28 -30 -29 -${TORSO - 6}Z`
  const placeTorso = (draw: () => void) => pen.place({ x: hip[0], y: hip[1], turn: pose.lean }, draw)
  const placeHead = (draw: () => void) => pen.place({ x: neck[0], y: neck[1], turn: tilt }, draw)

  const tie = (places: Point[], ends: Point[][] = []) => {
    for (const [index, [x, y]] of places.entries())
      for (const [toX, toY] of ends[index] ?? [])
        pen.line(`M${toX - pose.x} ${toY + pose.hop}L${x} ${y}`, strings?.colour ?? '#fff6e3', 1.1)
  }
  tie([up(-SHOULDERS + 4, TORSO), up(SHOULDERS - 4, TORSO)], strings?.shoulders)

  const areHeld = Boolean(strings?.areHeld) && !hasPaws
  const hand = areHeld ? FIST : HAND
  if (areHeld) tie(arms.map(palmOf), strings?.hands)
  const tail =
    doll.isPet &&
    !doll.isAstronaut &&
    `M${hip[0] + 14} ${hip[1]}q22 ${26 + pose.lean} 38 ${12 + pose.nod}q10 -8 16 2`
  // One white edge goes around all of it.
  pen.withoutLight(() => {
    if (tail) pen.line(tail, PAPER, TAIL + EDGE * 2)
    for (const { d, end } of legs) {
      pen.line(d, PAPER, 21 + EDGE * 2)
      pen.path(shoeAt(...end, EDGE), PAPER)
    }
    placeTorso(() => pen.line(torso, PAPER, EDGE * 2))
    pen.line(throat, PAPER, NECK.wide + EDGE * 2)
    for (const { d, end } of arms) {
      pen.line(d, PAPER, 17 + EDGE * 2)
      pen.circle(end[0], end[1], 9 + EDGE, PAPER)
    }
    if (!hasPaws) for (const arm of arms) placeHand(pen, arm, () => pen.line(hand, PAPER, EDGE * 2))
  })
  if (tail) pen.line(tail, darken(cloth, 0.16), TAIL)
  for (const [index, { d, end }] of legs.entries()) {
    const cloth = index ? trousers : darken(trousers, 0.14)
    pen.line(d, cloth, 21)
    drawShoe(pen, end, doll)
  }
  pen.line(throat, darken(skin, 0.16), NECK.wide)
  placeTorso(() => {
    pen.path(torso, pen.linear([lighten(cloth, 0.1), cloth, darken(cloth, 0.18)], 0.5, 1))
    if (doll.shirt) {
      const { shirt } = doll
      pen.place({ clip: torso }, () => pen.picture(shirt, { x: -32, y: -TORSO - 4, ...SHIRT }))
    } else if (doll.isAstronaut) drawPack(pen)
    else if (doll.isPet) {
      pen.ellipse(0, -TORSO / 2 + 4, 17, 25, lighten(cloth, 0.4))
      pen.path(`M-25 -${TORSO + 1}Q0 -${TORSO - 12} 25 -${TORSO + 1}L0 -${TORSO - 34}Z`, '#d9382f')
    } else pen.path(`M-13 -${TORSO + 3}Q0 -${TORSO - 14} 13 -${TORSO + 3}Z`, darken(skin, 0.1))
  })
  if (doll.isAstronaut) placeHead(() => (doll.isPet ? drawBall(pen, doll) : drawHelmet(pen, doll)))
  for (const arm of arms) {
    const { d, end, joint } = arm
    pen.line(d, '#1a0f33', 19, { opacity: 0.16, transform: 'translate(1 2)' })
    if (!hasPaws)
      placeHand(pen, arm, () => {
        pen.path(hand, skin)
        pen.line(areHeld ? GRIP : 'M-2.6 12V17M2.2 12V17', darken(skin, 0.3), 0.9)
      })
    const drawSleeve = () => {
      pen.line(d, lighten(cloth, 0.05), 17)
      pen.withoutLight(() => pen.path(arm.crook, lighten(cloth, 0.05)))
    }
    drawSleeve()
    if (doll.sleeves) drawCuffs(pen, doll.sleeves, arm, drawSleeve)
    if (hasPaws) pen.circle(end[0], end[1], 9, skin)
    drawPin(pen, joint)
  }
  if (!doll.isAstronaut) placeHead(() => layHead(pen, doll, faceOf(doll)))
  if (!areHeld)
    tie(
      arms.map(({ end }) => end),
      strings?.hands,
    )
}

/** Sleeves are of the same cloth, a little darker than what lies in the light. */
function drawCuffs(pen: Pen, cloth: Sheet, { joint: [x, y] }: Limb, drawSleeve: () => void) {
  const [width, height] = [SHIRT.width * 1.5, SHIRT.height * 1.5]
  const box = { x: x - width / 2, y: y - height / 2, width, height }
  const shape = () => {
    // Lines count for nothing where a shape is measured: without this it would end amid the cloth.
    pen.rect(box.x, box.y, width, height, 'none')
    drawSleeve()
  }
  pen.inside(shape, () => {
    pen.picture(cloth, box)
    pen.rect(box.x, box.y, width, height, '#1a1030', { opacity: 0.1 })
  })
}

const layHead = (pen: Pen, { head, box }: Doll, face: number) =>
  pen.picture(head, { x: box.x * face, y: box.y * face, width: box.width * face, height: box.height * face })

/** How large a face is behind a visor, and where the middle of that is above the chin. */
const BEHIND_GLASS = { face: 46, middle: -32 }

/** A white shell, and the dark inside of it in which a face is lit. */
function drawHelmet(pen: Pen, doll: Doll) {
  const { face, middle } = BEHIND_GLASS
  const [wide, tall] = [49, 45]
  const visor = `M${-wide} ${middle}C${-wide} ${middle - tall * 1.24} ${wide} ${middle - tall * 1.24} ${wide} ${middle}C${wide} ${middle + tall * 1.24} ${-wide} ${middle + tall * 1.24} ${-wide} ${middle}Z`
  pen.withoutLight(() => {
    pen.ellipse(0, middle + tall + 11, wide * 0.74, 11, '#9aa5b8')
    for (const side of [-1, 1]) pen.rect(side * (wide + 8) - 7, middle - 15, 14, 30, '#aeb8c8', { rx: 6 })
    pen.ellipse(
      0,
      middle,
      wide + 11,
      tall + 13,
      pen.radial(['#ffffff', '#eef2f7', '#b4c0d2'], 0.36, 0.26, 0.8),
    )
    pen.path(visor, '#141b33')
    pen.place({ clip: visor }, () => {
      pen.glow(0, middle, wide * 1.2, '#6f8fd0', 0.7)
      drawHood(pen, doll, face, middle)
      pen.path(
        visor,
        pen.radial(
          [
            ['#0b1024', 0],
            ['#0b1024', 0],
            ['#0b1024', 0.62],
          ],
          0.5,
          0.46,
          0.6,
        ),
      )
    })
    pen.path(visor, 'none', { stroke: '#d9a441', 'stroke-width': 3.2 })
    const bow = (reach: number) => `A${wide * reach} ${tall * reach} 0 0 1`
    pen.line(
      `M${-wide * 0.78} ${middle - tall * 0.2}${bow(0.84)} ${-wide * 0.34} ${middle - tall * 0.74}`,
      '#ffffff',
      4.6,
      { opacity: 0.75 },
    )
  })
}

/** Under a helmet one wears a soft hood, with a phone at each ear. */
function drawHood(pen: Pen, doll: Doll, scale: number, middle: number) {
  const { x, y, width, height } = doll.face ?? doll.box
  const [half, tall] = [(width * scale) / 2, (height * scale) / 2]
  pen.place({ x: -(x + width / 2) * scale, y: middle - (y + height / 2) * scale + 1 }, () => {
    const [left, top] = [(x + width / 2) * scale, (y + height / 2) * scale]
    const white = pen.radial(['#ffffff', '#e6eaf1', '#a9b3c6'], 0.4, 0.3, 0.75)
    pen.ellipse(left, top, half + 11, tall + 10, white)
    pen.line(`M${left} ${top - tall - 9}V${top - tall + 4}`, '#6d4a34', 9)
    for (const side of [-1, 1]) pen.ellipse(left + side * (half + 7), top + 3, 7, 12, '#6d4a34')
    pen.ellipse(left, top, half + 2, tall + 2, '#8d97aa')
    const oval = `M${left - half} ${top}a${half} ${tall} 0 1 0 ${half * 2} 0a${half} ${tall} 0 1 0 ${-half * 2} 0Z`
    pen.path(oval, darken(doll.skin, 0.3))
    pen.place({ clip: oval }, () => {
      layHead(pen, doll, scale)
      pen.path(
        oval,
        pen.radial([
          ['#1a1330', 0],
          ['#1a1330', 0],
          ['#1a1330', 0.08],
          ['#1a1330', 0.55],
        ]),
      )
    })
  })
}

/** Ears of any size fit into a ball of glass. */
function drawBall(pen: Pen, doll: Doll) {
  const [left, top, width, height] = [doll.box.x, doll.box.y, doll.box.width, doll.box.height].map(
    side => side * FACE,
  )
  const [x, y] = [left + width / 2, top + height / 2 + 4]
  const radius = Math.max(62, height * 0.56, width * 0.56)
  pen.withoutLight(() => {
    pen.ellipse(x, y + radius * 0.9, radius * 0.62, 11, '#aab2c0')
    pen.circle(x, y, radius, pen.radial(['#33507f', '#16264a'], 0.4, 0.3, 0.8))
    layHead(pen, doll, FACE)
    // The chest is inside the suit.
    pen.ellipse(x, y + radius * 0.92, radius * 0.7, radius * 0.26, pen.linear(['#eef2f8', '#9aa4b6']))
    pen.ellipse(x, y + radius * 0.84, radius * 0.58, radius * 0.1, '#7f8a9e')
    pen.circle(
      x,
      y,
      radius,
      pen.radial([
        ['#dff0ff', 0],
        ['#dff0ff', 0],
        ['#cfe6ff', 0.08],
        ['#a9d0ff', 0.42],
      ]),
    )
    pen.circle(x, y, radius, 'none', { stroke: '#f4f9ff', 'stroke-width': 3 })
    const at = (angle: number) =>
      `${x + Math.cos(angle) * radius * 0.84} ${y + Math.sin(angle) * radius * 0.84}`
    const bow = radius * 0.84
    pen.line(`M${at(3.5)}A${bow} ${bow} 0 0 1 ${at(4.2)}`, '#ffffff', radius * 0.08, { opacity: 0.75 })
  })
}

/** Lamps and a hose on a chest. */
function drawPack(pen: Pen) {
  pen.rect(-16, -TORSO + 18, 32, 22, '#c3cad6', { rx: 4 })
  for (const [x, colour] of [
    [-8, '#e5484d'],
    [0, '#ffd23f'],
    [8, '#3fa577'],
  ] as const)
    pen.circle(x, -TORSO + 29, 2.8, colour)
}

/** Fingers and a thumb, below a wrist at (0, 0). */
const HAND = 'M-6 2L-7 12Q-7 20 0 20Q7 20 7 13L7.5 11Q13 11 13.5 5Q13 2 10.5 3Q9 6 6.5 4L6 2Z'

/** A hand that closes around something, and the lines between its fingers. */
const FIST = 'M-6 1Q-10 6 -9 12Q-8 18 0 18Q8 18 9 12Q10 6 6 1Z'
const GRIP = 'M-8 8.5H5M-8 12H4M-6.5 15.2H3M5 5Q8.5 9 4.5 13'
/** How far the middle of a fist is from the wrist. */
const PALM = 11

function palmOf({ joint, end: [x, y] }: Limb): Point {
  const length = Math.hypot(x - joint[0], y - joint[1])
  return [x + ((x - joint[0]) / length) * PALM, y + ((y - joint[1]) / length) * PALM]
}

function placeHand(pen: Pen, { joint, end: [x, y] }: Limb, draw: () => void) {
  const turn = (Math.atan2(y - joint[1], x - joint[0]) * 180) / Math.PI - 90
  // Thumbs point to the body.
  pen.place({ x, y, turn, scale: x < joint[0] ? 1.15 : -1.15, scaleY: 1.15 }, draw)
}

/** Seen from the front, with a white toe. */
function drawShoe(pen: Pen, [x, y]: Point, { shoes }: Doll) {
  pen.path(shoeAt(x, y, 0), shoes)
  pen.path(
    `M${x - 11} ${y + 10}Q${x - 13} ${y + 1} ${x} ${y + 1}Q${x + 13} ${y + 1} ${x + 11} ${y + 10}Z`,
    PAPER,
  )
}

const shoeAt = (x: number, y: number, edge: number) =>
  `M${x - 10} ${y + 10 + edge}Q${x - 14 - edge} ${y + 10 + edge} ${x - 14 - edge} ${y + 5}Q${x - 13 - edge} ${y - 8 - edge} ${x} ${y - 8 - edge}Q${x + 13 + edge} ${y - 8 - edge} ${x + 14 + edge} ${y + 5}Q${x + 14 + edge} ${y + 10 + edge} ${x + 10} ${y + 10 + edge}Z`

/** What holds two pieces of paper together. */
function drawPin(pen: Pen, [x, y]: Point) {
  pen.circle(x, y, 2.6, '#d9a441')
}

/** Two pieces of the same length from one place towards another, with the joint between them on the given side. */
function bend([x, y]: Point, [toX, toY]: Point, length: number, side: number): Limb {
  const away = Math.max(1, Math.hypot(toX - x, toY - y))
  const reach = Math.min(away, length * 1.99)
  const [ux, uy] = [(toX - x) / away, (toY - y) / away]
  const end: Point = [x + ux * reach, y + uy * reach]
  const out = Math.sqrt(length ** 2 - (reach / 2) ** 2) * side
  const joint: Point = [x + (ux * reach) / 2 + uy * out, y + (uy * reach) / 2 - ux * out]
  // Cloth fills the inside of a joint.
  const near = ([atX, atY]: Point) =>
    `${joint[0] + (atX - joint[0]) * CROOK} ${joint[1] + (atY - joint[1]) * CROOK}`
  const crook = `M${joint.join(' ')}L${near([x, y])}L${near(end)}Z`
  return { d: `M${x} ${y}L${joint.join(' ')}L${end.join(' ')}`, end, joint, crook }
}
