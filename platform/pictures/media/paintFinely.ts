import { showsPeople } from '../../sight/plane/paintShapes'
import type { Seen } from '../../sight/Seen'
import { treatments } from '../../sight/treatments/treatments'
import type { Raster } from '../kit/Raster'
import { keepFaces } from './keepFaces'

/** How fine the brush is behind people, and how much of the photo stays in their faces. */
const [FINEST, CLEAR] = [0.8, 0.25]
/** The same for animals, whose small eyes no brush finds. */
const FUR = 0.55

/** Oil with a fine brush all over, for faces that are only a part of the scene. */
export function paintFinely(clean: Raster, seen: Seen): Raster {
  const figure = seen.figure.map(value => Math.max(value, FINEST))
  const fine = seen.fine.map((value, pixel) => Math.max(value ** 0.6, seen.figure[pixel] * 0.5))
  return keepFaces(
    treatments.oil(clean, { ...seen, figure, fine }),
    clean,
    seen,
    showsPeople(seen.fine) ? CLEAR : FUR,
  )
}
