/*
 * Draws one puppet from back to front, in units whose origin is the base of the neck, with y
 * growing downwards: rod, feet, cloth, chest, arms, and the head last. The role chooses the
 * headgear and a few extras, while the gesture turns the head and gives the places the hands reach
 * for. Each arm works out its own elbow from shoulder and hand. A puppet that comes as a whole
 * picture skips all of this, gesture included.
 */
import type { Pen } from '../../pictures/kit/Pen'
import type { Point } from '../../sight/Seen'
import { LIGHT, OPAQUE, THIN } from './leather'
import type { Puppet } from './makePuppets'
import { drawBelly, drawTail, HEADS, type Role } from './roles'

/** From the chin to the eyes. */
const FACE = 55
/**
 * The head shrinks to fit these: a box 2.5 wide would take 137.5 at `FACE`, so its scale drops to
 * 118 / 2.5 = 47.2, or less if it is also tall.
 */
const MOST = { width: 118, height: 114 }

/** How far below the neck the ground is. */
const GROUND = 156

/**
 * The first hand belongs to the arm at x = -44, the second to the one at 44; both are measured
 * from the base of the neck.
 */
type Gesture = { nod: number; hands: [Point, Point] }

const TORSO =
  'M-9 -12C-9 -4 -14 0 -26 2C-42 4 -51 10 -51 17C-51 22 -45 25 -39 25C-37 46 -28 58 -24 74H24C28 58 37 46 39 25C45 25 51 22 51 17C51 10 42 4 26 2C14 0 9 -4 9 -12Z'
/** A cloth around the hips, with an end that curls behind them. */
const SARONG =
  'M-26 75C-34 94 -41 116 -42 143C-36 139 -32 139 -28 145C-23 139 -18 139 -14 145C-9 140 -4 140 0 147C5 140 10 140 14 145C19 139 24 139 28 145C32 140 36 140 40 144C56 150 74 143 78 128C81 116 70 109 64 116C60 121 64 127 69 124C66 134 54 133 47 122C43 104 35 90 26 75Z'
const FOOT = 'M-7 132H7L8 152C16 154 24 156 30 161H-8Z'

/** A figure of carved leather around the base of its neck, with a rod for each hand. */
export function drawPuppet(
  pen: Pen,
  { head, box, hasHat, isWhole }: Puppet,
  role: Role,
  { nod, hands }: Gesture,
) {
  // Here `box` is already in the pen's units, and its y counts from the ground instead of the
  // neck.
  if (isWhole) return pen.picture(head, { ...box, y: GROUND + box.y })
  const shape = (d: string) => pen.path(d, THIN, { stroke: OPAQUE, 'stroke-width': 2.4 })
  drawRod(pen, [0, 70], [0, 330], 4)
  if (role === 'monkey') drawTail(pen)
  for (const x of [-20, 16]) pen.place({ x }, () => shape(FOOT))
  shape(SARONG)
  pen.place({ clip: SARONG }, () => carveCloth(pen))
  // The edge is drawn again because the carving, clipped to this same outline, can cover the inner
  // half of the first stroke.
  pen.line(SARONG, OPAQUE, 2.2)
  shape(TORSO)
  if (role === 'clown') drawBelly(pen)
  else carveChest(pen)
  for (const [index, side] of [-1, 1].entries()) drawArm(pen, [side * 44, 15], hands[index], side)
  // There is room for a crown above any hair.
  const face = Math.min(FACE, MOST.width / box.width, MOST.height / box.height)
  pen.place({ y: -6, turn: nod }, () => {
    const [x, y, width, height] = [box.x, box.y, box.width, box.height].map(side => side * face)
    const wear = () => pen.place({ x: x + width / 2, y: y - 4 }, () => HEADS[role](pen, width, height))
    // A monkey's headgear goes behind its head; for the other roles it goes on top, unless the
    // picture already has a hat.
    if (role === 'monkey') wear()
    pen.picture(head, { x, y: y - 4, width, height })
    if (role !== 'monkey' && !hasHat) wear()
  })
}

/** Four petals around a seed, again and again, between two borders. */
function carveCloth(pen: Pen) {
  for (let row = 0; row < 7; row++)
    for (let column = -5; column < 7; column++) {
      // Odd rows shift by 7, half a column, so that the flowers interlock; what reaches past the
      // cloth is cut off by the caller's clip.
      const [x, y] = [column * 14 + (row % 2) * 7, 92 + row * 9.5]
      for (const turn of [45, 135, 225, 315])
        pen.path('M1.4 0Q3.6 -2.2 6.2 0Q3.6 2.2 1.4 0Z', LIGHT, {
          transform: `translate(${x} ${y}) rotate(${turn})`,
        })
    }
  pen.rect(-60, 74, 120, 9, OPAQUE)
  for (let x = -22; x <= 22; x += 5.5) pen.circle(x, 78.6, 1.5, LIGHT)
  pen.line('M-7 84C-12 104 -12 126 -10 148M7 84C12 104 12 126 10 148', OPAQUE, 2)
}

/** Necklaces in three rows, and straps that cross. */
function carveChest(pen: Pen) {
  pen.line('M-33 24C-14 36 10 52 21 70M33 24C14 36 -10 52 -21 70', OPAQUE, 3.4)
  pen.circle(0, 46, 6.4, OPAQUE)
  for (let turn = 0; turn < 8; turn++)
    pen.circle(Math.cos(turn * 0.785) * 3.8, 46 + Math.sin(turn * 0.785) * 3.8, 0.95, LIGHT)
  for (const [reach, size] of [
    [16, 1.1],
    [22, 1.6],
    [29, 1.2],
  ]) {
    // The step shrinks as the row widens, which keeps the beads about 4.5 apart: 16.25 degrees at
    // a reach of 16, about 9 at 29.
    for (let angle = 18; angle <= 162; angle += 260 / reach) {
      const turn = (angle * Math.PI) / 180
      pen.circle(Math.cos(turn) * reach * 1.15, -4 + Math.sin(turn) * reach, size, LIGHT)
    }
  }
}

const ARM = 47

/** Two long thin pieces with rings, and a hand whose fingers meet. */
function drawArm(pen: Pen, from: Point, to: Point, side: number) {
  // At least 1, so that a hand right at the shoulder doesn't divide by zero.
  const away = Math.max(1, Math.hypot(to[0] - from[0], to[1] - from[1]))
  // Just short of two full pieces, 93.06 of 94: a hand further off is not reached, the arm stays
  // slightly bent, and the root below never gets a negative number.
  const reach = Math.min(away, ARM * 1.98)
  const [ux, uy] = [(to[0] - from[0]) / away, (to[1] - from[1]) / away]
  const end: Point = [from[0] + ux * reach, from[1] + uy * reach]
  const out = Math.sqrt(ARM ** 2 - (reach / 2) ** 2)
  const bends = [-out, out].map(
    (bend): Point => [from[0] + (ux * reach) / 2 + uy * bend, from[1] + (uy * reach) / 2 - ux * bend],
  )
  // Elbows point down, and away from the body.
  const [elbow] = bends.toSorted((a, b) => side * (b[0] - a[0]) + (b[1] - a[1]) * 0.8)
  drawRod(pen, end, [end[0] + side * 16, 330], 1.6)
  for (const [one, two] of [
    [from, elbow],
    [elbow, end],
  ]) {
    const turn = (Math.atan2(two[1] - one[1], two[0] - one[0]) * 180) / Math.PI
    pen.place({ x: one[0], y: one[1], turn }, () => {
      pen.path(`M-4 -5C10 -8 30 -5 ${ARM + 3} -3.4V3.4C30 5 10 8 -4 5Z`, THIN, {
        stroke: OPAQUE,
        'stroke-width': 2,
      })
      for (const x of [9, 13, ARM - 10, ARM - 6]) pen.line(`M${x} -5.4V5.4`, OPAQUE, 1.7)
      for (const x of [19, 25, 31]) pen.circle(x, 0, 1.3, LIGHT)
      // This compares the arrays themselves, not their numbers, so only the lower piece gets a
      // hand.
      if (two === end)
        pen.path(
          `M${ARM} -4C${ARM + 8} -8 ${ARM + 16} -7 ${ARM + 23} -1C${ARM + 17} -2 ${ARM + 14} -1 ${ARM + 11} 1C${ARM + 17} 1 ${ARM + 21} 3 ${ARM + 25} 6C${ARM + 16} 9 ${ARM + 6} 7 ${ARM} 4Z`,
          OPAQUE,
        )
    })
  }
  pen.circle(elbow[0], elbow[1], 3, OPAQUE)
  pen.circle(elbow[0], elbow[1], 1.1, LIGHT)
}

const drawRod = (pen: Pen, [x, y]: Point, [toX, toY]: Point, thick: number) =>
  pen.line(`M${x} ${y}L${toX} ${toY}`, OPAQUE, thick)
