/*
 * Keeps a person's published apps in two paged lists, one public and one private, and remembers
 * which of them is chosen. A page goes from fetchApps, which adds the pinned apps, through
 * fetchCards, which makes cards of them, into the list of its visibility. Choosing a visibility
 * loads nothing by itself; that takes getPostApp or reload.
 */
import { type AppCardData, normalizeAppList } from '#/domain/apps/model/appCards'
import { ownAppToPublication } from '#/domain/apps/model/ownAppToPublication'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { OwnApp } from '#/foundation/api/records/apps'
import { PUBLISHED } from '#/foundation/api/records/published'
import { mapPage } from '#/foundation/state/mapPage'
import { emptyList, type PageCursor, pagedList } from '#/foundation/state/pagedList'
import { isLoaded } from './isLoaded'
import type { PartAccess, PublishedApps, Visibility } from './PersonalState'

export const appListOf = ({ publicList, privateList }: PublishedApps, visibility: Visibility) =>
  visibility === 0 ? publicList : privateList

export function createPublishedApps({ read, change, getStore }: PartAccess<PublishedApps>): PublishedApps {
  /** One page of apps; the first one begins with the pinned ones. */
  async function fetchApps({ lastValue, pageNum }: PageCursor, visibility: Visibility) {
    const userId = getStore().initInfo.userIdParam
    const query = { userId, visibility, state: PUBLISHED, lastValue: lastValue || undefined } as const
    // Only page 1 asks for pinned apps, side by side with the list. If either call rejects, the
    // whole page does.
    const [reply, pinned] = await Promise.all([
      publicationApi.getPersonalAppList(query),
      pageNum === 1 ? publicationApi.getTopApp(userId, visibility) : undefined,
    ])
    // The list drops what it holds already: a pinned app shows once, at the top.
    const withPins = (apps: OwnApp[]) => [...(pinned?.data?.list ?? []), ...apps]
    // With 7 pinned and a page of 9 and 7, this gives 7, 9, 7. A pinned reply with a code other
    // than 0 takes the place of the page's own reply.
    return mapPage(pinned && pinned.code !== 0 ? pinned : reply, withPins)
  }

  async function fetchCards(cursor: PageCursor, visibility: Visibility) {
    const page = await fetchApps(cursor, visibility)
    return mapPage(page, apps => normalizeAppList(apps.map(app => ownAppToPublication(app, visibility))))
  }

  // The keys are the Visibility values themselves, so a visibility picks its list directly.
  const lists = {
    0: pagedList<AppCardData>({
      read: () => read().publicList,
      write: publicList => change({ publicList }),
      request: cursor => fetchCards(cursor, 0),
    }),
    10: pagedList<AppCardData>({
      read: () => read().privateList,
      write: privateList => change({ privateList }),
      request: cursor => fetchCards(cursor, 10),
    }),
  }

  return {
    currentVisibility: 0,
    publicList: emptyList(),
    privateList: emptyList(),
    setVisibility: currentVisibility => change({ currentVisibility }),
    getPostApp: (isReset, visibility = 0) =>
      isReset ? lists[visibility].refresh() : lists[visibility].loadMore(),
    reload: () => {
      for (const visibility of [0, 10] as const) {
        // A list that has not got past its first page is left alone; its first load will bring the
        // change anyway.
        if (isLoaded(appListOf(read(), visibility))) void lists[visibility].refresh()
      }
    },
  }
}
