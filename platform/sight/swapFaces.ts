import type { Box, Face, Photo } from './Seen'
import { swapFace } from './swapFace'

/** Somebody's photo, and the place in a group picture that this person takes. */
type Swap = { guest: Photo; place: Box }

/** Puts people's faces into a group picture; nothing if one of them, or of the places, has no face. */
export function swapFaces(group: Photo, swaps: Swap[]): Photo | undefined {
  let { raster } = group
  for (const { guest, place } of swaps) {
    const face = findFaceAt(group.seen.faces, place)
    const [own] = guest.seen.faces
    if (!face || !own) return undefined
    raster = swapFace({ ...group, raster }, face, guest, own)
  }
  return { ...group, raster }
}

function findFaceAt(faces: Face[], place: Box): Face | undefined {
  const distance = ({ box }: Face) =>
    Math.hypot(
      box.x + (box.width - place.width) / 2 - place.x,
      box.y + (box.height - place.height) / 2 - place.y,
    ) / box.width
  const [nearest] = faces.toSorted((a, b) => distance(a) - distance(b))
  return nearest && distance(nearest) < 0.8 ? nearest : undefined
}
