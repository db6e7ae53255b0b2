/*
 * Makes two queries look like one paged list. askNext hands pagedList replies of a single shape:
 * pages of pinned collections, then one page where both kinds meet, then pages of the others.
 */
import { createStore } from 'zustand'
import { desktopHomeApi } from '#/foundation/api/desktopHomeApi'
import type { AppCollection } from '#/foundation/api/records/apps'
import { emptyList, type PageCursor, type PagedList, pagedList } from '#/foundation/state/pagedList'

const PAGE_SIZE = 7
const PINNED = { top: true, sortType: 103 }
const OTHERS = { top: false, sortType: 12 }

const ask = desktopHomeApi.listCollections

interface Collections {
  list: PagedList<AppCollection>
  loadMore: () => Promise<void>
}

/** The curated groups of apps: the pinned ones first, then all others. */
export const createCollections = () =>
  createStore<Collections>()((set, get) => {
    // Set only once both replies of the shared page are good. If the others fail, the next try
    // asks for the pinned ones again, and none are lost.
    let arePinnedOver = false

    async function askNext({ lastValue }: PageCursor) {
      if (arePinnedOver) return ask({ ...OTHERS, pageSize: PAGE_SIZE, lastValue })
      const pinned = await ask({ ...PINNED, pageSize: PAGE_SIZE, lastValue })
      if (pinned.code !== 0 || !pinned.data || pinned.data.page.hasMore) return pinned
      // What the pinned ones leave free is filled up. Where they fill the page, the others begin with the next one.
      const room = PAGE_SIZE - pinned.data.list.length
      // With 3 pinned, 4 others are asked for. With 7, room is 0 and a full page is asked for,
      // just to learn whether any others exist; its rows are dropped below.
      const others = await ask({ ...OTHERS, pageSize: room || PAGE_SIZE })
      if (others.code !== 0 || !others.data) return others
      arePinnedOver = true
      const rest = room
        ? others.data
        : { list: [], page: { hasMore: others.data.list.length > 0, lastValue: '' } }
      return {
        ...others,
        data: { list: [...pinned.data.list, ...rest.list], page: { ...others.data.page, ...rest.page } },
      }
    }

    const collections = pagedList<AppCollection>({
      read: () => get().list,
      write: list => set({ list }),
      request: askNext,
    })
    return { list: emptyList(), loadMore: collections.loadMore }
  })
