import { measureFace, middleOfHead } from '../../pictures/heads/measureFace'
import { type Colour, channelsOf } from '../../pictures/kit/colours'
import { Pen } from '../../pictures/kit/Pen'
import type { Photo, Point } from '../../sight/Seen'
import { lightOf } from '../eyes/readSkin'
import { sway } from '../motion'

/** All of this is in lengths from the eyes to the chin, down from the eyes. */
const STEP = 0.06
/** Hair reaches so high at the most: beyond are raised arms. */
const HIGHEST = -1.75
/** As far aside a veil reaches. */
const WIDEST = 1.5
/** Where a veil ends that is down, and one that was lifted. */
const [DOWN, UP] = [1.42, -0.74]
/** How wide and tall the meshes of the net are. */
const MESH = { width: 0.27, height: 0.36 }
/** How much lower a veil hangs in the middle than at the sides, for each length below the forehead. */
const BULGE = 0.13
const FOREHEAD = -0.35
/** Below this it hangs free, and above it lies so far from the hair. */
const [SIDE, AIR] = [-0.1, 0.025]
/** On skin as dark as this a black net would not be seen. */
const DARK_SKIN = 105
const [BLACK, IVORY]: Colour[] = ['#120d09', '#fff4de']

/**
 * Where a veil lies on somebody's hair and hangs down from it: its left and right edge at each height, from `top` on, and
 * the outline of what it lies on.
 */
type Drape = { top: number; edges: [left: number, right: number][]; crown: Point[] }

/** A net with dots over somebody's head. `lifted` says how far it has been put back, 0 to 1. */
export function hangVeil({ seen }: Photo, lifted: (time: number) => number): (time: number) => Buffer {
  const [face] = seen.faces
  const { eyes, length } = measureFace(face)
  const middle = middleOfHead(face)
  const drape = measureDrape(seen, [middle, eyes[1]], length)
  const ink = lightOf(channelsOf(face.skin)) < DARK_SKIN ? IVORY : BLACK
  return time => {
    const pen = new Pen(6, seen.width, seen.height)
    pen.place({ x: middle, y: eyes[1], scale: length }, () => drawNet(pen, drape, ink, lifted(time), time))
    return pen.svg('all', seen.width, seen.height)
  }
}

/** It is as wide as what it lies on, and hangs straight down from where that was widest. */
function measureDrape(
  { width, height, figure }: Photo['seen'],
  [middle, eyes]: Point,
  length: number,
): Drape {
  const isCovered = (aside: number, down: number) => {
    const [column, row] = [Math.round(middle + aside * length), Math.round(eyes + down * length)]
    return row >= 0 && row < height && column >= 0 && column < width && figure[row * width + column] > 0.5
  }
  const edges: Drape['edges'] = []
  let [left, right] = [-0.3, 0.3]
  let top = HIGHEST
  for (let down = HIGHEST; down < DOWN; down += STEP) {
    if (!edges.length && !isCovered(0, down) && down < -0.6) continue
    if (!edges.length) top = down
    // Arms and shoulders are beside it.
    while (down < 0.5 && left > -WIDEST && isCovered(left - 0.05, down)) left -= 0.03
    while (down < 0.5 && right < WIDEST && isCovered(right + 0.05, down)) right += 0.03
    edges.push([left, right])
  }
  const crown: Point[] = []
  for (let aside = -WIDEST - 0.1; aside < WIDEST + 0.1; aside += 0.03) {
    let down = top
    while (down < SIDE && !isCovered(aside, down)) down += 0.02
    crown.push([aside, down - AIR])
  }
  return { top, edges: soften(edges), crown }
}

const soften = (edges: Drape['edges']): Drape['edges'] =>
  edges.map((_, row) => {
    const near = edges.slice(Math.max(0, row - 4), row + 5)
    const mean = (side: 0 | 1) => near.reduce((sum, edge) => sum + edge[side], 0) / near.length
    return [mean(0) - 0.05, mean(1) + 0.05]
  })

function drawNet(pen: Pen, { top, edges, crown }: Drape, ink: Colour, lifted: number, time: number) {
  const tall = DOWN - top
  const hem = DOWN + (UP - DOWN) * lifted
  const [half] = edges.map(([left, right]) => (right - left) / 2).toSorted((a, b) => b - a)
  const reach = (half * Math.PI) / 2
  /** Where a place of the net is: so far around the head from its middle, and so far down from the top. */
  const at = (around: number, down: number): Point => {
    const flat = top + (down / tall) * (hem - top)
    const [left, right] = edges[Math.min(edges.length - 1, Math.max(0, Math.round((flat - top) / STEP)))]
    const angle = (around / reach) * (Math.PI / 2)
    const air = sway(time, 2, down * 0.2) * 0.012 * (down / tall)
    return [
      (left + right) / 2 + ((right - left) / 2) * Math.sin(angle) + air,
      flat + (flat - FOREHEAD) * BULGE * Math.cos(angle),
    ]
  }
  const line = (points: Point[]) => `M${points.map(([x, y]) => `${x.toFixed(3)} ${y.toFixed(3)}`).join('L')}`
  const across = Array.from({ length: 121 }, (_, step) => (step / 60 - 1) * reach)
  const rows = Array.from({ length: 31 }, (_, step) => (step / 30) * tall)
  // Where the net is gathered its threads lie close to each other.
  const thin = 1 - 0.45 * lifted
  const clip = `${line(crown)}V${DOWN + 1}H${crown[0][0]}Z`
  pen.place({ clip }, () => {
    const sides = [-reach, reach].map(side => rows.map(down => at(side, down)))
    const cloth = [...sides[0], ...across.map(around => at(around, tall)), ...sides[1].toReversed()]
    pen.path(`${line(cloth)}Z`, ink, { opacity: 0.1 + 0.12 * lifted })
    const count = Math.ceil((reach * 2 + (tall / MESH.height) * MESH.width) / MESH.width)
    for (const way of [-1, 1])
      for (let thread = -count; thread <= count; thread++) {
        const places = rows.map((down): Point => [(thread + (way * down) / MESH.height) * MESH.width, down])
        const seen = places.filter(([around]) => Math.abs(around) <= reach)
        if (seen.length > 1)
          pen.line(line(seen.map(place => at(...place))), ink, 0.014, { opacity: 0.62 * thin })
      }
    for (let row = 1; row * MESH.height < tall * 2; row += 2)
      for (let column = -count; column <= count; column++) {
        const [around, down] = [(column + 0.5) * MESH.width, (row * MESH.height) / 2]
        if (Math.abs(around) > reach || down > tall || (column + (row >> 1)) % 2) continue
        const [x, y] = at(around, down)
        const side = Math.cos((around / reach) * (Math.PI / 2))
        pen.ellipse(x, y, 0.03 * (0.3 + 0.7 * side), 0.03 * (1 - 0.5 * lifted), ink, { opacity: 0.8 })
      }
    pen.line(line(across.map(around => at(around, tall))), ink, 0.035, { opacity: 0.75 })
    const bows = across.map((around): Point => {
      const [x, y] = at(around, tall)
      return [x, y + 0.02 + 0.055 * Math.abs(Math.sin((around / MESH.width) * Math.PI * 2))]
    })
    pen.line(line(bows), ink, 0.016, { opacity: 0.8 })
  })
}
