import type { Face, Photo } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'

/** Finds the pixel for a place beside an upright face, in lengths from the eyes to the chin, if somebody is there. */
export function findPlaces({ seen }: Photo, face: Face) {
  const { width, height, figure } = seen
  const { eyes, chin, length } = measureFace(face)
  const [across, down] = [chin[0] - eyes[0], chin[1] - eyes[1]].map(way => way / length)
  return (x: number, y: number): { isSeen: boolean; pixel?: number } => {
    const column = Math.round(eyes[0] + (x * down + y * across) * length)
    const row = Math.round(eyes[1] + (y * down - x * across) * length)
    if (column < 0 || row < 0 || column >= width || row >= height) return { isSeen: false }
    const pixel = row * width + column
    return { isSeen: true, pixel: figure[pixel] > 0.5 ? pixel : undefined }
  }
}
