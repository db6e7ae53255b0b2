import { createStore } from 'zustand'
import { type AppCardData, normalizeAppList } from '#/domain/apps/model/appCards'
import { ownAppToPublication } from '#/domain/apps/model/ownAppToPublication'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { DateText, UserId } from '#/foundation/api/records/common'
import { PUBLISHED } from '#/foundation/api/records/published'
import { mapPage } from '#/foundation/state/mapPage'
import { emptyList, type PageCursor, type PagedList, pagedList } from '#/foundation/state/pagedList'

interface ContestApps {
  apps: PagedList<AppCardData>
  /** Apps that were changed before the contest began stay out. */
  beginDate: DateText
  loadMore: () => Promise<void>
  setBeginDate: (date: DateText) => Promise<void>
}

/** The apps of a creator that can take part in the contest. */
export const createContestApps = (userId: UserId) =>
  createStore<ContestApps>()((set, get) => {
    const { loadMore, restart } = pagedList<AppCardData>({
      read: () => get().apps,
      write: apps => set({ apps }),
      request: fetchApps,
    })

    /** The list is sorted by date: the first app that is too old ends it. */
    async function fetchApps({ lastValue }: PageCursor) {
      const query = { userId, state: PUBLISHED, lastValue: lastValue || undefined } as const
      const page = await publicationApi.getPersonalAppList(query)
      // Both are written by the server's clock, and compare as texts.
      const reply = mapPage(page, apps => apps.filter(({ updateDate }) => updateDate > get().beginDate))
      const isOver = reply.data?.list.length !== page.data?.list.length
      if (isOver && reply.data?.page) reply.data.page = { ...reply.data.page, hasMore: false }
      return mapPage(reply, apps => normalizeAppList(apps.map(app => ownAppToPublication(app, 0))))
    }

    return {
      apps: emptyList(),
      beginDate: '2025-08-14 15:30:00',
      loadMore,
      setBeginDate: beginDate => {
        set({ beginDate })
        return restart()
      },
    }
  })
