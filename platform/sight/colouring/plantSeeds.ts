import type { Head } from './measureHead'

/** So many pixels, across and down, are looked at as one. */
export const CELL = 4

export type Part = 'skin' | 'hair' | 'clothes'
type Seeds = Record<Part, Uint8Array>

/** A photo in cells. */
export type Cells = {
  light: Float32Array
  rough: Float32Array
  /** How rough it is further around. */
  unrest: Float32Array
  figure: Float32Array
}

/** A cell beside the face to which it is nearest: where it lies, in widths of that face, and how unlike skin it is. */
type Spot = {
  cell: number
  owner: number
  x: number
  y: number
  away: number
  isFace: boolean
  isMouth: boolean
  isThroat: boolean
  /** How much lighter than the face. */
  difference: number
  isRough: boolean
  isSmooth: boolean
}

/** How much darker or lighter than a face hair and clothes are at least. */
const UNLIKE = 0.16
/** Hair is long if so much of it hangs beside the chin, in squares as wide as the face. */
const LONG = 0.1
/** So much of a face is rough where there is a beard. */
const BEARD = 0.02

/** Marks where skin, hair and clothes can hardly be anything else. */
export function plantSeeds(
  cells: Cells,
  owners: Uint8Array,
  heads: Head[],
  place: (cell: number) => number,
): Seeds {
  const { light } = cells
  const seeds = {
    skin: new Uint8Array(light.length),
    hair: new Uint8Array(light.length),
    clothes: new Uint8Array(light.length),
  }
  const spots = findSpots(cells, owners, heads, place)
  for (const [owner, head] of heads.entries()) {
    const own = spots.filter(spot => spot.owner === owner)
    const face = (head.side / CELL) ** 2
    const hasBeard = own.filter(isBeard).length > BEARD * face
    // Beside the chin there is either a wall or hair that hangs down.
    const hasLocks = own.filter(isLock).length > LONG * face
    for (const spot of own) {
      const part = spot.isFace ? judgeFace(spot, hasBeard) : judgeBody(spot, hasBeard, hasLocks)
      if (part) seeds[part][spot.cell] = 1
    }
    const clothes = own
      .filter(({ cell }) => seeds.clothes[cell])
      .map(({ cell }) => light[cell])
      .sort((a, b) => a - b)
    const cloth = clothes[clothes.length >> 1]
    for (const spot of own) {
      if (spot.isFace || !spot.isSmooth || !isBare(spot, light[spot.cell], cloth)) continue
      if (cloth !== undefined && seeds.hair[spot.cell]) continue
      seeds.skin[spot.cell] = 1
      seeds.clothes[spot.cell] = 0
    }
  }
  return seeds
}

function findSpots(
  { light, rough, unrest, figure }: Cells,
  owners: Uint8Array,
  heads: Head[],
  place: (cell: number) => number,
): Spot[] {
  const all = Array.from(light.keys())
  const faces = heads.map((head, owner) => {
    const own = all.filter(cell => {
      const pixel = place(cell)
      return owners[cell] === owner && head.outline[pixel] > 0.9 && head.place(pixel)[1] < 0.25
    })
    const middle = (plane: Float32Array) =>
      own.map(cell => plane[cell]).sort((a, b) => a - b)[own.length >> 1] ?? 0.5
    return { light: middle(light), rough: middle(rough) }
  })
  return all
    .filter(cell => figure[cell] > 0.6)
    .map(cell => {
      const [owner, pixel] = [owners[cell], place(cell)]
      const [head, face] = [heads[owner], faces[owner]]
      const [x, y] = head.place(pixel)
      const isRough = rough[cell] > face.rough * 1.8 + 0.006
      return {
        cell,
        owner,
        x,
        y,
        away: head.away(pixel),
        isFace: head.outline[pixel] > 0.9,
        isMouth: head.isMouth(pixel),
        isThroat: head.isThroat(pixel),
        difference: light[cell] - face.light,
        isRough,
        isSmooth: !isRough && unrest[cell] < face.rough * 1.8 + 0.008,
      }
    })
}

/** Beards are dark and rough; shade on a cheek is smooth. */
const isBeard = ({ isFace, isMouth, isRough, difference, y }: Spot) =>
  isFace && !isMouth && isRough && difference < -0.1 && y > 0.28

const isLock = ({ isFace, isRough, difference, x, y }: Spot) =>
  !isFace && isRough && difference < 0.2 && y > 0.05 && y < 0.45 && Math.abs(x) < 1

function judgeFace(spot: Spot, hasBeard: boolean): Part {
  const isFringe = spot.isRough && spot.difference < -0.1 && spot.y < -0.34
  return isFringe || (hasBeard && isBeard(spot)) ? 'hair' : 'skin'
}

function judgeBody(spot: Spot, hasBeard: boolean, hasLocks: boolean): Part | undefined {
  const { y, away, difference, isRough, isSmooth } = spot
  const aside = Math.abs(spot.x)
  const isDark = difference < -UNLIKE
  if (y < -0.3) {
    if (away > 1.25) return undefined
    return isDark || isRough ? 'hair' : away < 0.95 ? 'skin' : undefined
  }
  if (hasLocks && y < 0.6 && (isRough || difference < -0.3)) return 'hair'
  if (hasBeard && aside < 0.4 && y > 0.55 && y < 1 && isRough && isDark) return 'hair'
  // Locks before a chest are dark as well.
  const isCloth = hasLocks ? difference > UNLIKE : Math.abs(difference) > UNLIKE && aside < 0.6
  if (y > 1 && !isRough && isCloth) return 'clothes'
  if (y > 1.8 && aside < 0.8 && !(hasLocks && isRough)) return 'clothes'
  const isNeck = y > 0.62 && y < (hasLocks ? 1.4 : 0.9) && aside < (hasLocks ? 0.5 : 0.25)
  return isNeck && isSmooth && Math.abs(difference) < 0.13 ? 'skin' : undefined
}

/** Necks lie in the shade, hands anywhere before somebody: as light as the face, and not as light as the clothes. */
function isBare({ x, y, difference, isThroat }: Spot, light: number, cloth?: number): boolean {
  // Whoever wears nothing that is seen has bare shoulders, beside long hair.
  if (cloth === undefined) return y > 1.05 && difference > -UNLIKE && Math.abs(x) > 1.15
  if (y < 0.55 || Math.hypot(x, y - 1) > 3) return false
  const [unlikeFace, unlikeCloth] = [Math.abs(difference), Math.abs(light - cloth)]
  const isNeck = y < 1 && Math.abs(x) < 0.42 && unlikeFace < unlikeCloth * 1.3
  if (isNeck || (isThroat && unlikeFace < 0.28)) return true
  // Beside white cloth arms are easy to tell.
  return (
    (unlikeFace < 0.09 && unlikeCloth > 0.5) || (cloth > 0.78 && cloth - light > 0.22 && unlikeFace < 0.18)
  )
}
