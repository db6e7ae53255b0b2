import type { Photo } from '../../sight/Seen'
import { cutAlongHair } from './clearRims'
import { dropGlare } from './dropGlare'
import { isBeforeDark } from './isBeforeDark'
import { keepWall } from './keepWall'

/** What is far behind somebody at the end of an evening. */
const DUSK = [34, 44, 48]

/**
 * Whoever sat before a dark wall brings a little of it along around their hair, as dark as dusk: there it has no edge.
 * Nothing for others.
 */
export function bringDusk(given: Photo): Photo | undefined {
  if (given.seen.faces.length !== 1 || !isBeforeDark(given)) return undefined
  const photo = dropGlare(given)
  const { data, cover } = keepWall(photo, cutAlongHair(photo), DUSK)
  return {
    raster: { ...photo.raster, data },
    seen: { ...photo.seen, figure: cover, isCut: true },
    hasDusk: true,
  }
}
