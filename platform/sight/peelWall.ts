import { flood } from './pieces'
import { blurPlane } from './plane/blurPlane'
import { rise } from './plane/rise'
import type { Photo } from './Seen'

/** How even a wall is, 0 to 255, and how light: black hair before a black wall is even, too. */
const [CALM, LIGHT] = [2.6, 56]
/** Skin is as even as a wall, but warmer. */
const WARM = 20
/** How far beside a face and above its chin shadows are looked for, in heights of the face. */
const [ASIDE, ABOVE] = [0.06, 0.05]

/** The shadow that somebody throws on the wall behind them is as even as that, and has no edge towards it: it goes. */
export function peelWall(photo: Photo): Photo {
  const { raster, seen } = photo
  const { width, height, figure, faces } = seen
  if (!faces.length || seen.isCut) return photo
  const light = Float32Array.from({ length: width * height }, (_, pixel) => raster.data[pixel * 3 + 1])
  const near = Math.max(1, Math.round(width / 300))
  const soft = blurPlane(light, width, near)
  const unrest = blurPlane(
    light.map((value, pixel) => Math.abs(value - soft[pixel])),
    width,
    near,
  )
  const isBeside = (x: number, y: number) =>
    faces.every(({ box, points }) => {
      const [left, right] = [points[0][0], points[16][0]]
      const aside = x < left - box.height * ASIDE || x > right + box.height * ASIDE
      return aside && y < points[8][1] + box.height * ABOVE
    })
  const isWall = (pixel: number) =>
    figure[pixel] < 0.1 ||
    (unrest[pixel] < CALM &&
      soft[pixel] > LIGHT &&
      raster.data[pixel * 3] - raster.data[pixel * 3 + 2] < WARM &&
      isBeside(pixel % width, Math.floor(pixel / width)))
  const outside = Array.from(figure.keys()).filter(pixel => figure[pixel] < 0.1)
  const wall = flood(outside, width, figure.length, isWall)
  const soften = blurPlane(Float32Array.from(wall), width, near)
  const peeled = figure.map((value, pixel) => value * (wall[pixel] ? 0 : rise(0.75, 0.35, soften[pixel])))
  return { ...photo, seen: { ...seen, figure: peeled } }
}
