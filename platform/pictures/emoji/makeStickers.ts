import type { Face, Photo, Point } from '../../sight/Seen'
import { cutSheet } from '../guests/cutSheet'
import { boundFigure, inviteGuest } from '../guests/inviteGuest'
import { poseHead } from '../hats/poseHead'
import { findOldHat } from '../hats/takeOffHat'
import { measureFace, measureTurn, TURNED } from '../heads/measureFace'
import { trimNeck } from '../heads/trimNeck'
import type { Sheet } from '../kit/Pen'
import { framePet } from '../pets/framePet'
import { type Box, cutSticker, holdNext, type Layer } from './cutSticker'
import { drawGround, writeFeeling } from './drawGround'
import { feelFace } from './feelFace'
import { holdBefore, layIcons } from './layIcons'
import type { Mood } from './moods'
import { pickClear } from './pickClear'
import { REACH, type Standing, standInRound } from './standInRound'
import { wearMood } from './wearMood'

/** How much of a sticker an animal takes, or the ground behind a person. */
const [PET, GROUND] = [0.78, 0.78]
/** Animals sit so much higher, above their words. */
const LIFTED = 0.09
/** Small things around a face, in parts of the side; those around an animal stand further out. */
const ICONS = [
  { x: 0.35, y: 0.06, size: 0.27 },
  { x: -0.38, y: -0.06, size: 0.19 },
  { x: -0.3, y: -0.28, size: 0.14 },
]
const BESIDE_PET = 1.06
/** How large a cup before a mouth is. */
const CUP = 0.29
/** Below the chin there is room for words. */
const WORDS = { size: 0.98, down: 0.35 }
const FLAT = 0.43
/** Seen quite from the side, a head ends before the middle of a hat, and from one that leans further it would fall. */
const [PROFILE, STEEP] = [0.8, 20]
/** Lids need finer pictures than stickers are. */
const FINEST = 900

/** Whoever has room for something on their head. */
type Wearer = Standing & { hasRoom: boolean }

/** A sticker for each mood, with those in the photo by turns. */
export async function makeStickers(given: Photo, moods: Mood[], side: number, isWritten: boolean) {
  const faces = pickClear(given)
  const detail = Math.min(FINEST, side * 2)
  const people = await Promise.all(
    faces.map(async face => ({
      ...(await standInRound(given, face, detail)),
      hasRoom: holdsHat(face) && !findOldHat(given, face, poseHead(face)),
    })),
  )
  const pet = faces.length ? undefined : await cutPet(given)
  return Promise.all(
    moods.map(async (mood, index) => {
      const standing = people[index % people.length]
      const layers = pet ? await pet(mood, side) : await dress(given, standing, mood, side)
      const held = holdNext(index)
      // The largest thing stands beside the back of a head that looks aside: not before the mouth.
      const looks = standing ? measureTurn(standing.face) * (held.isMirrored ? -1 : 1) : 0
      const out = side * (looks > TURNED ? -1 : 1) * (standing ? 1 : BESIDE_PET)
      const spots = ICONS.map(({ x, y, size }) => ({ x: x * out, y: y * side, size: size * side }))
      if (standing && mood.isSipped) spots[0] = holdBefore(placeMouth(standing, side), held, CUP * side)
      const others = await layIcons(mood, spots)
      if (isWritten) others.push(await placeWords(mood, side))
      return cutSticker(layers, others, side, standing ? held : { ...held, lean: 0 })
    }),
  )
}

const holdsHat = (face: Face) =>
  Math.abs(measureTurn(face)) < PROFILE && Math.abs(measureFace(face).lean) < STEEP

/** Where somebody has their mouth, from the middle of their sticker. */
function placeMouth({ round, face }: Standing, side: number): Point {
  const size = (side * GROUND) / 2 / round.radius
  const [x, y] = face.points[66]
  return [(x - round.x) * size, (y - round.y) * size]
}

const square = (x: number, y: number, half: number): Box => ({
  x: x - half,
  y: y - half,
  width: half * 2,
  height: half * 2,
})

/** The words of a feeling, so far below the middle of its sticker. */
export async function placeWords(
  { name, ground }: Mood,
  side: number,
  { down, size }: { down: number; size: number } = WORDS,
): Promise<Layer> {
  const [width, height] = [size, size * FLAT].map(part => Math.round(side * part))
  const sheet = await writeFeeling(name, ground.ink, { width, height })
  return { sheet, box: { x: -width / 2, y: side * down - height / 2, width, height } }
}

/** Somebody before the ground of a mood, with what they wear in it. */
async function dress(photo: Photo, standing: Wearer, mood: Mood, side: number) {
  const { round, face, top, hasRoom } = standing
  const half = (side * GROUND) / 2
  const size = half / round.radius
  const layers: Layer[] = [
    { sheet: await drawGround(mood.ground, Math.ceil(half * 2)), box: square(0, 0, half) },
    { sheet: await showMood(standing, mood), box: square(0, 0, half * REACH) },
  ]
  const worn = { ...mood, onTop: hasRoom ? mood.onTop : undefined }
  for (const { front, box } of await wearMood({ photo }, face, worn, size, top))
    layers.push({
      sheet: front,
      box: {
        x: (box.x - round.x) * size,
        y: (box.y - round.y) * size,
        width: box.width * size,
        height: box.height * size,
      },
    })
  return layers
}

/** Somebody with the face that they make in a mood. */
function showMood({ cut: { raster, seen }, shape }: Standing, { feeling }: Mood): Promise<Sheet> {
  const felt = feeling && seen.faces[0] ? feelFace(raster, seen.faces[0], feeling) : raster
  return cutSheet(felt, shape, seen.fine, { x: 0, y: 0, width: raster.width, height: raster.height })
}

/** An animal or a thing as a whole. */
async function cutPet(given: Photo): Promise<(mood: Mood, side: number) => Promise<Layer[]>> {
  const photo = trimNeck(await framePet(given, true))
  const pet = { photo, figure: boundFigure(photo.seen) }
  const { figure, whole } = await inviteGuest(photo)
  const { sheet, box } = figure ?? { sheet: whole, box: { x: 0, y: 0, ...photo.raster } }
  return async (mood, side) => {
    const size = (side * PET) / Math.max(box.width, box.height)
    const lay = (part: Box): Box => ({
      x: (part.x - box.x - box.width / 2) * size,
      y: (part.y - box.y - box.height / 2) * size - side * LIFTED,
      width: part.width * size,
      height: part.height * size,
    })
    const worn = await wearMood(pet, undefined, mood, size)
    return [{ sheet, box: lay(box) }, ...worn.map(({ front, box: own }) => ({ sheet: front, box: lay(own) }))]
  }
}
