import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'
import { findSkyline } from './findSkyline'
import { laySnow } from './laySnow'
import { lightOfSnow } from './layWall'
import { snowOnHair } from './snowOnHair'

/** How thick snow lies on roofs and things, in parts of the height. */
const [ON_ROOFS, ON_THINGS, ON_SHOULDERS] = [0.02, 0.018, 0.013]
/** How far from somebody loose hair may be, in parts of the width. */
const LOOSE = 0.02
/** How far a head reaches to each side, in lengths from the eyes to the chin, and down from the top of somebody. */
const HEAD = { aside: 1.5, tall: 0.34 }

/** Whatever the season, it can lie on roofs. */
export function snowOnRoofs(place: Photo, { raster, seen }: Photo): Photo {
  // Nor on loose hair.
  const near = blurPlane(seen.figure, seen.width, Math.round(seen.width * LOOSE))
  const free = (pixel: number) => rise(0.1, 0, near[pixel])
  const cover = { thick: raster.height * ON_ROOFS, light: lightOfSnow(raster), steep: 2.6, free }
  return { ...place, raster: laySnow(place.raster, findSkyline(raster), cover) }
}

/** Snow on roofs and on things that stand there. On people only flakes stay for a while. */
export async function coverWithSnow(
  place: Photo,
  { raster, seen }: Photo,
  hasPerson: boolean,
): Promise<Photo> {
  const { width, height } = raster
  const roofs = snowOnRoofs(place, { raster, seen })
  const tops = Float32Array.from({ length: width }, (_, x) => {
    for (let y = 0; y < height; y++) if (seen.figure[y * width + x] > 0.5) return y
    return 0
  })
  if (seen.faces.length || hasPerson) {
    const cover = { thick: height * ON_SHOULDERS, light: lightOfSnow(raster), steep: 1.3 }
    const covered = laySnow(roofs.raster, findShoulders(tops, seen), cover)
    return { ...place, raster: await snowOnHair({ raster: covered, seen }) }
  }
  const cover = { thick: height * ON_THINGS, light: lightOfSnow(raster), steep: 1.6 }
  return { ...place, raster: laySnow(roofs.raster, tops, cover) }
}

/** Of all that begins somewhere in a photo of people, only what lies beside their heads. */
function findShoulders(tops: Float32Array, { faces, height }: Photo['seen']): Float32Array {
  const heads = faces.map(measureFace)
  const first = Math.min(...tops.filter(Boolean))
  const neck = first + (height - first) * HEAD.tall
  return tops.map((top, x) => {
    const isHead = heads.length
      ? heads.some(
          ({ eyes, chin, length }) =>
            Math.abs(x - eyes[0]) < length * HEAD.aside || top < chin[1] - length * 0.3,
        )
      : top < neck
    return isHead ? 0 : top
  })
}
