import { flood } from '../../sight/pieces'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { measureFace, middleOfHead } from '../heads/measureFace'
import { channelsOf } from '../kit/colours'

/** How much colour hair has at least, and light from behind it at most: of the largest channel, what the least lacks. */
const [HAIR, GLARE] = [0.3, 0.2]
const LIGHT = 118
/** Above and below this, in lengths from the eyes to the chin, begin hats and collars; nearer to the middle is a face. */
const [TOP, FOOT, FACE] = [-1.1, 1, 0.95]
/** More of somebody than this is no glare, but white hair or a white scarf. */
const MOST = 0.045

/** Bright spots and white walls beside somebody's hair stay behind, even where single hairs cross them. */
export function dropGlare({ raster, seen }: Photo): Photo {
  const { width, figure, faces } = seen
  if (faces.length !== 1 || colourOf(channelsOf(faces[0].hair)) < HAIR) return { raster, seen }
  const { eyes, length } = measureFace(faces[0])
  const middle = middleOfHead(faces[0])
  const [top, foot] = [TOP, FOOT].map(share => Math.round(eyes[1] + share * length) * width)
  const isGlare = (pixel: number) => {
    if (pixel < top || pixel > foot || Math.abs((pixel % width) - middle) < FACE * length) return false
    const colour = raster.data.subarray(pixel * 3, pixel * 3 + 3)
    return colour[1] > LIGHT && colourOf(colour) < GLARE
  }
  const starts = Array.from(figure.keys()).filter(pixel => figure[pixel] < 0.3 && isGlare(pixel))
  const glare = Float32Array.from(flood(starts, width, figure.length, isGlare))
  const taken = glare.reduce((sum, value, pixel) => sum + value * figure[pixel], 0)
  if (taken > figure.reduce((sum, value) => sum + value, 0) * MOST) return { raster, seen }
  const soft = blurPlane(glare, width, Math.max(1, Math.round(length * 0.012)))
  return { raster, seen: { ...seen, figure: figure.map((value, at) => value * rise(0.75, 0.25, soft[at])) } }
}

const colourOf = (colour: ArrayLike<number>) => {
  const most = Math.max(colour[0], colour[1], colour[2], 1)
  return (most - Math.min(colour[0], colour[1], colour[2])) / most
}
