import { matteEdges } from '../../sight/matteEdges'
import type { Photo } from '../../sight/Seen'
import { clearRims } from './clearRims'
import { keepWall } from './keepWall'
import { lightGround } from './lightGround'

/** What is far behind somebody at the end of an evening. */
const DUSK = [34, 44, 48]

/**
 * Whoever sat before a dark wall brings a little of it along around their hair, as dark as dusk: there it has no edge.
 * Nothing for others.
 */
export function bringDusk(photo: Photo): Photo | undefined {
  if (photo.seen.faces.length !== 1 || lightGround(DUSK, photo).isDark < 0.5) return undefined
  const { data, cover } = keepWall(photo, clearRims(matteEdges(photo)), {
    ground: DUSK,
    isDark: 1,
    isBusy: true,
  })
  return { raster: { ...photo.raster, data }, seen: { ...photo.seen, figure: cover, isCut: true } }
}
