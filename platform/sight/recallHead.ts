import { createHash } from 'node:crypto'
import type { Raster } from '../pictures/kit/Raster'
import type { Box, Seen } from './Seen'
import { findAnimalHead } from './things/findAnimalHead'

const MOST_KEPT = 200
const heads = new Map<string, Promise<Box | undefined>>()

/** The head of an animal. Several pictures are made from each photo, and looking for it takes longer than drawing. */
export function recallHead(raster: Raster, seen: Seen, isAnimal: boolean): Promise<Box | undefined> {
  const name = createHash('sha256')
    .update(raster.data)
    .update(seen.figure)
    .update(`${raster.width} ${isAnimal}`)
    .digest('hex')
  const known = heads.get(name)
  if (known) return known
  const found = findAnimalHead(raster, seen, isAnimal)
  heads.set(name, found)
  // A failure is no answer for the next picture.
  found.catch(() => heads.delete(name))
  const [oldest] = heads.keys()
  if (heads.size > MOST_KEPT) heads.delete(oldest)
  return found
}
