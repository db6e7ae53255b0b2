import { createRandom, hashText } from '../kit/chance'
import type { Colour } from '../kit/colours'
import {
  buildArmchair,
  buildCatBasket,
  buildDesk,
  buildLamp,
  buildPlant,
  buildRecordPlayer,
  buildRug,
  buildSideTable,
  type Piece,
} from './furniture'

/** How much finds room: the whole corner, a seat with its lamp, or a lamp and a plant. */
export type Room = 'whole' | 'seat' | 'lamp'

type Look = { cloth: Colour; accent: Colour; rug: Colour; shade: Colour }

const LOOKS: [RegExp, Look][] = [
  [/seventies/, { cloth: '#c8612a', accent: '#e0ab3c', rug: '#8a4a2a', shade: '#f0c27a' }],
  [/calm and white/, { cloth: '#e4ddd0', accent: '#b9c2bd', rug: '#d9d2c4', shade: '#f6efe0' }],
  [/plants/, { cloth: '#66805f', accent: '#d9c9a3', rug: '#c2b08c', shade: '#f3e6c8' }],
]
const WARM: Look = { cloth: '#c9b08c', accent: '#a85f3c', rug: '#cdbb9c', shade: '#f3e3c2' }

const findLook = (wish: string) => LOOKS.find(([words]) => words.test(wish))?.[1] ?? WARM

type Corner = {
  /** The colour of its cushion, where the room has one that suits. */
  accent?: Colour
  room: Room
  /** -1: it is on the left, and looks to the right. */
  side: number
  /** How high the bulb of its lamp is, in metres. */
  bulb: number
  /** The room has a lamp already. */
  isLit?: boolean
}

/** What was wished for, as it stands together; its middle is at (0, 0). */
export function layOut(wish: string, corner: Corner): Piece[] {
  const pieces = layOutAll(wish, corner)
  return corner.isLit ? pieces.filter(piece => !piece.bulb) : pieces
}

function layOutAll(wish: string, { room, side, bulb, accent }: Corner): Piece[] {
  const look = findLook(wish)
  const random = createRandom(hashText(wish))
  const plant = (x: number, z: number, tall = 1) => ({
    ...{ solids: buildPlant(random, tall), x, z },
    turn: random() * 6,
  })
  const lamp = (x: number, z: number) => ({ solids: buildLamp(look.shade, bulb), x, z, turn: 0, bulb })
  const player = (x: number, z: number) => ({ solids: buildRecordPlayer(), x, z, turn: 0 })
  const basket = (x: number, z: number) => ({ solids: buildCatBasket(), x, z, turn: 0 })
  const [hasMusic, hasCat] = [/record player/.test(wish), /the cat/.test(wish)]
  if (room === 'lamp') {
    if (hasMusic) return [lamp(side * 0.2, -0.34), player(0, 0)]
    // Next to a sofa most rooms have a lamp already.
    if (!hasCat && !/lamp/.test(wish)) return [plant(0, -0.1, 0.95)]
    return [lamp(side * 0.12, -0.2), hasCat ? basket(side * -0.1, 0.15) : plant(side * -0.16, 0.05, 0.55)]
  }
  const seat =
    /small desk/.test(wish) && !/armchair/.test(wish)
      ? { solids: buildDesk(look.cloth), x: 0, z: -0.1, turn: side * -0.35 }
      : { solids: buildArmchair(look.cloth, accent ?? look.accent), x: side * 0.05, z: 0, turn: side * -0.62 }
  if (room === 'seat')
    return [seat, lamp(side * 0.45, -0.36), ...(hasCat ? [basket(side * -0.46, 0.42)] : [])]
  const pieces = [{ solids: buildRug(look.rug), x: 0, z: 0, turn: 0 }, seat, lamp(side * 0.62, -0.42)]
  pieces.push(hasMusic ? player(side * -0.78, -0.35) : plant(side * -0.74, -0.42))
  pieces.push(
    hasCat
      ? basket(side * -0.52, 0.42)
      : { solids: buildSideTable(accent ?? look.accent), x: side * -0.56, z: 0.12, turn: 0.4 },
  )
  if (/lot of plants/.test(wish)) pieces.push(plant(side * 0.92, 0.05, 0.6), plant(side * -1.12, 0, 0.5))
  return pieces
}
