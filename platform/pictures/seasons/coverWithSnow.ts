import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { channelsOf } from '../kit/colours'
import { findSkyline } from './findSkyline'
import { laySnow } from './laySnow'
import { lightOfSnow } from './layWall'

/** How thick snow lies on roofs and things, in parts of the height, and on people, in parts of their faces. */
const [ON_ROOFS, ON_THINGS, ON_PEOPLE] = [0.02, 0.018, 0.09]

/** Which part of its light is red, green and blue. */
const hueOf = (colour: number[]) => {
  const sum = colour[0] + colour[1] + colour[2] + 1
  return colour.map(value => value / sum)
}

/** Whatever the season, it can lie on roofs. */
export function snowOnRoofs(place: Photo, { raster, seen }: Photo): Photo {
  const free = (pixel: number) => 1 - seen.figure[pixel]
  const cover = { thick: raster.height * ON_ROOFS, light: lightOfSnow(raster), steep: 2.6, free }
  return { ...place, raster: laySnow(place.raster, findSkyline(raster), cover) }
}

/** Snow on roofs, and on whoever stands there. */
export function coverWithSnow(place: Photo, { raster, seen }: Photo): Photo {
  const { width, height } = raster
  const light = lightOfSnow(raster)
  const roofs = snowOnRoofs(place, { raster, seen })
  const skins = seen.faces.map(({ box, skin }) => ({ box, hue: hueOf(channelsOf(`#${skin}`)) }))
  // On arms it melts.
  const isBareSkin = (x: number, y: number) => {
    const at = (Math.min(height - 1, y + Math.round(height / 70)) * width + x) * 3
    const hue = hueOf([...raster.data.subarray(at, at + 3)])
    return skins.some(
      ({ box, hue: skin }) =>
        Math.abs(x - box.x - box.width / 2) > box.width * 0.7 &&
        hue.every((share, channel) => Math.abs(share - skin[channel]) < 0.05),
    )
  }
  const tops = Float32Array.from({ length: width }, (_, x) => {
    for (let y = 0; y < height; y++) if (seen.figure[y * width + x] > 0.5) return isBareSkin(x, y) ? 0 : y
    return 0
  })
  const [face] = seen.faces
  const thick = face ? face.box.height * ON_PEOPLE : height * ON_THINGS
  const dry = (pixel: number) => 1 - rise(0.3, 0.5, seen.fine[pixel])
  const onPeople = laySnow(roofs.raster, tops, { thick, light, steep: 1.6, free: face && dry })
  return { ...place, raster: onPeople }
}
