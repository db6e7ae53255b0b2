import type { Id } from '#/foundation/api/records/common'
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

/** The list after some pictures were deleted. Of a pair, the other one stays. */
export function withoutPictures(results: Result[], ids: Id[]): Result[] {
  const isGone = (id?: Id) => id !== undefined && ids.includes(id)
  return results.flatMap(result => {
    const { id, relatedImage, ...record } = result
    if (!isGone(id)) return isGone(relatedImage?.id) ? readResult({ ...record, id }) : result
    return relatedImage && !isGone(relatedImage.id) ? readResult(relatedImage) : []
  })
}

/** What is shown, saved and shared of a pair. */
export function betterOf(result: Result): Result {
  const { id, enhanced, relatedImage, task } = result
  return enhanced && enhanced.id !== id && relatedImage ? readResult(relatedImage, task) : result
}
