import { type AppCardData, normalizeAppList } from '#/domain/apps/model/appCards'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { OwnApp, PubInfo, Publication } from '#/foundation/api/records/apps'
import { mapPage } from '#/foundation/state/mapPage'
import { emptyList, type PageCursor, pagedList } from '#/foundation/state/pagedList'
import { isLoaded } from './isLoaded'
import type { PartAccess, PublishedApps, Visibility } from './PersonalState'

const PUBLISHED = 10
/** As the server writes dates, so that both compare as texts. */
const EVENT_BEGIN = '2025-08-14 15:30:00'

declare global {
  interface Window {
    /** Set by the sheet of the creators' event while it is open. */
    CREATOR_BEGIN_CONFIG?: { beginDate?: string }
  }
}

export const appListOf = ({ publicList, privateList }: PublishedApps, visibility: Visibility) =>
  visibility === 0 ? publicList : privateList

const NO_PUB_INFO: PubInfo = {
  auditState: 0,
  generateTotal: 0,
  downloadTotal: 0,
  favoriteTotal: 0,
  isFavored: false,
  publishDate: '',
  relatedImages: [],
}

/** An app as its owner's list names it, in the shape that cards read. */
function toPublication(app: OwnApp, visibility: Visibility): Publication {
  const { pubId = '', pubInfo, name, user, useTotal = 0, userScene } = app
  return {
    userScene,
    ...NO_PUB_INFO,
    // Spread, it also tells when the server was asked: later likes and runs are laid over it.
    ...pubInfo,
    id: pubId,
    name,
    resource: app,
    user,
    useTotal,
    shareTotal: 0,
    forkTotal: 0,
    visibility,
    existsFeedback: false,
  }
}

export function createPublishedApps({ read, change, getStore }: PartAccess<PublishedApps>): PublishedApps {
  /** One page of apps; the first one begins with the pinned ones. Without a visibility all of them count. */
  async function fetchApps({ lastValue, pageNum }: PageCursor, visibility?: Visibility) {
    const userId = getStore().initInfo.userIdParam
    const query = { userId, visibility, state: PUBLISHED, lastValue: lastValue || undefined } as const
    const [reply, pinned] = await Promise.all([
      publicationApi.getPersonalAppList(query),
      pageNum === 1 ? publicationApi.getTopApp(userId, visibility) : undefined,
    ])
    // The list drops what it holds already: a pinned app shows once, at the top.
    const withPins = (apps: OwnApp[]) => [...(pinned?.data?.list ?? []), ...apps]
    return mapPage(pinned && pinned.code !== 0 ? pinned : reply, withPins)
  }

  async function fetchCards(cursor: PageCursor, visibility: Visibility) {
    const page = await fetchApps(cursor, visibility)
    return mapPage(page, apps => normalizeAppList(apps.map(app => toPublication(app, visibility))))
  }

  /** The list is sorted by date: the first app that is too old ends it. */
  async function fetchEventApps(cursor: PageCursor) {
    const page = await fetchApps(cursor)
    const begin = window.CREATOR_BEGIN_CONFIG?.beginDate ?? EVENT_BEGIN
    const reply = mapPage(page, apps => apps.filter(({ updateDate }) => updateDate > begin))
    const isOver = reply.data?.list.length !== page.data?.list.length
    if (isOver && reply.data?.page) reply.data.page = { ...reply.data.page, hasMore: false }
    return mapPage(reply, apps => normalizeAppList(apps.map(app => toPublication(app, 0))))
  }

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

  const eventApps = pagedList<AppCardData>({
    read: () => read().filteredList,
    write: filteredList => change({ filteredList }),
    request: fetchEventApps,
  })

  return {
    currentVisibility: 0,
    publicList: emptyList(),
    privateList: emptyList(),
    setVisibility: currentVisibility => change({ currentVisibility }),
    getPostApp: (isReset, visibility = 0) =>
      isReset ? lists[visibility].refresh() : lists[visibility].loadMore(),
    filteredList: emptyList(),
    filterPostApp: isReset => (isReset ? eventApps.refresh() : eventApps.loadMore()),
    reload: () => {
      for (const visibility of [0, 10] as const) {
        if (isLoaded(appListOf(read(), visibility))) void lists[visibility].refresh()
      }
    },
  }
}
