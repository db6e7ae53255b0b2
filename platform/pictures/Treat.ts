import type { Random } from './chance'
import type { Raster } from './Raster'

/** Turns a clean drawing, or a photo, into a work in one medium. */
export type Treat = (raster: Raster, hand: { random: Random; palette: string[] }) => Promise<Raster>
