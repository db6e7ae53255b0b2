import { logger } from '#/foundation/log/logger'
import { drawImage, loadImage } from './drawImage'

interface Options {
  file: File
  maxW?: number
  maxH?: number
  /** The format to turn the picture into, such as "png". */
  suffix?: string
  /** From 0 to 1. */
  quality?: number
}

const MAX_SIDE_PX = 2048
const QUALITY = 0.5

/** Makes a picture ready for its upload. On any failure the file itself comes back, so that the upload goes on. */
export async function compressImage({
  file,
  maxW = MAX_SIDE_PX,
  maxH = MAX_SIDE_PX,
  suffix,
  quality = QUALITY,
}: Options): Promise<File> {
  const address = URL.createObjectURL(file)
  try {
    const image = await loadImage(address)
    const { width, height } = fitInto(image, maxW, maxH)
    if (!width || !height) throw new Error(`Invalid image width and height. fileName: ${file.name}`)
    const { name, type } = chooseTarget(file.name, suffix)
    return new File([await drawImage(image, width, height, type, quality)], name, { type })
  } catch (error) {
    logger.error('upload error', 'compressFile failed', {
      error,
      fileName: file.name,
      fileSize: file.size,
      fileType: file.type,
    })
    return file
  } finally {
    URL.revokeObjectURL(address)
  }
}

/** Keeps the proportions and never enlarges. */
function fitInto({ width, height }: HTMLImageElement, maxWidth: number, maxHeight: number) {
  const factor = Math.max(width / maxWidth, height / maxHeight, 1)
  return { width: Math.floor(width / factor), height: Math.floor(height / factor) }
}

function chooseTarget(fileName: string, suffix?: string): { name: string; type: string } {
  const [, base, extension] = /^(.*?)(?:\.([^.]*))?$/.exec(fileName) ?? ['', fileName, '']
  if (suffix) return { name: `${base}.${suffix}`, type: `image/${suffix}` }
  if (extension?.toLowerCase() === 'png') return { name: `${base}.png`, type: 'image/png' }
  return { name: `${base}.jpg`, type: 'image/jpeg' }
}
