import { showsPeople } from '../../sight/plane/paintShapes'
import type { Seen } from '../../sight/Seen'
import { brushOil, seeInPlanes } from '../../sight/treatments/oil'
import type { Raster } from '../kit/Raster'
import { keepFaces } from './keepFaces'

/** How fine the brush is behind people. */
const FINEST = 0.8
/** How much stays as it was under the brush at eyes and lips, and in animals, whose small eyes no brush finds. */
const [EYES, FUR] = [0.78, 0.55]

/** Oil with a fine brush all over, for faces that are only a part of the scene. */
export function paintFinely(clean: Raster, seen: Seen): Raster {
  const figure = seen.figure.map(value => Math.max(value, FINEST))
  const fine = seen.fine.map((value, pixel) => Math.max(value ** 0.5, seen.figure[pixel] * 0.64))
  const model = seeInPlanes(clean, seen)
  const painted = brushOil(model, { ...seen, figure, fine })
  return showsPeople(seen.fine)
    ? keepFaces(painted, model, { fine: seen.fine.map(value => value ** 1.3) }, EYES)
    : keepFaces(painted, clean, seen, FUR)
}
