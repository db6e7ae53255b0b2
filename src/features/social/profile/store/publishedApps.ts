import { type AppCardData, normalizeAppList } from '#/features/app-detail/model/appCards'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { OwnApp, Publication } from '#/foundation/api/records'
import { emptyList, type PageCursor, pagedList } from '#/foundation/state/pagedList'
import { isLoaded } from './isLoaded'
import { toggleAppLike, withAppLike } from './likes'
import { mapPage } from './mapPage'
import type { PartAccess, PublishedApps, Visibility } from './PersonalState'

const PUBLISHED = 10

export const appListOf = ({ publicList, privateList }: PublishedApps, visibility: Visibility) =>
  visibility === 0 ? publicList : privateList

/** An app as its owner's list names it, in the shape that cards read. */
function toPublication(app: OwnApp, visibility: Visibility): Publication {
  const { pubId = '', pubInfo, name, user, useTotal = 0, userScene } = app
  return {
    id: pubId,
    name,
    resource: app,
    relatedImages: pubInfo?.relatedImages ?? [],
    user,
    publishDate: pubInfo?.publishDate ?? '',
    isFavored: pubInfo?.isFavored ?? false,
    favoriteTotal: pubInfo?.favoriteTotal ?? 0,
    shareTotal: 0,
    forkTotal: 0,
    useTotal,
    generateTotal: pubInfo?.generateTotal ?? 0,
    downloadTotal: pubInfo?.downloadTotal ?? 0,
    userScene: pubInfo?.userScene ?? userScene,
    visibility,
    auditState: pubInfo?.auditState ?? 0,
    existsFeedback: false,
  }
}

export function createPublishedApps({ read, change, getStore }: PartAccess<PublishedApps>): PublishedApps {
  async function fetchApps(visibility: Visibility, { lastValue, pageNum }: PageCursor) {
    const userId = getStore().initInfo.userIdParam
    const query = { userId, visibility, state: PUBLISHED, lastValue: lastValue || undefined } as const
    const [reply, pinned] = await Promise.all([
      publicationApi.getPersonalAppList(query),
      pageNum === 1 ? publicationApi.getTopApp(userId, visibility) : undefined,
    ])
    if (pinned && pinned.code !== 0) return { ...pinned, data: { list: [] as AppCardData[] } }
    // The list drops what it holds already: a pinned app shows once, at the top.
    return mapPage(reply, apps =>
      normalizeAppList([...(pinned?.data?.list ?? []), ...apps].map(app => toPublication(app, visibility))),
    )
  }

  const lists = {
    0: pagedList<AppCardData>({
      read: () => read().publicList,
      write: publicList => change({ publicList }),
      request: cursor => fetchApps(0, cursor),
    }),
    10: pagedList<AppCardData>({
      read: () => read().privateList,
      write: privateList => change({ privateList }),
      request: cursor => fetchApps(10, cursor),
    }),
  }

  return {
    currentVisibility: 0,
    publicList: emptyList(),
    privateList: emptyList(),
    setVisibility: currentVisibility => change({ currentVisibility }),
    getPostApp: (isReset, visibility = 0) =>
      isReset ? lists[visibility].refresh() : lists[visibility].loadMore(),
    likeApp: pubId => {
      const { currentVisibility } = read()
      const app = appListOf(read(), currentVisibility).items.find(({ id }) => id === pubId)
      if (!app) return
      const show = (isLiked: boolean) => getStore().changeApps(withAppLike(pubId, isLiked))
      void toggleAppLike(app, { from: 'appHome', show })
    },
    reload: () => {
      for (const visibility of [0, 10] as const) {
        if (isLoaded(appListOf(read(), visibility))) void lists[visibility].refresh()
      }
    },
  }
}
