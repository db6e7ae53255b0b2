import { createStore } from 'zustand'
import { type AppCardData, normalizeAppItem } from '#/domain/apps/model/appCards'
import { ownAppToPublication } from '#/domain/apps/model/ownAppToPublication'
import { readStoredForm } from '#/domain/apps/model/storedParam'
import type { ProfileTabPath } from '#/features/social/profile/model/profileAddress'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { OwnApp } from '#/foundation/api/records/apps'
import type { Id, PublicationId, UserId } from '#/foundation/api/records/common'
import { createFactoryStore } from '#/foundation/state/createFactoryStore'
import { mapPage } from '#/foundation/state/mapPage'
import { emptyList, type PageCursor, type PagedList, pagedList } from '#/foundation/state/pagedList'
import { type AppFilter, isWhole, toAppQuery } from './appFilter'

interface ProfilePageState {
  userId: UserId
  tab: ProfileTabPath
  /** The tabs that are there already, shown or not. */
  opened: ProfileTabPath[]
  openTab: (tab: ProfileTabPath) => void
  filter: AppFilter
  setFilter: (filter: AppFilter) => void
  /** Without a filter, the pinned ones come first. */
  apps: PagedList<AppCardData>
  loadApps: () => Promise<void>
  /** Shows the old ones until the new ones are there. */
  refreshApps: () => Promise<void>
}

type Init = Pick<ProfilePageState, 'userId' | 'tab' | 'filter'>

const NONE = { code: 0, msg: '', msg_cn: '', key: null, data: { list: [] } }

/** What a profile's page shows now; its address follows. */
export const { StoreProvider: ProfilePageProvider, useFactoryStore: useProfilePageStore } =
  createFactoryStore(
    (init: Init) =>
      createStore<ProfilePageState>()((set, get) => {
        const apps = pagedList<AppCardData>({
          read: () => get().apps,
          write: apps => set({ apps }),
          request: cursor => requestApps(get(), cursor),
        })
        return {
          ...init,
          opened: [init.tab],
          openTab: tab =>
            set(({ opened }) => ({ tab, opened: opened.includes(tab) ? opened : [...opened, tab] })),
          setFilter: filter => {
            set({ filter })
            void apps.restart()
          },
          apps: emptyList(),
          loadApps: apps.loadMore,
          refreshApps: apps.refresh,
        }
      }),
    {
      name: 'useProfilePageStore',
      keep: ({ tab, opened, filter, apps }) => ({ tab, opened, filter, apps: { ...apps, isLoading: false } }),
    },
  )

async function requestApps({ userId, filter }: ProfilePageState, { lastValue, pageNum }: PageCursor) {
  const query = toAppQuery(filter)
  // What was never published has no runs.
  if (!query) return NONE
  const [reply, pinned] = await Promise.all([
    publicationApi.getPersonalAppList({ userId, ...query, lastValue: lastValue || undefined }),
    pageNum === 1 && isWhole(filter) ? publicationApi.getTopApp(userId) : undefined,
  ])
  // The list drops what it holds already. Without its pins it is still worth showing.
  return mapPage(reply, apps =>
    [...(pinned?.data?.list ?? []), ...apps.filter(hasBegun)].map(app => {
      const publication = ownAppToPublication(app, 0)
      // What was never published has an id as an app only.
      return normalizeAppItem({ ...publication, id: publication.id || (app.id as Id as PublicationId) })
    }),
  )
}

/** An editor that is only looked into leaves an app without anything in it. Nobody misses that here. */
const hasBegun = ({ type, name, form }: OwnApp) =>
  type !== 'form' || name !== '' || readStoredForm(form).length > 0
