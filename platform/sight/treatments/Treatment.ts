import type { Raster } from '../../pictures/kit/Raster'
import type { Seen } from '../Seen'

/** Makes a picture of a photo; `palette` are the colours of a style (#rrggbb), without them it takes its own. */
export type Treatment = (photo: Raster, seen: Seen, palette?: string[]) => Raster
