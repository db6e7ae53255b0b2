import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { findSkyline } from './findSkyline'
import { laySnow } from './laySnow'
import { lightOfSnow } from './layWall'
import { snowOnHair } from './snowOnHair'

/** How thick snow lies on roofs and things, in parts of the height. */
const [ON_ROOFS, ON_THINGS] = [0.02, 0.018]

/** Whatever the season, it can lie on roofs. */
export function snowOnRoofs(place: Photo, { raster, seen }: Photo): Photo {
  // Nor on loose hair.
  const free = (pixel: number) => rise(0.2, 0, seen.figure[pixel])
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
  if (seen.faces.length || hasPerson)
    return { ...place, raster: await snowOnHair({ raster: roofs.raster, seen }) }
  const tops = Float32Array.from({ length: width }, (_, x) => {
    for (let y = 0; y < height; y++) if (seen.figure[y * width + x] > 0.5) return y
    return 0
  })
  const cover = { thick: height * ON_THINGS, light: lightOfSnow(raster), steep: 1.6 }
  return { ...place, raster: laySnow(roofs.raster, tops, cover) }
}
