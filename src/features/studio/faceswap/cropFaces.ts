import { prefixedAssetUrl } from '#/foundation/media/assetUrls'
import { canvasToBlob, loadImage } from '#/foundation/media/drawImage'
import { uploadApi } from '#/foundation/net/uploadApi'
import type { Face } from './Face'
import { findFaceBoxes } from './findFaceBoxes'

/** The mask is read at this width: a face that is smaller than a pixel of it helps nobody. */
const MASK_WIDTH = 320
/** Hair and neck belong to a portrait. */
const REACH = 1.8
const MAX_SIDE_PX = 1024
const QUALITY = 0.9

/** Everybody in a photo as a portrait of their own, from left to right; nothing for photos of one person. */
export async function cropFaces({ imageUrl, path }: Face, photo: File): Promise<File[]> {
  const { data } = await uploadApi.annotateMask({ path, imageUrl })
  const mask = prefixedAssetUrl(data?.images[0], data?.path)
  if (!mask) return []
  const boxes = findFaceBoxes(await readPixels(await loadImage(mask)))
  if (boxes.length < 2) return []
  const address = URL.createObjectURL(photo)
  try {
    const picture = await loadImage(address)
    return await Promise.all(boxes.map((box, index) => cropPortrait(picture, box, `face-${index + 1}.jpg`)))
  } finally {
    URL.revokeObjectURL(address)
  }
}

async function readPixels(mask: HTMLImageElement): Promise<ImageData> {
  const width = Math.min(MASK_WIDTH, mask.width)
  const height = Math.max(1, Math.round((mask.height / mask.width) * width))
  const context = createContext(width, height)
  // Mixed greys would be other faces.
  context.imageSmoothingEnabled = false
  context.drawImage(mask, 0, 0, width, height)
  return context.getImageData(0, 0, width, height)
}

/** `box` is measured in parts of the picture's sides. */
async function cropPortrait(picture: HTMLImageElement, box: number[], name: string): Promise<File> {
  const [x, y, across, down] = box.map((part, at) => part * (at % 2 ? picture.height : picture.width))
  const side = Math.min(Math.max(across, down) * REACH, picture.width, picture.height)
  const within = (start: number, length: number) => Math.min(Math.max(0, start), length - side)
  const left = within(x + across / 2 - side / 2, picture.width)
  const top = within(y + down / 2 - side / 2, picture.height)
  const size = Math.round(Math.min(side, MAX_SIDE_PX))
  const context = createContext(size, size)
  context.drawImage(picture, left, top, side, side, 0, 0, size, size)
  const type = 'image/jpeg'
  return new File([await canvasToBlob(context.canvas, type, QUALITY)], name, { type })
}

function createContext(width: number, height: number): CanvasRenderingContext2D {
  const canvas = document.createElement('canvas')
  canvas.width = width
  canvas.height = height
  const context = canvas.getContext('2d')
  if (!context) throw new Error('This browser cannot draw')
  return context
}
