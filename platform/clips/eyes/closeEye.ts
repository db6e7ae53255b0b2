import type { Raster } from '../../pictures/kit/Raster'
import { rise } from '../../sight/plane/rise'
import { drawLashes } from './drawLashes'
import { BESIDE, drawLids } from './drawLids'
import { type Opening, toPhoto } from './findOpening'
import { readBetween } from './readBetween'
import { lightOf } from './readSkin'

/** How far around an eye its skin moves, in widths of it. */
const REACH = 1.25

type Wish = {
  /** 1 closes an eye. */
  share: number
  /** On which side of the photo it has its outer corner. */
  side: -1 | 1
  hasGlasses: boolean
}

/** Closes an eye of a photo, with dark lashes along the edge of its upper lid. */
export function closeEye(photo: Raster, result: Raster, eye: Opening, { share, side, hasGlasses }: Wish) {
  const { middle, way, half } = eye
  const lids = drawLids(photo, eye, share, hasGlasses)
  const dark = findDarkest(photo, eye)
  const reach = half * 2 * REACH
  const [left, top] = middle.map(value => Math.max(0, Math.floor(value - reach)))
  const [right, bottom] = [
    Math.min(photo.width, middle[0] + reach),
    Math.min(photo.height, middle[1] + reach),
  ]
  for (let row = top; row < bottom; row++)
    for (let column = left; column < right; column++) {
      const [dx, dy] = [column - middle[0], row - middle[1]]
      const [across, down] = [dx * way[0] + dy * way[1], dy * way[0] - dx * way[1]]
      const along = across / half
      if (Math.abs(along) >= BESIDE) continue
      const lash = drawLashes(along * side, down - lids.edgeAt(along), half * 2) * rise(0, 0.4, share)
      const colour = lids.colourAt(across, down)
      const at = (row * photo.width + column) * 3
      for (let channel = 0; channel < 3; channel++) {
        const value = colour[channel] + (dark[channel] - colour[channel]) * lash
        result.data[at + channel] = Math.max(0, Math.min(255, value))
      }
    }
}

/** In haze nothing is black: lashes are as dark as the darkest of the open eye. */
function findDarkest(photo: Raster, eye: Opening): number[] {
  const places = [-0.4, -0.2, 0, 0.2, 0.4].flatMap(along =>
    [0.9, 0.6, 0.3].map(up => readBetween(photo, ...toPhoto(eye, along * eye.half, up * eye.top))),
  )
  return places.reduce((darkest, colour) => (lightOf(colour) < lightOf(darkest) ? colour : darkest))
}
