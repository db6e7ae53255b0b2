import { measureFace } from '../../pictures/heads/measureFace'
import type { Raster } from '../../pictures/kit/Raster'
import type { Box, Face, Point } from '../Seen'
import { isKindOfAnimal } from './chooseThing'
import type { FoundThing } from './findThings'
import { shrinkPhoto } from './shrinkPhoto'

const LONG_SIDE = 512
/** Seams are in the middle part of a collage, and so much of their length is an edge. */
const [FROM, TO, CLEAR] = [0.2, 0.8, 0.7]
const LEAST_STEP = 40
/** Edges between photos are blurred a little. */
const INSET = 0.006

/** Of several photos of animals that were put together into one, that in which one holds its head up, or else shows best. */
export async function findPanel(
  photo: Raster,
  faces: Face[],
  things: FoundThing[],
): Promise<Box | undefined> {
  const animals = things.filter(({ kind }) => isKindOfAnimal(kind)).toSorted((a, b) => b.score - a.score)
  if (animals.length < 2) return undefined
  const small = await shrinkPhoto(photo, LONG_SIDE)
  const seams = [findSeam(small, 0), findSeam(small, 1)]
  if (!seams.some(Boolean)) return undefined
  const [upright] = faces.toSorted((a, b) => Math.abs(measureFace(a).lean) - Math.abs(measureFace(b).lean))
  const best = upright?.box ?? animals[0]
  const middle: Point = [best.x + best.width / 2, best.y + best.height / 2]
  const inset = Math.max(photo.width, photo.height) * INSET
  const [[x, right], [y, bottom]] = [photo.width, photo.height].map((side, axis) => {
    const seam = (seams[axis] ?? 0) * side
    return middle[axis] < seam ? [inset, seam - inset] : [seam + inset, side - inset]
  })
  return { x, y, width: right - x, height: bottom - y }
}

/** Where a straight edge goes through all of a photo: across it or down, as a part of its side. */
function findSeam({ data, width, height }: Raster, axis: 0 | 1): number | undefined {
  const [side, length] = axis ? [height, width] : [width, height]
  const pixelAt = (at: number, along: number) => (axis ? at * width + along : along * width + at) * 3
  const stepAt = (at: number, along: number) => {
    const [one, next] = [pixelAt(at, along), pixelAt(at + 1, along)]
    return [0, 1, 2].reduce((sum, channel) => sum + Math.abs(data[one + channel] - data[next + channel]), 0)
  }
  let best = { share: CLEAR, at: 0 }
  for (let at = Math.round(side * FROM); at < side * TO; at++) {
    let count = 0
    for (let along = 0; along < length; along++) {
      const edge = Math.max(stepAt(at - 1, along), stepAt(at, along))
      if (edge < LEAST_STEP) continue
      const near = Math.max(...[-4, -3, 2, 3].map(away => stepAt(at + away, along)))
      if (edge > near * 1.5) count++
    }
    if (count / length > best.share) best = { share: count / length, at }
  }
  return best.at ? (best.at + 0.5) / side : undefined
}
