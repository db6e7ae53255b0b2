import { type Colour, collectGroups, nearest, toColour } from '../../sight/colourGroups'
import { listPieces } from '../../sight/pieces'
import { blurPlane } from '../../sight/plane/blurPlane'
import type { Face, Photo } from '../../sight/Seen'
import { isAdded } from '../guests/addedCloth'
import { findShoulders, STEP } from '../guests/findShoulders'

// All lengths are parts of the length from the eyes to the chin.

/** A piece of skin as large as this is a chest, an arm or a hand; what is smaller than the other belongs to what lies around it. */
const [LEAST_SKIN, LEAST_PIECE] = [0.32, 0.16]
/** Where more than this looks like skin, it is cloth of that colour, or there are only straps. */
const MOST_SKIN = 0.7
/** So far below the chin a neck may reach, and hands that touch the face. */
const [NECK, HANDS] = [0.5, 0.35]
/** A braid that hangs beside somebody leaves most of this distance around it free. */
const [BRAID, SLIM] = [0.34, 0.42]
const ARM = 0.8
const CHEST = [0.9, 1.9]
/** How far the hue of a neck may lie from that of the cheeks, and what is darker than any hue. */
const [SHADED, DARK] = [36, 62]
/** Hands are nearer to the cheeks than brown cloth is. */
const SURE = 13
/** Skin in the sun and in the shade, beside that of the cheeks. */
const LIGHTS = [0.45, 0.7, 1, 1.25]
/** Further from the cheeks than this, no light makes it skin. */
const FAR = 42
/** No lock is so much like the clothes, and no wall. */
const [ALIKE, SAME] = [12, 26]

type Wishes = {
  /** New clothes close up to the neck and have long sleeves. */
  isClosed: boolean
  /** Whether a column of the photo shows this person and none beside them. */
  isOwn: (x: number) => boolean
}

/**
 * What somebody wears below the head, in cells. Hands stay out of it, arms and a bare chest only if new clothes leave them
 * bare.
 */
export function findWorn(photo: Photo, face: Face, { isClosed, isOwn }: Wishes) {
  const { raster, seen } = photo
  const shoulders = findShoulders(photo, face)
  const { cover, hair, length, neck, chin, locks } = shoulders
  const size = { width: Math.ceil(raster.width / STEP), height: Math.ceil(raster.height / STEP) }
  const toCells = (reach: number) => Math.max(1, Math.round((reach * length) / STEP))
  const cells = Array.from({ length: size.width * size.height }, (_, cell) => {
    const x = Math.min(raster.width - 1, (cell % size.width) * STEP + STEP / 2)
    const y = Math.min(raster.height - 1, Math.floor(cell / size.width) * STEP + STEP / 2)
    const pixel = y * raster.width + x
    const aside = Math.abs(x - neck.x) / neck.half
    return {
      colour: toColour(raster.data, pixel * 3),
      isBelow: cover[pixel] * seen.figure[pixel] > 0.5 && isOwn(x),
      isFigure: seen.figure[pixel] > 0.5,
      isChest: seen.figure[pixel] > 0.5 && isOwn(x) && y > chin + HANDS * length,
      isNeck: y < chin + NECK * length && aside < 1.15,
      isHigh: y < chin + HANDS * length && aside > 1.4,
    }
  })
  const below = cells.filter(({ isBelow, colour }) => isBelow && !isAdded(colour))
  const cloth = collectGroups(
    below.filter(({ colour, isNeck }) => !isNeck && !hair.isBare(colour, 30)).map(({ colour }) => colour),
    6,
  )
  const sure = below.filter(({ colour }) => hair.isBare(colour)).map(({ colour }) => colour)
  const skin = collectGroups(sure, 4).flatMap(([light, ...hue]) =>
    LIGHTS.map((share): Colour => [light * share, hue[0] * share, hue[1] * share]),
  )
  const isBare = ({ colour, isNeck }: (typeof cells)[number]) => {
    const far = nearest(colour, skin)
    if (isNeck) return colour[0] < DARK || (hair.isBare(colour, SHADED) && far < nearest(colour, cloth))
    return hair.isBare(colour) || (far < FAR && far + 4 < nearest(colour, cloth))
  }
  // Beside locks, a wall and a sleeve are hard to tell apart, unless other places show the same cloth.
  for (const cell of cells)
    if (!cell.isBelow && cell.isChest && !hair.isHairy(cell.colour) && nearest(cell.colour, cloth) < SAME)
      cell.isBelow = !isBare(cell)
  const near = blurPlane(
    Float32Array.from(cells, cell => (cell.isBelow && !isAdded(cell.colour) && isBare(cell) ? 1 : 0)),
    size.width,
    toCells(0.06),
  )
  const bare = listPieces(size.width, cells.length, cell => cells[cell].isBelow && near[cell] > 0.5).filter(
    piece => piece.length > toCells(LEAST_SKIN) ** 2,
  )
  const hanging = blurPlane(locks, size.width, toCells(0.12))
  const body = blurPlane(
    Float32Array.from(cells, ({ isFigure }) => Number(isFigure)),
    size.width,
    toCells(BRAID),
  )
  const worn = Uint8Array.from(cells, ({ isBelow, colour }, cell) =>
    isBelow &&
    !(body[cell] < SLIM && hair.isHairy(colour)) &&
    !(hanging[cell] > 0.08 && hair.isHairy(colour) && nearest(colour, cloth) > ALIKE)
      ? 1
      : 0,
  )
  const isLikeSkin = bare.reduce((sum, piece) => sum + piece.length, 0) > below.length * MOST_SKIN
  const covered = new Float32Array(worn.length)
  for (const piece of isLikeSkin ? [] : bare) {
    const rows = piece.map(cell => Math.floor(cell / size.width))
    // Arms leave the picture below or at a side, hands don't.
    const [top, bottom] = [Math.min(...rows), Math.max(...rows)]
    const isCut = piece.some(cell => cell % size.width < 2 || cell % size.width > size.width - 3)
    const isArm = isCut || (bottom >= size.height - 2 && bottom - top > toCells(ARM))
    // Only a hand in the light of the face is a hand for certain.
    const isHand = piece.filter(cell => hair.isBare(cells[cell].colour, SURE)).length > piece.length / 2
    const isCovered = !isHand || (isClosed && (isArm || piece.some(cell => cells[cell].isNeck)))
    for (const cell of piece)
      if (isCovered && !cells[cell].isHigh) covered[cell] = 1
      else worn[cell] = 0
  }
  for (const kind of [1, 0])
    for (const piece of listPieces(
      size.width,
      worn.length,
      cell => cells[cell].isBelow && worn[cell] === kind,
    ))
      if (piece.length < toCells(LEAST_PIECE) ** 2) for (const cell of piece) worn[cell] = 1 - kind
  /** How far the chest is from below the neck, for each length down. */
  const findLean = () => {
    const chest = Array.from(worn.keys()).filter(cell => {
      const down = (Math.floor(cell / size.width) * STEP - chin) / length
      return cells[cell].isBelow && down > CHEST[0] && down < CHEST[1]
    })
    const middle =
      chest.reduce((sum, cell) => sum + (cell % size.width) * STEP, 0) / Math.max(1, chest.length)
    return chest.length ? (middle - neck.x) / length / ((CHEST[0] + CHEST[1]) / 2) : 0
  }
  const area = worn.reduce((sum, cell) => sum + cell, 0) / (length / STEP) ** 2
  return { ...shoulders, worn: Float32Array.from(worn), covered, size, area, lean: findLean() }
}
