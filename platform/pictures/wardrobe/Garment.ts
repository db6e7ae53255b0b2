import type { Colour } from '../kit/colours'
import type { Raster } from '../kit/Raster'
import type { Person } from '../people/describePerson'

/** New clothes for somebody in a photo. */
export type Garment = {
  outfit: 'suit' | 'shirt' | 'knit' | 'dress' | 'duffel' | 'raincoat' | 'tunic' | 'tee' | 'scarf'
  cloth: Colour
  /** What is printed on it. */
  pattern?: Person['pattern']
  /** Cloth that repeats, in place of a colour. */
  weave?: Raster
  hasTie?: boolean
  /** Long hair is worn behind the shoulders. */
  isHairTied?: boolean
}
