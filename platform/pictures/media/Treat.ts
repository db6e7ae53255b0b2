import type { Random } from '../kit/chance'
import type { Raster } from '../kit/Raster'

/** Turns a clean drawing, or a photo, into a work in one medium. */
export type Treat = (
  raster: Raster,
  hand: { random: Random; palette: string[]; isBold?: boolean },
) => Promise<Raster>
