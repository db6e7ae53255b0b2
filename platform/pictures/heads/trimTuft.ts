import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { measureFace } from './measureFace'

/** From where on hair is a crown and no tuft, and how far that may stand out above it, in lengths from the eyes to the chin. */
const [CROWN, HIGHEST] = [0.95, 0.07]

/** A tuft that the upper edge of a photo cuts off would be a stump before another wall: it ends with the hair around it. */
export function trimTuft(photo: Photo): Photo {
  const { width, height, figure, faces } = photo.seen
  const { length } = measureFace(faces[0])
  const measureRow = (y: number) => {
    const row = figure.subarray(y * width, (y + 1) * width)
    return row.filter(value => value > 0.5).length
  }
  const edge = measureRow(1)
  if (!edge || edge > CROWN * length) return photo
  let top = 1
  while (top < height - 1 && measureRow(top) < CROWN * length) top++
  const row = figure.subarray(top * width, (top + 1) * width)
  const [left, right] = [row.findIndex(value => value > 0.5), row.findLastIndex(value => value > 0.5)]
  const [middle, half] = [(left + right) / 2, (right - left) / 2]
  const trimmed = figure.map((value, pixel) => {
    const y = Math.floor(pixel / width)
    if (!value || y >= top) return value
    const aside = Math.min(1, Math.abs((pixel % width) - middle) / half)
    const end = top - HIGHEST * length * Math.sqrt(1 - aside ** 2)
    return value * rise(-1.5, 1.5, y - end)
  })
  return { ...photo, seen: { ...photo.seen, figure: trimmed } }
}
