import type { FoundThing } from '../../sight/findThings'
import type { Size } from '../../sight/plane/resizePlane'
import type { Photo } from '../../sight/Seen'
import { drawPieces } from '../corner/drawPieces'
import { findStand } from '../corner/findSpot'
import { readCamera, readLight } from '../corner/readRoom'
import type { Solid } from '../corner/solids'
import type { Eyes } from '../guests/Eyes'
import type { Raster } from '../kit/Raster'
import { buildBicycle } from './buildBicycle'
import { buildSnowman } from './buildSnowman'
import { colourSeason, findGround, readSeason } from './colourSeason'
import { scatterLeaves } from './scatterLeaves'

/** How much whoever or whatever stands there stays as it is. */
const OWN = 0.88
/** What one sees there all year round. */
export const STAYS = /bicycle[^,]* in the same place/
/** How tall a snowman is, in parts of the photo's height and in metres. */
const SNOWMAN = { share: 0.42, tall: 1.65, edge: 0.93 }

/** The same place in another month. */
export async function changeSeason(photo: Photo, wish: string, eyes: Eyes, shown: Size): Promise<Photo> {
  const { raster, seen } = photo
  const season = readSeason(wish)
  const things = await eyes.findThings(raster)
  const ground = findGround(raster)
  const coloured = colourSeason(raster, season, ground)
  const changed = /leaves/.test(wish) ? scatterLeaves(coloured, ground) : coloured
  const place = { raster: keepSubject(changed, photo), seen }
  if (/snowman/.test(wish)) return putThere(place, buildSnowman(), { things, shown })
  return STAYS.test(wish) ? putThere(place, buildBicycle(), { things, shown }) : place
}

function keepSubject(changed: Raster, { raster, seen }: Photo): Raster {
  const data = changed.data.map((value, at) => {
    const own = seen.figure[Math.floor(at / 3)] * OWN
    return value + (raster.data[at] - value) * own
  })
  return { ...changed, data }
}

/** On the side where less stands, in the light of the place. */
function putThere(
  photo: Photo,
  solids: Solid[],
  { things, shown }: { things: FoundThing[]; shown: Size },
): Photo {
  const { raster, seen } = photo
  const { width, height } = raster
  const metre = (height * SNOWMAN.share) / SNOWMAN.tall
  const x = findStand(raster, things, Math.min(1, (height * shown.width) / shown.height / width))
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
