import type { Size } from '../../sight/plane/resizePlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import type { FoundThing } from '../../sight/things/findThings'
import { isRoom } from '../../sight/things/isRoom'
import { cropColumns } from '../corner/cropColumns'
import { cropRows } from '../corner/cropRows'
import { drawPieces } from '../corner/drawPieces'
import { findSpot, findStand, type Spot } from '../corner/findSpot'
import { findFloor, readCamera, readLight } from '../corner/readRoom'
import type { Solid } from '../corner/solids'
import type { Eyes } from '../guests/Eyes'
import type { Raster } from '../kit/Raster'
import { buildBicycle } from './buildBicycle'
import { buildSnowman } from './buildSnowman'
import { colourSeason, findGround, leafOf } from './colourSeason'
import { coverWithSnow, snowOnRoofs } from './coverWithSnow'
import { driftPetals } from './driftPetals'
import { dropFlakes } from './dropFlakes'
import { findPlainWall, growGarden } from './growGarden'
import { hangAbove } from './hangAbove'
import { hasGround, hasPeople, isWater, layWallBehind } from './layWall'
import { lightRoom } from './lightRoom'
import { readSeason, type Season } from './readSeason'
import { scatterFlowers } from './scatterFlowers'
import { scatterLeaves } from './scatterLeaves'
import { turnLight } from './turnLight'

/** How much people stay as they are, and how much fur and whatever else stands there. */
const [OWN, FUR] = [0.8, 0.5]
const CARE = 0.33
/** The first leaves hang on trees. */
const FALLEN = /(?<!first )leaves/
/** In films of a view petals fall by themselves, and none may stand still in the air. */
const FILMED = /the same view/
/** What one sees there all year round. */
export const STAYS = /bicycle[^,]* in the same place/
/** Less of a row of pixels is a loose hair, and so much of the height is air above it. */
const [LEAST_FILLED, AIR] = [0.03, 0.03]
/** How tall a snowman is, in parts of the photo's height and in metres. */
const SNOWMAN = { share: 0.42, tall: 1.65, edge: 0.9 }

/** In rooms it is as small as if children had built it; how wide it is otherwise, and how much the photo may cut off. */
const [INSIDE, WIDE, SUNK] = [0.5, 1.7, 0.4]

/** The same place in another month. */
export async function changeSeason(given: Photo, wish: string, eyes: Eyes, shown: Size): Promise<Photo> {
  const rows = await cropRows(given, shown, findHead(given))
  const cropped = await cropColumns(rows.photo, shown)
  const season = readSeason(wish)
  const wall = findPlainWall(cropped)
  const photo = wall ? { ...cropped, raster: await growGarden(cropped, season, wall) } : cropped
  const { raster, seen } = photo
  const things = await eyes.findThings(raster)
  const isInside = isRoom(things)
  const smooth = findGround(raster, seen.figure)
  const isNear = hasPeople(seen) || hasGround(raster, smooth)
  // Smooth places between towers are none.
  const ground = isNear ? spareSkin(smooth, raster, things) : smooth.map(() => 0)
  const coloured = wall
    ? turnLight(raster, season, seen.figure)
    : colourSeason(raster, season, { ground, figure: seen.figure, openness: isInside ? 0 : 1 })
  // Behind somebody who is cut off at the waist, what looks like ground is a wall.
  const showsGround = !isInside && !wall && (showsFeet(seen) || !(hasPeople(seen) || isWater(raster)))
  const hasFallen = FALLEN.test(wish) && season !== 'spring' && showsGround
  const changed = hasFallen ? scatterLeaves(coloured, ground) : coloured
  const grown = season === 'spring' && !isInside && !wall ? scatterFlowers(changed, seen.figure) : changed
  // A painted sheet stays white along its edges, but not where somebody's hair is.
  const fine = seen.fine.map((value, pixel) => Math.max(value, seen.figure[pixel] * CARE))
  const place = { raster: keepSubject(grown, photo), seen: { ...seen, fine } }
  const covered = isInside
    ? place
    : season === 'winter'
      ? await coverWithSnow(place, photo, hasPerson(things, raster))
      : /snow on the roofs/.test(wish)
        ? snowOnRoofs(place, photo)
        : place
  const whole = addThings(covered, photo, { wish, season, things, ground, isInside })
  if (isInside) return { ...whole, raster: await lightRoom({ raster: whole.raster, seen }, season) }
  const hasTree = !wall && canHaveTree(cropped)
  const dressed = await hangAbove(whole.raster, photo, wish, hasTree)
  if (season === 'winter') return { ...whole, raster: dropFlakes(dressed, seen) }
  const isPortrait = seen.faces.length > 0 && !hasTree && !FILMED.test(wish)
  return { ...whole, raster: isPortrait ? await driftPetals(dressed, seen, season) : dressed }
}

/** How much of the upper half is green where trees stand. */
const WOODED = 0.05

/** At sea, on summits, on plains and before a wall nobody stands below a branch. */
function canHaveTree({ raster, seen }: Photo): boolean {
  const { data, width, height } = raster
  let [green, count] = [0, 1]
  for (let pixel = 0; pixel < (width * height) / 2; pixel += 11) {
    if (seen.figure[pixel] > 0.3) continue
    const [red, own, blue] = data.subarray(pixel * 3, pixel * 3 + 3)
    // Golden haze is as yellow as it is green.
    if (own > red * 1.02 && own > blue * 1.12 && own < 190) green++
    count++
  }
  return green > count * WOODED
}

const PERSON = 0
/** Whoever is smaller, in parts of the height, only stands somewhere in a landscape. */
const LEAST_PERSON = 0.25

const hasPerson = (things: FoundThing[], { height }: Raster) =>
  things.some(({ kind, height: tall }) => kind === PERSON && tall > height * LEAST_PERSON)

/** How slowly the place around somebody becomes theirs, in parts of its size. */
const SOFT = 0.2

/** An arm that was taken for a part of the place is no ground all the same. */
function spareSkin(ground: Float32Array, { data, width }: Raster, things: FoundThing[]): Float32Array {
  const people = things.filter(({ kind }) => kind === PERSON)
  return ground.map((value, pixel) => {
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    const beside = people.map(({ x: left, y: top, width: wide, height: tall }) => {
      const [aside, below] = [
        Math.min(x - left, left + wide - x) / wide,
        Math.min(y - top, top + tall - y) / tall,
      ]
      return rise(0, SOFT, Math.min(aside, below))
    })
    return value * (1 - Math.max(0, ...beside) * rise(26, 52, data[pixel * 3] - data[pixel * 3 + 2]))
  })
}

type Place = {
  wish: string
  season: Season
  things: FoundThing[]
  ground: Float32Array
  isInside: boolean
}

/** What somebody wishes to see there. */
function addThings(place: Photo, { raster, seen }: Photo, about: Place): Photo {
  const { wish, season, things, ground, isInside } = about
  const solids = /snowman/.test(wish) ? buildSnowman() : STAYS.test(wish) ? buildBicycle() : undefined
  if (!solids) return place
  if (isInside) {
    const camera = readCamera(raster, things)
    const floor = findFloor(raster, things)
    const wide = WIDE * INSIDE
    const spot = findSpot(raster, things, { camera, floor, wide, tall: wide })
    const metre = spot.metre * INSIDE
    return putThere(place, solids, { x: spot.x, y: Math.min(spot.y, raster.height + metre * SUNK), metre })
  }
  const x = findStand(raster, things)
  // Where people fill the photo, nothing stands in front of them.
  if (measureHidden(seen, x) > MOST_HIDDEN) return place
  const hasFooting = showsFeet(seen) || (!isWater(raster) && hasGround(raster, ground, x))
  const foot = hasFooting ? place.raster : layWallBehind(place, season)
  const { share: part, tall, edge } = SNOWMAN
  const { height } = raster
  return putThere({ ...place, raster: foot }, solids, { x, y: height * edge, metre: (height * part) / tall })
}

/** How wide feet are at most that the photo just cuts off. */
const HEELS = 0.1

/** Whoever stands there whole, stands on something. */
function showsFeet(seen: Photo['seen']): boolean {
  const last = seen.figure.subarray(-seen.width * 2, -seen.width)
  return hasPeople(seen) && last.filter(value => value > 0.5).length < seen.width * HEELS
}

/** How much of whoever is in the photo something may hide that stands there. */
const MOST_HIDDEN = 0.3

/** How much of the place around `x`, in pixels, shows people. */
function measureHidden({ figure, width, height }: Photo['seen'], x: number): number {
  const [from, to] = [x - height * SNOWMAN.share * 0.45, x + height * SNOWMAN.share * 0.45]
  let [sum, count] = [0, 0]
  for (let y = Math.round(height * (SNOWMAN.edge - SNOWMAN.share)); y < height * SNOWMAN.edge; y += 4)
    for (let column = Math.max(0, Math.round(from)); column < Math.min(width, to); column += 4, count++)
      sum += figure[y * width + column]
  return sum / Math.max(1, count)
}

/** From where on somebody or something shows that stands there, whether it has a face or not. */
function findHead({ seen: { figure, width, height } }: Photo): number | undefined {
  for (let y = 0; y < height; y++) {
    const row = figure.subarray(y * width, (y + 1) * width)
    if (row.filter(value => value > 0.5).length > width * LEAST_FILLED)
      // Whom the photo cuts off has no head in it.
      return y ? y - height * AIR : undefined
  }
  return undefined
}

function keepSubject(changed: Raster, { raster, seen }: Photo): Raster {
  // No coat is as green as what stands between the legs.
  const isAnimal = !seen.faces.length
  const data = changed.data.map((value, at) => {
    // Grass shines through fur and hair at the edges.
    const pixel = Math.floor(at / 3)
    const own = rise(0.3, 0.95, seen.figure[pixel]) * (isAnimal ? FUR * (1 - greenAt(raster, pixel)) : OWN)
    return value + (raster.data[at] - value) * own
  })
  return { ...changed, data }
}

const greenAt = ({ data }: Raster, pixel: number) =>
  leafOf(data[pixel * 3], data[pixel * 3 + 1], data[pixel * 3 + 2])

/** Something stands on a spot, in the light of the place. */
function putThere(photo: Photo, solids: Solid[], { x, y, metre }: Omit<Spot, 'crowd'>): Photo {
  const { raster, seen } = photo
  const { width, height } = raster
  const camera = { ...readCamera(raster, []), height: 1.3 }
  camera.horizon = y - camera.height * metre
  const far = camera.focal / metre
  const piece = {
    solids,
    x: (x - camera.middle) / metre,
    z: -far,
    turn: x < width / 2 ? 0.35 : -0.35,
  }
  const light = { ...readLight(raster, x), lamp: NO_LAMP }
  const part = { x: x - metre * 1.2, y: 0, width: metre * 2.4, height }
  return { ...drawPieces(photo, [piece], camera, light, part), seen }
}

const NO_LAMP: [number, number, number] = [0, 90, 0]
