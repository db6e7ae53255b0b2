import { flood } from '../../sight/pieces'
import type { Photo } from '../../sight/Seen'

/** Arms and bags of passers-by float beside whoever is cut out: only what hangs together with a face stays, or stands. */
export function dropStrangers({ raster, seen }: Photo): Photo {
  const { width, height, figure, faces } = seen
  if (!faces.length) return { raster, seen }
  const noses = faces.map(({ points }) => Math.round(points[30][1]) * width + Math.round(points[30][0]))
  const floor = Array.from({ length: width }, (_, x) => (height - 1) * width + x)
  const isFigure = (pixel: number) => figure[pixel] > 0.3
  const own = flood([...noses, ...floor.filter(isFigure)], width, figure.length, isFigure)
  const [whole, fine] = [figure, seen.fine].map(plane =>
    plane.map((value, pixel) => (own[pixel] ? value : 0)),
  )
  return { raster, seen: { ...seen, figure: whole, fine } }
}
