import { parseJson } from '#/foundation/net/parseJson'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'

type Counts = Record<string, number>

function readCounts(): Counts {
  const counts = parseJson<Counts | null>(localStorage.getItem(STORAGE_KEYS.BANNER_EXPOSE))
  return counts && typeof counts === 'object' && !Array.isArray(counts) ? counts : {}
}

/** How often the user has seen a banner, over all starts. */
export const getBannerExposeCount = (id: string): number => Number(readCounts()[id]) || 0

/** Counts one more sight of a banner, or sets the count. Answers what holds now. */
export function addBannerExpose(id: string, value = getBannerExposeCount(id) + 1): number {
  localStorage.setItem(STORAGE_KEYS.BANNER_EXPOSE, JSON.stringify({ ...readCounts(), [id]: value }))
  return value
}
