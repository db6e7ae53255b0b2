import { keepFaceBoxes, type Size } from '../run/groupPhoto/faceBoxes'
import { createFaceFinder, type FoundFace } from './createFaceFinder'

/** Phones have little memory: a picture is never read whole. */
const STRIP_PIXELS = 1_000_000
/** A mask reaches beyond the face, so that hair and chin blend in. */
const ENLARGEMENT = 1.5
const TYPE = 'image/png'

export interface FaceMask {
  /** [x, y, width, height] in pixels of the photo. */
  box: number[]
  /** As large as the photo: the face white, everything else black. */
  mask: Blob
}

/**
 * Draws a mask for each face of an annotation. `shape` is that of the app's results: a face that they crop away could never
 * be filled, and is none. It takes a while for large photos, so a thread of its own should do it.
 */
export async function drawFaceMasks(annotationUrl: string, shape: Size): Promise<FaceMask[]> {
  const picture = await loadPicture(annotationUrl)
  const { width, height } = picture
  const faces = findFaces(picture, box => keepFaceBoxes([box], { width, height }, shape).length > 0)
  picture.close()
  const masks: FaceMask[] = []
  for (const face of faces) masks.push({ box: face.box, mask: await drawMask(face, width, height) })
  return masks
}

async function loadPicture(address: string): Promise<ImageBitmap> {
  const response = await fetch(address)
  if (!response.ok) throw new Error(`The annotation could not be loaded: ${response.status}`)
  return createImageBitmap(await response.blob(), { colorSpaceConversion: 'none' })
}

function findFaces(picture: ImageBitmap, isWanted: (box: number[]) => boolean): FoundFace[] {
  const { width, height } = picture
  const finder = createFaceFinder(width, height)
  const rows = Math.min(height, Math.max(1, Math.floor(STRIP_PIXELS / width)))
  const { context } = createCanvas(width, rows)
  for (let top = 0; top < height; top += rows) {
    context.drawImage(picture, 0, -top)
    finder.read(top, context.getImageData(0, 0, width, Math.min(rows, height - top)).data)
  }
  return finder.find(isWanted)
}

function drawMask({ box, cutOut }: FoundFace, width: number, height: number): Promise<Blob> {
  const [x, y, across, down] = box
  const face = createCanvas(across, down)
  face.context.putImageData(new ImageData(cutOut(), across, down), 0, 0)
  const { canvas, context } = createCanvas(width, height)
  context.fillRect(0, 0, width, height)
  const margin = (ENLARGEMENT - 1) / 2
  context.drawImage(
    face.canvas,
    x - across * margin,
    y - down * margin,
    across * ENLARGEMENT,
    down * ENLARGEMENT,
  )
  return canvas.convertToBlob({ type: TYPE })
}

function createCanvas(width: number, height: number) {
  const canvas = new OffscreenCanvas(width, height)
  const context = canvas.getContext('2d', { willReadFrequently: true })
  if (!context) throw new Error('This browser cannot draw')
  return { canvas, context }
}
