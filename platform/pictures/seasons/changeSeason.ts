import type { Size } from '../../sight/plane/resizePlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { cropRows } from '../corner/cropRows'
import { drawPieces } from '../corner/drawPieces'
import { findStand } from '../corner/findSpot'
import { readCamera, readLight } from '../corner/readRoom'
import type { Solid } from '../corner/solids'
import type { Eyes } from '../guests/Eyes'
import type { Raster } from '../kit/Raster'
import { buildBicycle } from './buildBicycle'
import { buildSnowman } from './buildSnowman'
import { colourSeason, findGround, readSeason } from './colourSeason'
import { hasGround, isWater, layWall } from './layWall'
import { scatterLeaves } from './scatterLeaves'

/** How much whoever or whatever stands there stays as it is. */
const OWN = 0.88
const CARE = 0.33
/** The first leaves hang on trees. */
const FALLEN = /(?<!first )leaves/
/** What one sees there all year round. */
export const STAYS = /bicycle[^,]* in the same place/
/** Less of a row of pixels is a loose hair, and so much of the height is air above it. */
const [LEAST_FILLED, AIR] = [0.03, 0.03]
/** How tall a snowman is, in parts of the photo's height and in metres. */
const SNOWMAN = { share: 0.42, tall: 1.65, edge: 0.9 }

/** The same place in another month. */
export async function changeSeason(given: Photo, wish: string, eyes: Eyes, shown: Size): Promise<Photo> {
  const { photo } = await cropRows(given, shown, findHead(given))
  const { raster, seen } = photo
  const season = readSeason(wish)
  const things = await eyes.findThings(raster)
  const smooth = findGround(raster)
  const isNear = hasPeople(seen) || hasGround(raster, smooth)
  // Smooth places between towers are none.
  const ground = isNear ? smooth : smooth.map(() => 0)
  const coloured = colourSeason(raster, season, ground)
  const changed = FALLEN.test(wish) ? scatterLeaves(coloured, ground) : coloured
  // A painted sheet stays white along its edges, but not where somebody's hair is.
  const fine = seen.fine.map((value, pixel) => Math.max(value, seen.figure[pixel] * CARE))
  const place = { raster: keepSubject(changed, photo), seen: { ...seen, fine } }
  const solids = /snowman/.test(wish) ? buildSnowman() : STAYS.test(wish) ? buildBicycle() : undefined
  if (!solids) return place
  const x = findStand(
    raster,
    things,
    Math.min(1, (raster.height * shown.width) / shown.height / raster.width),
  )
  // Where people fill the photo, nothing stands in front of them.
  if (measureHidden(seen, x) > MOST_HIDDEN) return place
  const hasFooting = hasPeople(seen) || (!isWater(raster) && hasGround(raster, ground, x))
  const foot = hasFooting ? place.raster : layWall(place.raster, season)
  // Thin wheels would be lost in front of something dark.
  return putThere({ ...place, raster: STAYS.test(wish) ? clearAir(foot, x) : foot }, solids, x)
}

/** How light the mist behind something thin is, how much of the place it hides, and how far it reaches. */
const MIST = { light: 226, share: 0.62, wide: 0.42, tall: 0.34 }

/** Mist behind whatever stands at `x`, in pixels. */
function clearAir({ data, width, height }: Raster, x: number): Raster {
  const middle = height * (SNOWMAN.edge - MIST.tall * 0.4)
  const result = Uint8Array.from(data)
  for (let pixel = 0; pixel < width * height; pixel++) {
    const across = ((pixel % width) - x) / height / MIST.wide
    const down = (Math.floor(pixel / width) - middle) / height / MIST.tall
    const share = MIST.share * rise(1, 0.3, Math.hypot(across, down))
    for (let at = pixel * 3; at < pixel * 3 + 3; at++)
      if (data[at] < MIST.light) result[at] = data[at] + (MIST.light - data[at]) * share
  }
  return { data: result, width, height }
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

/** Less of a photo is a swan or a stone. */
const LEAST_PEOPLE = 0.03

/** Whoever stands there has something to stand on. */
export const hasPeople = ({ figure }: Pick<Photo['seen'], 'figure'>) =>
  figure.reduce((sum, value) => sum + value, 0) > figure.length * LEAST_PEOPLE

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
  const data = changed.data.map((value, at) => {
    const own = seen.figure[Math.floor(at / 3)] * OWN
    return value + (raster.data[at] - value) * own
  })
  return { ...changed, data }
}

/** Something stands at `x`, in pixels, in the light of the place. */
function putThere(photo: Photo, solids: Solid[], x: number): Photo {
  const { raster, seen } = photo
  const { width, height } = raster
  const metre = (height * SNOWMAN.share) / SNOWMAN.tall
  const camera = { ...readCamera(raster, []), height: 1.3 }
  camera.horizon = height * SNOWMAN.edge - camera.height * metre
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
