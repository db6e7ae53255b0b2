/*
 * Draws a rectangle of an image, given in the image's own pixels, onto a canvas and encodes it as
 * a JPEG file.
 */
import type { Rect } from '#/features/app-detail/model/faceBoxes'

const QUALITY = 0.92

/** A part of a picture as a picture of its own. */
export function cutPicture(image: HTMLImageElement, [x, y, width, height]: Rect): Promise<File> {
  const canvas = document.createElement('canvas')
  // A canvas has whole pixels, while a crop may have fractions.
  canvas.width = Math.round(width)
  canvas.height = Math.round(height)
  canvas.getContext('2d')?.drawImage(image, x, y, width, height, 0, 0, canvas.width, canvas.height)
  return new Promise((resolve, reject) => {
    // `toBlob` gives null when it cannot encode, as for a canvas of zero width.
    canvas.toBlob(
      blob =>
        blob
          ? resolve(new File([blob], 'crop.jpg', { type: blob.type }))
          : reject(new Error('The picture could not be cut')),
      'image/jpeg',
      QUALITY,
    )
  })
}
