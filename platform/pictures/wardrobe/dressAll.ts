import { judgeFineness } from '../../sight/judgeFineness'
import type { Face, Photo, Point } from '../../sight/Seen'
import { standAlone } from '../guests/standAlone'
import { dressAnimal } from './dressAnimal'
import { dressOne } from './dressOne'
import type { Garment } from './Garment'

const MOST = 5
/** From one person to the next, in pixels of a garment. */
const STEP = 520

/** Everybody in a photo on a whole new body in new clothes, side by side. */
export async function dressAll(photo: Photo, wear: Garment): Promise<Photo> {
  const people = await dressEach(photo, wear)
  return people.length > 1 ? lineUp(people) : people[0]
}

/** The same, each cut out alone, from left to right. `size` is that of their heads. */
export async function dressEach(photo: Photo, wear: Garment, size?: number): Promise<Photo[]> {
  if (!photo.seen.faces.length) {
    const animal = await dressAnimal(photo, wear)
    return animal ? [animal] : []
  }
  const faces = photo.seen.faces.slice(0, MOST).toSorted((a, b) => a.box.x - b.box.x)
  return Promise.all(
    faces.map(async face => {
      const alone = faces.length > 1 ? await standAlone(photo, face) : photo
      return dressOne(alone, alone.seen.faces[0], wear, size)
    }),
  )
}

function lineUp(people: Photo[]): Photo {
  const [{ raster }] = people
  const [width, height] = [raster.width + STEP * (people.length - 1), raster.height]
  const data = new Uint8Array(width * height * 3)
  const figure = new Float32Array(width * height)
  const faces: Face[] = []
  for (const [index, { raster, seen }] of people.entries()) {
    const left = index * STEP
    for (let pixel = 0; pixel < seen.figure.length; pixel++) {
      const share = seen.figure[pixel]
      if (!share) continue
      const to = Math.floor(pixel / raster.width) * width + left + (pixel % raster.width)
      // Soft edges keep their colour where nobody stands behind them.
      const own = figure[to] ? share : 1
      for (let channel = 0; channel < 3; channel++)
        data[to * 3 + channel] += (raster.data[pixel * 3 + channel] - data[to * 3 + channel]) * own
      figure[to] = Math.max(figure[to], share)
    }
    const [face] = seen.faces
    const points = face.points.map(([x, y]): Point => [x + left, y])
    faces.push({ ...face, points, box: { ...face.box, x: face.box.x + left } })
  }
  const seen = { width, height, figure, faces, isCut: true }
  return { raster: { data, width, height }, seen: { ...seen, fine: judgeFineness(seen) } }
}
