import { create } from 'zustand'
import type { Id, Publication, VavuzeBlock } from '#/foundation/api/records'
import { contentEvents } from '#/foundation/events/contentEvents'
import { LogCategory, logger } from '#/foundation/log/logger'
import { watchUser } from '#/foundation/state/currentUser'
import '../apps/forgetCachedLists'
import { getVavuzeHome, type HomeBlocks } from './getVavuzeHome'

interface HomeListState extends HomeBlocks {
  status: 'idle' | 'loading' | 'ready' | 'failed'
  /** Loads the page. What is shown already stays until the new one has come, and also if it doesn't. */
  initDate: () => Promise<void>
}

type Count = 'generateTotal' | 'downloadTotal'

export const useHomeListStore = create<HomeListState>()((set, get) => ({
  topicLists: [],
  bannerLists: [],
  status: 'idle',

  initDate: async () => {
    const hadPage = get().status === 'ready'
    if (!hadPage) set({ status: 'loading' })
    const isSameUser = watchUser()
    try {
      const { code, data } = await getVavuzeHome()
      if (!isSameUser()) return get().initDate()
      if (code !== 0) throw new Error(`Refused with ${code}`)
      set({ topicLists: data.topicLists ?? [], bannerLists: data.bannerLists ?? [], status: 'ready' })
    } catch (error) {
      logger.error(LogCategory.BUSINESS_ERROR, 'The home page could not be loaded', error)
      if (!hadPage) set({ status: 'failed' })
    }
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
contentEvents.addincGenerateTotalNumListener(change => count('generateTotal', change))
contentEvents.addincDownloadTotalNumListener(change => count('downloadTotal', change))
