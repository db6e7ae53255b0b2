import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'

/** No fur, and no tongue, is as red as this; who has more of it than a few scraps is red, such as a parrot. */
const [RED, MOST] = [0.42, 0.02]
/** How thin the strands are that go, and how far from an edge scraps lie, in parts of the photo's width. */
const [STRAND, RIM] = [1 / 260, 1 / 45]

/** Along an outline hang scraps of what stood behind an animal, such as a red bicycle, and strands that are none of its fur. */
export function dropScraps(photo: Photo): Photo {
  const { raster, seen } = photo
  const { figure, width } = seen
  const reachOf = (share: number) => Math.max(1, Math.round(width * share))
  const near = blurPlane(figure, width, reachOf(RIM))
  let [scraps, all] = [0, 1]
  const red = figure.map((value, pixel) => {
    if (value < 0.1) return 0
    all++
    const [first, green, blue] = raster.data.subarray(pixel * 3, pixel * 3 + 3)
    // Brown fur is as red, but has less blue.
    const isRed = first > 50 && first - Math.max(green, blue) > first * RED && green - blue < first * 0.06
    if (!isRed || near[pixel] > 0.8) return 0
    scraps++
    return 1
  })
  if (scraps > all * MOST) return photo
  const around = blurPlane(red, width, reachOf(STRAND))
  const clean = figure.map((value, pixel) => value * rise(0.16, 0.04, around[pixel]))
  // What is thinner than a brush vanishes when it is made smaller, and doesn't come back with the rest.
  const core = blurPlane(clean, width, reachOf(STRAND)).map(value => (value > 0.78 ? 1 : 0))
  const grown = blurPlane(core, width, reachOf(STRAND) * 2)
  return {
    ...photo,
    seen: { ...seen, figure: clean.map((value, pixel) => value * rise(0.03, 0.2, grown[pixel])) },
  }
}
