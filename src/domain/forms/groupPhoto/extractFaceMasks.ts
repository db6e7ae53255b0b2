import type { ApplicationId, FileName } from '#/foundation/api/records/common'
import { canvasToBlob } from '#/foundation/media/drawImage'
import { uploadApi } from '#/foundation/net/uploadApi'
import { wait } from '#/foundation/util/wait'
import { keepFaceBoxes, type Size } from '../run/groupPhoto/faceBoxes'
import { createFaceFinder, type FoundFace } from './createFaceFinder'

const MASK_TYPE = 102
/** So much is read at once: the page must go on moving. */
const STRIP_PIXELS = 500_000
/** A mask reaches beyond the face, so that hair and chin blend in. */
const ENLARGEMENT = 1.5

export interface FaceMasks {
  /** [x, y, width, height] in pixels of the photo. */
  maskBox: number[][]
  /** The mask of each box. */
  maskUrl: FileName[]
}

/**
 * Makes a mask for each face of an annotation, and uploads it. Fails if any of them does. `shape` is that of the app's
 * results: a face that they crop away could never be filled, and is none.
 */
export async function extractFaceMasks(
  annotationUrl: string,
  appId: ApplicationId,
  shape: Size,
): Promise<FaceMasks> {
  const picture = await loadBitmap(annotationUrl)
  const { width, height } = picture
  const finder = await readFaces(picture)
  const faces = finder.find(box => keepFaceBoxes([box], { width, height }, shape).length > 0)
  picture.close()
  const masks: File[] = []
  for (const face of faces) {
    masks.push(await drawMask(face, width, height))
    await wait(0)
  }
  const maskUrl = await Promise.all(masks.map(mask => uploadMask(mask, appId)))
  return { maskBox: faces.map(({ box }) => box), maskUrl }
}

async function loadBitmap(address: string): Promise<ImageBitmap> {
  const response = await fetch(address)
  if (!response.ok) throw new Error(`The annotation could not be loaded: ${response.status}`)
  return createImageBitmap(await response.blob(), { colorSpaceConversion: 'none' })
}

async function readFaces(picture: ImageBitmap) {
  const { width, height } = picture
  const finder = createFaceFinder(width, height)
  const rows = Math.max(1, Math.floor(STRIP_PIXELS / width))
  const { context } = createCanvas(width, Math.min(rows, height))
  for (let top = 0; top < height; top += rows) {
    context.drawImage(picture, 0, -top)
    finder.read(top, context.getImageData(0, 0, width, Math.min(rows, height - top)).data)
    await wait(0)
  }
  return finder
}

async function drawMask({ box, cutOut }: FoundFace, width: number, height: number): Promise<File> {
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
  const type = 'image/png'
  return new File([await canvasToBlob(canvas, type)], 'mask.png', { type })
}

async function uploadMask(mask: File, appId: ApplicationId): Promise<FileName> {
  const { code, msg, data } = await uploadApi.uploadImages({
    files: [mask],
    appId,
    type: MASK_TYPE,
    recent: false,
  })
  if (code !== 0) throw new Error(msg, { cause: code })
  return data.fileNames[0]
}

function createCanvas(width: number, height: number) {
  const canvas = document.createElement('canvas')
  canvas.width = width
  canvas.height = height
  const context = canvas.getContext('2d', { willReadFrequently: true })
  if (!context) throw new Error('This browser cannot draw')
  return { canvas, context }
}
