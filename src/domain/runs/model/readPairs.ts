import type { ResultImage } from '#/foundation/api/records/tasks'
import { type Result, readResult } from './readResult'

/** Reads a list in which an enhanced picture stands beside the plain one: of each pair the plain one leads. */
export const readPairs = (images: ResultImage[]): Result[] => images.map(image => readResult(findLead(image)))

function findLead(image: ResultImage): ResultImage {
  const { isOptimizeImage, relatedImage: plain, state } = image
  if (!isOptimizeImage || !plain?.id) return { ...image, state: plain?.state ?? state }
  const { relatedImage: _plain, ...enhanced } = image
  // A link to it leads to the better copy.
  return { ...image, ...plain, state, isOptimizeImage: false, shortId: '', relatedImage: enhanced }
}
