import { create } from 'zustand'
import { useUserStore } from '#/account/useUserStore'
import type { Publication, VavuzeBlock } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { contentEvents } from '#/foundation/events/contentEvents'
import { LogCategory, logger } from '#/foundation/log/logger'
import '../apps/forgetCachedLists'
import { getVavuzeHome, type HomeBlocks } from './getVavuzeHome'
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

type Count = 'generateTotal' | 'downloadTotal'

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

function count(field: Count, { id, count: more }: { id: Id; count: number }): void {
  const countApp = (app: Publication) =>
    app.id === id ? { ...app, [field]: (app[field] || 0) + (more || 1) } : app
  const countIn = (blocks: VavuzeBlock[]) =>
    blocks.map(block => ({ ...block, pubRespList: block.pubRespList.map(countApp) }))
  useHomeListStore.setState(({ topicLists, bannerLists }) => ({
    topicLists: countIn(topicLists),
    bannerLists: countIn(bannerLists),
  }))
}

// The page lives as long as the client: nobody ever stops listening.
contentEvents.on('appRun', change => count('generateTotal', change))
contentEvents.on('appDownloaded', change => count('downloadTotal', change))
