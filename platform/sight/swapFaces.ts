import { toSharp } from '../pictures/kit/Raster'
import { openPhoto } from './openPhoto'
import type { Box, Face } from './Seen'
import { swapFace } from './swapFace'

/** A photo whose face goes to a place in another picture, in the pixels of that picture's file. */
export type Swap = { photo: Uint8Array; place: Box }

/** Puts people's faces into a group picture; whoever has none stays as they are. */
export async function swapFaces(group: Uint8Array, swaps: Swap[], fileWidth: number): Promise<Uint8Array> {
  const target = await openPhoto(group)
  const scale = target.raster.width / fileWidth
  let { raster } = target
  for (const { photo, place } of swaps) {
    const source = await openPhoto(photo)
    const face = findFaceAt(target.seen.faces, place, scale)
    const [own] = source.seen.faces
    if (face && own) raster = swapFace({ ...target, raster }, face, source, own)
  }
  return toSharp(raster).jpeg({ quality: 92 }).toBuffer()
}

function findFaceAt(faces: Face[], place: Box, scale: number): Face | undefined {
  const x = (place.x + place.width / 2) * scale
  const y = (place.y + place.height / 2) * scale
  const distance = ({ box }: Face) =>
    Math.hypot(box.x + box.width / 2 - x, box.y + box.height / 2 - y) / box.width
  const [nearest] = faces.toSorted((a, b) => distance(a) - distance(b))
  return nearest && distance(nearest) < 0.8 ? nearest : undefined
}
