/*
 * Makes a new PNG file from a picture's URL, either with a layer drawn over it or cut down to a
 * part. Both ways load the image first, because the canvas size and the caller's callback depend
 * on it, then draw on a fresh canvas and encode that.
 */
import { canvasToBlob, loadImage } from '#/foundation/media/drawImage'
import type { Box } from './layout'

const FILE_NAME = 'edited-image.png'
const TYPE = 'image/png'

const toFile = (blob: Blob) => new File([blob], FILE_NAME, { type: TYPE })

function createCanvas(width: number, height: number) {
  const canvas = document.createElement('canvas')
  // A canvas drops the fraction of a size, so 666.7 would become 666 without rounding.
  canvas.width = Math.round(width)
  canvas.height = Math.round(height)
  const context = canvas.getContext('2d')
  if (!context) throw new Error('There is no canvas to draw the picture on')
  return { canvas, context }
}

/** The picture as the server keeps it, with what `draw` lays over it at the same width. */
export async function renderOver(url: string, draw: (width: number) => CanvasImageSource): Promise<File> {
  const image = await loadImage(url)
  const { naturalWidth: width, naturalHeight: height } = image
  const { canvas, context } = createCanvas(width, height)
  context.drawImage(image, 0, 0)
  context.drawImage(draw(width), 0, 0, width, height)
  return toFile(await canvasToBlob(canvas, TYPE))
}

/** A part of the picture, as wide as the whole was. */
export async function renderCut(url: string, findCut: (file: HTMLImageElement) => Box): Promise<File> {
  const image = await loadImage(url)
  const { x, y, width, height } = findCut(image)
  // The height follows the shape of the cut: 500 by 500 out of a file 1000 wide becomes 1000 by
  // 1000.
  const { canvas, context } = createCanvas(image.naturalWidth, (image.naturalWidth * height) / width)
  context.imageSmoothingQuality = 'high'
  context.drawImage(image, x, y, width, height, 0, 0, canvas.width, canvas.height)
  return toFile(await canvasToBlob(canvas, TYPE))
}
