import { create } from 'zustand'
import { useUserStore } from '#/account/useUserStore'
import { getVavuzeHome, type HomeBlocks } from '#/foundation/api/getVavuzeHome'
import { LogCategory, logger } from '#/foundation/log/logger'
import { lockOwnerOf } from './lockOwnerOf'

interface HomeListState extends HomeBlocks {
  status: 'idle' | 'loading' | 'ready' | 'failed'
  /** Loads the page. What is shown already stays until the new one has come, and also if it doesn't. */
  load: () => Promise<void>
}

let pending: Promise<void> | undefined

/** If somebody else is there when the page comes, it is asked for once more. */
async function fetchBlocks(): Promise<HomeBlocks> {
  const owner = lockOwnerOf(useUserStore.getState())
  const { code, data } = await getVavuzeHome()
  if (lockOwnerOf(useUserStore.getState()) !== owner) return fetchBlocks()
  if (code !== 0) throw new Error(`Refused with ${code}`)
  return { topicLists: data.topicLists ?? [], bannerLists: data.bannerLists ?? [] }
}

export const useHomeListStore = create<HomeListState>()((set, get) => ({
  topicLists: [],
  bannerLists: [],
  status: 'idle',

  load: () => {
    const load = async () => {
      const hadPage = get().status === 'ready'
      if (!hadPage) set({ status: 'loading' })
      try {
        set({ ...(await fetchBlocks()), status: 'ready' })
      } catch (error) {
        logger.error(LogCategory.BUSINESS_ERROR, 'The home page could not be loaded', error)
        if (!hadPage) set({ status: 'failed' })
      }
      pending = undefined
    }
    pending ??= load()
    return pending
  },
}))
