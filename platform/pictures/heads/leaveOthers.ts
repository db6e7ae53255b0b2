import type { Face, Photo } from '../../sight/Seen'
import { findHair } from './findHair'
import { measureFace } from './measureFace'
import { partHead } from './partHead'

/** How far around the eyes a head is looked for, in lengths from there to the chin. */
const AROUND = 2.2

/** Where others stand close by, only what belongs to one head. */
export function leaveOthers(photo: Photo, face: Face): Photo {
  if (photo.seen.faces.length === 1) return photo
  const { width, height, figure } = photo.seen
  const { eyes, length } = measureFace(face)
  const [left, top] = eyes.map(side => Math.max(0, Math.round(side - length * AROUND)))
  const box = {
    x: left,
    y: top,
    width: Math.min(width, Math.round(eyes[0] + length * AROUND)) - left,
    height: Math.min(height, Math.round(eyes[1] + length * AROUND)) - top,
  }
  const own = partHead(photo, face, findHair(photo, face), box)
  const head = new Float32Array(figure.length)
  for (const [cell, share] of own.entries()) {
    const pixel = (top + Math.floor(cell / box.width)) * width + left + (cell % box.width)
    head[pixel] = figure[pixel] * share
  }
  return { ...photo, seen: { ...photo.seen, figure: head } }
}
