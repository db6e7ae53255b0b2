import { createHash } from 'node:crypto'
import type { Raster } from '../pictures/kit/Raster'
import type { Box, Seen } from './Seen'
import { findAnimalHead } from './things/findAnimalHead'

const MOST_KEPT = 200
const heads = new Map<string, Promise<Box | undefined>>()

type Outline = Pick<Seen, 'width' | 'figure'>

/** No two photos have the same outline, also where their light was changed. */
const nameOf = ({ width, figure }: Outline, isAnimal: boolean) =>
  createHash('sha256').update(figure).update(`${width} ${isAnimal}`).digest('hex')

/** The head of an animal. Several pictures are made from each photo, and looking for it takes longer than drawing. */
export function recallHead(
  raster: Raster,
  seen: Outline & Pick<Seen, 'height'>,
  isAnimal = false,
): Promise<Box | undefined> {
  const name = nameOf(seen, isAnimal)
  const known = heads.get(name)
  if (known) return known
  const found = findAnimalHead(raster, seen, isAnimal)
  keep(name, found)
  // A failure is no answer for the next picture.
  found.catch(() => heads.delete(name))
  return found
}

/** An outline that was mended has the same head. */
export function rememberHead(outline: Outline, head: Box) {
  keep(nameOf(outline, false), Promise.resolve(head))
}

function keep(name: string, head: Promise<Box | undefined>) {
  heads.set(name, head)
  const [oldest] = heads.keys()
  if (heads.size > MOST_KEPT) heads.delete(oldest)
}
