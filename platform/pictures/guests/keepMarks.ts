import type { Photo } from '../../sight/Seen'

/** How much of an animal or a thing stays as it was under a brush: one knows them by eyes, beaks and numbers. */
const MARKS = 0.92

export const keepMarks = (photo: Photo): Photo => (photo.seen.faces.length ? photo : keepFine(photo))

/** All of whoever is in a photo stays fine. */
export function keepFine(photo: Photo): Photo {
  const { seen } = photo
  return {
    ...photo,
    seen: { ...seen, fine: seen.fine.map((value, pixel) => Math.max(value, seen.figure[pixel] * MARKS)) },
  }
}
