import { type Colour, collectGroups, toColour } from '../../sight/colourGroups'
import { blurPlane } from '../../sight/plane/blurPlane'
import { followEdges } from '../../sight/plane/followEdges'
import type { Photo } from '../../sight/Seen'
import { shrink } from '../guests/findClothes'
import { channelsOf } from '../kit/colours'
import { clamp } from '../kit/Raster'
import { findWorn } from './findWorn'
import type { Garment } from './Garment'
import { openGarment } from './openGarment'
import { readSewn } from './readSewn'
import { CHIN, chooseCut, findTrim, limitSize, SCALE, SHIRT, weaveCloth } from './wearGarment'

/** With less than this to be seen of them, in squares of the length from the eyes to the chin, new clothes would hardly show. */
const LEAST = 1.1
/** These leave arms and chest bare. */
const OPEN = new Set<Garment['outfit']>(['dress', 'tee'])
/** How far around the neck a collar stays open, in halves of its width and in lengths below the chin. */
const COLLAR = { aside: 1.7, below: 0.75 }

/**
 * New clothes on somebody's own body, in the pose and the light of the photo: they end where the old ones did. Gives
 * nothing if the photo shows too little of those.
 */
export async function dressOwn(given: Photo, wear: Garment): Promise<Photo | undefined> {
  const photo = await limitSize(given)
  const { raster, seen } = photo
  const { data, width } = raster
  const { length, neck, chin, ...found } = findWorn(photo, seen.faces[0], !OPEN.has(wear.outfit))
  if (found.area < LEAST) return undefined
  const [sewn, cloth] = await Promise.all([openGarment(chooseCut(wear)), weaveCloth(wear)])
  const read = readSewn(sewn, { cloth, second: channelsOf(SHIRT), third: channelsOf(findTrim(wear)) })
  const mask = followEdges(raster, shrink(raster, found.size), found.worn, {
    radius: 2,
    tolerance: 4e-4,
  }).map((value, pixel) => value * seen.figure[pixel])
  const folds = findFolds(photo, mask, length)
  const result = Uint8Array.from(data)
  const colour = [0, 0, 0]
  for (let pixel = 0; pixel < mask.length; pixel++) {
    if (mask[pixel] < 0.01) continue
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    const [aside, below] = [(x - neck.x) / length, (y - chin) / length]
    const bend = folds[pixel] * BEND
    const [gx, gy] = [CHIN[0] + aside * SCALE + bend, CHIN[1] + below * SCALE + bend]
    const { cover, bare } = read(gx, gy, NO_SKIN, colour)
    const isSewn = cover > 0.5 && bare < 0.5
    if (
      !isSewn &&
      Math.abs(x - neck.x) < COLLAR.aside * neck.half &&
      below < COLLAR.below &&
      !OPEN.has(wear.outfit)
    )
      continue
    // Where sleeves are not where a mannequin has them, there is cloth all the same.
    const at = (wrap(gy, cloth.height) * cloth.width + wrap(gx, cloth.width)) * 3
    const shade = 1 + folds[pixel] * (isSewn ? 0.5 : 1)
    for (let channel = 0; channel < 3; channel++) {
      const to = pixel * 3 + channel
      const dye = isSewn ? colour[channel] : cloth.data[at + channel]
      result[to] = clamp(data[to] + (dye * shade - data[to]) * mask[pixel])
    }
  }
  return { raster: { ...raster, data: result }, seen }
}

/** How far prints follow the folds, in pixels of the cloth. */
const BEND = 14
const NO_SKIN = [0, 0, 0]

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
  const soft = blurPlane(light, width, Math.max(1, Math.round(length / 60)))
  return soft.map(value => Math.max(-0.62, Math.min(0.4, value * 1.5)))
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
