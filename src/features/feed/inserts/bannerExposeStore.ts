import { createStore } from 'zustand'
import { persist } from 'zustand/middleware'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'

/** How often each banner was seen, by its id. */
const bannerExposeStore = createStore<Record<string, number>>()(
  persist(() => ({}), { name: STORAGE_KEYS.BANNER_EXPOSE }),
)

/** How often the user has seen a banner, over all starts. */
export const getBannerExposeCount = (id: string): number => Number(bannerExposeStore.getState()[id]) || 0

/** Counts one more sight of a banner, or sets the count. Answers what holds now. */
export function addBannerExpose(id: string, value = getBannerExposeCount(id) + 1): number {
  bannerExposeStore.setState({ [id]: value })
  return value
}
