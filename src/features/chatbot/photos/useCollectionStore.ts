/*
 * Holds the collections of looks for each persona and loads them page by page. loadMore looks up
 * the persona's loader, or creates it on first use; the loader reads and writes its list in this
 * store, so components that watch the list see every change.
 */
import { create } from 'zustand'
import { chatbotApi } from '#/foundation/api/chatbotApi'
import type { Gallery } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'

const PAGE_SIZE = 4
const ALL_COUNTRIES = '0'

interface CollectionStore {
  /** The looks that pictures can have, by whose they are. */
  lists: Record<Id, PagedList<Gallery>>
  loadMore: (personaId: Id) => Promise<void>
}

export const useCollectionStore = create<CollectionStore>()((set, get) => {
  const createList = (personaId: Id) => {
    // Each page is asked for with the country that the last collection names.
    let countryValue = ALL_COUNTRIES
    return pagedList<Gallery>({
      read: () => get().lists[personaId] ?? emptyList(),
      write: list => set(({ lists }) => ({ lists: { ...lists, [personaId]: list } })),
      request: async ({ lastValue }) => {
        const query = { personaId, countryValue, pageSize: PAGE_SIZE, ...(lastValue && { lastValue }) }
        const reply = await chatbotApi.getChatbotCollection(query)
        if (reply.code !== 0) return reply
        // Taken from the unfiltered page: the last collection may have no looks and be dropped
        // below, yet its country still belongs in the next request. An empty page resets it to all
        // countries.
        countryValue = reply.data.list.at(-1)?.countryList?.[0]?.id ?? ALL_COUNTRIES
        const list = reply.data.list.filter(({ resourceList }) => resourceList.length > 0)
        return { ...reply, data: { ...reply.data, list } }
      },
    })
  }
  // Loaders are kept because each holds its country between pages. A new one for every call would
  // ask for later pages with the initial country again.
  const loaders = new Map<Id, ReturnType<typeof createList>>()
  return {
    lists: {},
    loadMore: personaId => {
      const loader = loaders.get(personaId) ?? createList(personaId)
      loaders.set(personaId, loader)
      return loader.loadMore()
    },
  }
})
