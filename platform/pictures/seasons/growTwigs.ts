/*
 * Draws branches in an upper corner as an SVG of the given size: snowy wood in winter, blossoms
 * with a few small leaves in spring, leaves otherwise. A limb is a list of joints that growLimb
 * walks out at random. Twigs start from joints of the main limb, and the same lists then serve to
 * draw the wood and what lies or grows on it. Everything grows to the left from the right-hand
 * corner and is mirrored for the other side.
 */
import { type Colour, darken, lighten } from '../kit/colours'
import { Pen } from '../kit/Pen'
import type { Season } from './readSeason'

type Green = Exclude<Season, 'winter'>

const UNIT = 720
const BARK = '#4b3d36'
const JOINT = 22

const LEAVES: Record<Green, Colour[]> = {
  spring: ['#a9c862', '#bcd873'],
  summer: ['#4f8a34', '#62a03c', '#3d7230', '#7cb548'],
  autumn: ['#d2752a', '#b8452a', '#e0a13a', '#9c3a26', '#c98a34'],
}
const PETALS = ['#fbe6ec', '#f4cdd9', '#fdf3f4', '#eebccb']

/** They all come from one corner and leave the rest of the sky free; the one behind is a little out of focus. */
const BRANCHES = [
  { x: 10, y: 10, turn: -4, scale: 0.8, blur: 1.6, joints: 12 },
  { x: 24, y: 52, turn: -17, scale: 1, blur: 0.35, joints: 15 },
]

/**
 * The way is in radians: 0 runs to the left, and small positive values lead downwards, since y
 * grows towards the foot.
 */
type Joint = { x: number; y: number; way: number; wide: number }

/** Branches in an upper corner, as if one stood below the tree. */
export function growTwigs(season: Season, width: number, height: number, side: number): Buffer {
  const across = (UNIT * width) / height
  const pen = new Pen(31, across, UNIT)
  pen.place({ x: side < 0 ? 0 : across, scale: side < 0 ? -1 : 1, scaleY: 1 }, () => {
    for (const { blur, joints, ...place } of BRANCHES)
      pen.blur(blur, () => pen.place(place, () => drawBranch(pen, season, joints)))
  })
  return pen.svg('all', width, height)
}

function drawBranch(pen: Pen, season: Season, joints: number) {
  const limb = growLimb(pen, { x: 0, y: 0, way: -0.05, wide: 10 }, joints)
  // The first two points and the tip bear no twig: 12 joints give a limb of 13 points and 10
  // twigs. These bend to alternate sides and have 2 to 5 joints.
  const twigs = limb.slice(2, -1).map((joint, index) => {
    const bend = pen.between(0.45, 0.8) * (index % 2 ? 1 : -1)
    return growLimb(pen, { ...joint, way: joint.way + bend, wide: joint.wide * 0.45 }, 2 + (index % 4))
  })
  // The limb comes last so that it covers where its twigs begin.
  for (const wood of [...twigs, limb]) drawWood(pen, wood)
  // Snow needs all the wood to be drawn before it. The return also leaves only a Green for
  // dressJoint, as LEAVES has no winter.
  if (season === 'winter') {
    for (const wood of [...twigs, limb]) layOnWood(pen, wood)
    return
  }
  // The inner half of the limb stays bare: with 15 joints, 8 of 16 points are left. Index 0 is
  // skipped, because on a twig it is the point on the limb itself.
  for (const wood of [limb.slice(Math.round(joints / 2)), ...twigs])
    for (const [index, joint] of wood.entries()) if (index) dressJoint(pen, season, joint, index)
}

/** Wood gets thinner towards its end, and never grows quite straight. */
function growLimb(pen: Pen, from: Joint, count: number): Joint[] {
  const limb = [from]
  for (let step = 1; step <= count; step++) {
    const { x, y, way } = limb[step - 1]
    // The range reaches further on the positive side, so limbs tend to sink as they grow.
    const next = way + pen.between(-0.17, 0.19)
    limb.push({
      x: x - Math.cos(next) * JOINT,
      y: y + Math.sin(next) * JOINT,
      way: next,
      wide: from.wide * (1 - (step / count) * 0.72),
    })
  }
  return limb
}

function drawWood(pen: Pen, limb: Joint[]) {
  // Without its first point the list is shifted by one, so limb[step] is the joint before this
  // one.
  for (const [step, { x, y, wide }] of limb.slice(1).entries()) {
    const from = limb[step]
    pen.line(`M${from.x} ${from.y}L${x} ${y}`, BARK, wide)
    pen.line(`M${from.x} ${from.y - wide * 0.25}L${x} ${y - wide * 0.25}`, lighten(BARK, 0.22), wide * 0.3)
  }
}

/** Snow lies on top of the wood, in humps, and has fallen off here and there. */
function layOnWood(pen: Pen, limb: Joint[]) {
  for (const [step, { x, y, wide }] of limb.slice(1).entries()) {
    const from = limb[step]
    if (pen.random() < 0.14) continue
    // The floor keeps snow on thin twigs from dwindling: a width of 2 would give only 1.7 before
    // the random factor.
    const thick = Math.max(3.4, wide * 0.85) * pen.between(0.8, 1.3)
    const lift = wide * 0.3 + thick * 0.36
    const middle = [(from.x + x) / 2, (from.y + y) / 2 - lift - thick * pen.between(0.15, 0.5)]
    const hump = `M${from.x} ${from.y - lift}Q${middle} ${x} ${y - lift}`
    pen.line(hump, '#c3cfe4', thick)
    // The white line is thinner and lies higher, which leaves a bluish rim along the underside.
    pen.place({ y: -thick * 0.16 }, () => pen.line(hump, '#f8fbff', thick * 0.74))
  }
}

function dressJoint(pen: Pen, season: Green, { x, y, way }: Joint, index: number) {
  if (season !== 'spring') {
    for (const aside of [-1, 1]) {
      // A leaf is drawn pointing right, while wood grows towards 180 degrees minus its way. At way
      // 0 one leaf turns to between 105 and 155, the other to between 205 and 255.
      const turn = 180 - (way * 180) / Math.PI + aside * pen.between(25, 75)
      drawLeaf(pen, season, { x, y, turn, scale: pen.between(0.62, 1) })
    }
    return
  }
  // Between the clusters one sees the wood.
  if (index % 3 === 2) return
  if (pen.random() < 0.4)
    drawLeaf(pen, season, { x, y, turn: pen.between(60, 200), scale: pen.between(0.26, 0.4) })
  pen.times(Math.round(pen.between(1, 4)), () =>
    drawBlossom(pen, x + pen.between(-9, 9), y + pen.between(-8, 9), pen.between(0.36, 0.58)),
  )
}

type Leaf = { x: number; y: number; turn: number; scale: number }

function drawLeaf(pen: Pen, season: Green, leaf: Leaf) {
  const colour = pen.pick(LEAVES[season])
  pen.place(leaf, () => {
    pen.path('M0 0C8 -11 24 -11 36 0C24 10 8 10 0 0Z', colour)
    pen.path('M0 0C8 10 24 10 36 0Z', darken(colour, 0.18))
    pen.line('M-4 0H32', darken(colour, 0.25), 0.9)
  })
}

function drawBlossom(pen: Pen, x: number, y: number, scale: number) {
  const tone = pen.pick(PETALS)
  // The outline of five petals repeats every 72 degrees, so a wider range would add no new
  // position. The smaller scaleY makes a flower look tilted.
  pen.place({ x, y, turn: pen.between(0, 72), scale, scaleY: scale * pen.between(0.6, 1) }, () => {
    for (let petal = 0; petal < 5; petal++)
      pen.ellipse(0, -8, 5.4, 7.4, petal % 2 ? tone : darken(tone, 0.07), {
        transform: `rotate(${petal * 72})`,
      })
    pen.circle(0, 0, 3, '#cf7f93')
    // 1.26 radians are about a fifth of a circle, which spreads the five dots evenly.
    for (let dot = 0; dot < 5; dot++)
      pen.circle(Math.sin(dot * 1.26) * 4.5, Math.cos(dot * 1.26) * 4.5, 0.9, '#e8b04a')
  })
}
