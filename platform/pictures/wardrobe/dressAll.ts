import { type Colour, collectGroups, toColour } from '../../sight/colourGroups'
import { blurPlane } from '../../sight/plane/blurPlane'
import { followEdges } from '../../sight/plane/followEdges'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo, Point, Seen } from '../../sight/Seen'
import { addChest } from '../guests/addChest'
import { keepPiece } from '../guests/cutHead'
import { shrink } from '../guests/findClothes'
import { measureFace, middleOfHead } from '../guests/measureFace'
import { channelsOf } from '../kit/colours'
import { clamp } from '../kit/Raster'
import { findWorn } from './findWorn'
import { fitGarment } from './fitGarment'
import type { Garment } from './Garment'
import { openGarment } from './openGarment'
import { readSewn } from './readSewn'
import { CHIN, chooseCut, findTrim, limitSize, SCALE, SHIRT, wearGarment, weaveCloth } from './wearGarment'

/** With less than this to be seen of them, in squares of the length from the eyes to the chin, new clothes would hardly show. */
const LEAST = 1.1
/** These leave arms and chest bare. */
const OPEN = new Set<Garment['outfit']>(['dress', 'tee'])
/** How far around the neck a collar stays open, in halves of its width and in lengths below the chin. */
const COLLAR = { aside: 1.7, below: 0.75 }

/** New clothes on people's own bodies, or on a new one where a photo shows too little of somebody's own. */
export async function dressAll(given: Photo, wear: Garment): Promise<Photo> {
  const photo = lengthen(keepNear(await limitSize(given)))
  const { faces } = photo.seen
  let dressed: Photo | undefined = photo
  for (const face of faces) dressed = (await dressOwn(photo, dressed, face, wear)) ?? (faces[1] && dressed)
  return dressed ?? wearGarment(addChest(given), wear)
}

/** Whoever passes by behind people, or stands far away, stays out of the picture. */
function keepNear({ raster, seen }: Photo): Photo {
  const { width, faces } = seen
  const lengths = faces.map(face => measureFace(face).length)
  const isNear = (face: Face) => lengths[faces.indexOf(face)] > Math.max(...lengths) * LEAST_NEAR
  const far = faces.filter(face => !isNear(face)).map(face => ownPart(seen, face))
  const figure = seen.figure.map((value, pixel) =>
    far.some(isTheirs => isTheirs(pixel % width)) ? 0 : value,
  )
  if (faces.length === 1) keepPiece(figure, width, faces[0].points[30])
  return { raster, seen: { ...seen, figure, faces: faces.filter(isNear) } }
}

const LEAST_NEAR = 0.5

/** How much is wanted below the lowest chin of a group, in lengths from the eyes to the chin. */
const WANTED = 2.4

/** Where a photo cuts off a group soon below their faces, their clothes go on: an upright picture has room for them. */
function lengthen({ raster, seen }: Photo): Photo {
  const faces = seen.faces.map(measureFace)
  const longest = Math.max(...faces.map(({ length }) => length))
  const rows = Math.round(Math.max(...faces.map(({ chin }) => chin[1])) + WANTED * longest) - raster.height
  if (faces.length < 2 || rows < 8) return { raster, seen }
  const { width } = raster
  const size = { width, height: raster.height + rows }
  const repeat = <Plane extends Uint8Array | Float32Array>(plane: Plane, whole: Plane, row: number) => {
    whole.set(plane)
    for (let at = plane.length; at < whole.length; at += row)
      whole.set(plane.subarray(plane.length - row), at)
    return whole
  }
  const count = width * size.height
  const [figure, fine] = [seen.figure, seen.fine].map(plane => repeat(plane, new Float32Array(count), width))
  const data = repeat(Uint8Array.from(raster.data), new Uint8Array(count * 3), width * 3)
  return { raster: { ...size, data }, seen: { ...seen, ...size, figure, fine } }
}

/** New clothes end where the old ones did, in the pose and the light of the photo. */
async function dressOwn(photo: Photo, dressed: Photo, face: Face, wear: Garment): Promise<Photo | undefined> {
  const { raster, seen } = photo
  const { data, width } = raster
  const isOwn = ownPart(seen, face)
  const { length, neck, chin, ...found } = findWorn(photo, face, { isClosed: !OPEN.has(wear.outfit), isOwn })
  if (found.area < LEAST) return undefined
  const [sewn, cloth] = await Promise.all([openGarment(chooseCut(wear)), weaveCloth(wear)])
  const read = readSewn(sewn, { cloth, second: channelsOf(SHIRT), third: channelsOf(findTrim(wear)) })
  const small = shrink(raster, found.size)
  const [mask, covered] = [found.worn, found.covered].map(plane =>
    followEdges(raster, small, plane, { radius: 2, tolerance: 4e-4 }),
  )
  const folds = findFolds(photo, mask, length)
  const lean = Math.max(-MOST_LEAN, Math.min(MOST_LEAN, found.lean))
  const placeOn = fitGarment(sewn, { ...found, neck, chin, length, lean })
  // On somebody who turns away, buttons and collars would lie beside the chest.
  const isStraight = Math.abs(found.lean) < TURNED
  const result = Uint8Array.from(dressed.raster.data)
  const colour = [0, 0, 0]
  for (let pixel = 0; pixel < mask.length; pixel++) {
    const share = mask[pixel] * seen.figure[pixel]
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    if (share < 0.01 || !isOwn(x)) continue
    const below = (y - chin) / length
    const aside = (x - neck.x) / length - lean * Math.max(0, below - 0.4)
    const print: Point = [CHIN[0] + aside * SCALE, CHIN[1] + below * SCALE]
    const { cover, bare } = isStraight ? read(...placeOn(x, y), NO_SKIN, colour, print) : NOTHING
    const structure = rise(0.3, 0.7, cover - bare)
    const isThroat = Math.abs(x - neck.x) < COLLAR.aside * neck.half && below < COLLAR.below
    // Where sleeves are not where a mannequin has them, there is cloth all the same.
    const bend = folds[pixel] * BEND
    const at = (wrap(print[1] + bend, cloth.height) * cloth.width + wrap(print[0] + bend, cloth.width)) * 3
    const skin = isThroat || !isStraight ? covered[pixel] * (1 - structure) : 0
    for (let channel = 0; channel < 3; channel++) {
      const to = pixel * 3 + channel
      const plain = cloth.data[at + channel] * (1 + folds[pixel])
      const dye = structure ? plain + (colour[channel] * (1 + folds[pixel] * 0.5) - plain) * structure : plain
      result[to] = clamp(data[to] + (dye - data[to]) * share * (1 - skin))
    }
  }
  return { raster: { ...raster, data: result }, seen }
}

/** Among several people, what is below somebody's face is theirs. */
function ownPart({ faces }: Seen, face: Face): (x: number) => boolean {
  const places = faces.map(other => ({ x: middleOfHead(other), length: measureFace(other).length }))
  const own = places[faces.indexOf(face)]
  const far = (x: number, place: { x: number; length: number }) => Math.abs(x - place.x) / place.length
  return x => places.every(place => far(x, own) <= far(x, place))
}

/** How far prints follow the folds, in pixels of the cloth. */
const BEND = 14
const NO_SKIN = [0, 0, 0]
const NOTHING = { cover: 0, bare: 0 }
/** For each length below the neck. */
const [MOST_LEAN, TURNED] = [0.45, 0.8]

const wrap = (place: number, size: number) => ((Math.round(place) % size) + size) % size

/** Old colours whose hues differ by less are one cloth in light and in shade. */
const ONE_CLOTH = 16
const PRINTS = 5

/** How much lighter each place of the old clothes is than usual for its colour: prints on them are no folds. */
function findFolds({ raster }: Photo, mask: Float32Array, length: number): Float32Array {
  const { data, width } = raster
  const colours: Colour[] = []
  for (let pixel = 0; pixel < mask.length; pixel += 7)
    if (mask[pixel] > 0.9) colours.push(toColour(data, pixel * 3))
  const prints = joinAlike(collectGroups(colours, PRINTS))
  const lightest = Math.max(40, ...prints.map(([light]) => light))
  const light = new Float32Array(mask.length)
  for (let pixel = 0; pixel < mask.length; pixel++) {
    if (mask[pixel] < 0.01) continue
    const colour = toColour(data, pixel * 3)
    let [sum, all] = [0, 1e-6]
    for (const print of prints) {
      const far = Math.hypot((colour[0] - print[0]) * 0.5, colour[1] - print[1], colour[2] - print[2])
      const weight = Math.exp(-far / 9)
      sum += (colour[0] - print[0]) * weight
      all += weight
    }
    light[pixel] = sum / all / (lightest + 40)
  }
  // Of a print something always shows through.
  const [reach, depth] = prints.length > 1 ? [22, 0.8] : [60, 1.5]
  const soft = blurPlane(light, width, Math.max(1, Math.round(length / reach)))
  return soft.map(value => Math.max(-0.62, Math.min(0.4, value * depth)))
}

function joinAlike(groups: Colour[]): Colour[] {
  const joined: Colour[][] = []
  for (const colour of groups) {
    const like = joined.find(([other]) => {
      const share = colour[0] / Math.max(12, other[0])
      return Math.hypot(colour[1] - other[1] * share, colour[2] - other[2] * share) < ONE_CLOTH
    })
    if (like) like.push(colour)
    else joined.push([colour])
  }
  return joined.map(
    same => [0, 1, 2].map(at => same.reduce((sum, colour) => sum + colour[at], 0) / same.length) as Colour,
  )
}
