import sharp from 'sharp'
import { cropPhoto } from '../sight/cropPhoto'
import type { Photo } from '../sight/Seen'
import { swapFaces } from '../sight/swapFaces'
import type { FaceSwap } from './swapFaces'

type LookAt = (photo: Uint8Array) => Promise<Photo>

/** A group photo in which guests take the places of some; nothing if a face can't be found. */
export async function joinPhoto(
  group: Buffer,
  swaps: FaceSwap<Buffer>[],
  { width, height }: { width: number; height: number },
  lookAt: LookAt,
): Promise<Photo | undefined> {
  const photo = await lookAt(group)
  const { autoOrient } = await sharp(group).metadata()
  const scale = photo.raster.width / autoOrient.width
  const places = []
  for (const { photo: guest, box } of swaps) {
    const [x = 0, y = 0, across = 1, down = 1] = box.map(side => side * scale)
    places.push({ guest: await lookAt(guest), place: { x, y, width: across, height: down } })
  }
  const joined = swapFaces(photo, places)
  return joined && cropPhoto(joined, findPart(joined, width / height), width, height)
}

/** As much of the photo as fits the shape, with all faces if that is possible. */
function findPart({ seen }: Photo, shape: number) {
  const { width, height, faces } = seen
  const across = Math.min(width, height * shape)
  const down = across / shape
  const middle = (from: number, to: number, side: number, length: number) =>
    Math.min(length - side, Math.max(0, (from + to - side) / 2))
  const [left, right] = [
    Math.min(...faces.map(({ box }) => box.x)),
    Math.max(...faces.map(({ box }) => box.x + box.width)),
  ]
  // Heads stand in the upper half of a picture.
  const top = Math.min(...faces.map(({ box }) => box.y))
  return {
    x: middle(left, right, across, width),
    y: middle(top, top + down * 0.7, down, height),
    width: across,
    height: down,
  }
}
