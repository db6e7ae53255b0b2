/*
 * Builds a store with a paged feed of apps around one target app. The list starts with the target,
 * if one is given, so a screen has something to show before a request is made. `loadMore` comes
 * from `pagedList`, which reads and writes `apps` in this same store and asks for a page through
 * `request`. Each reply is filtered if only videos are wanted and then turned into cards.
 */
import { createStore, type StoreApi } from 'zustand'
import { type AppCardData, normalizeAppList } from '#/domain/apps/model/appCards'
import { isVideoLikeCategory } from '#/domain/apps/model/appCategory'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { Publication } from '#/foundation/api/records/apps'
import type { ApplicationId, Id } from '#/foundation/api/records/common'
import { mapPage } from '#/foundation/state/mapPage'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'

const PAGE_SIZE = 5
/** Many of them are left out. */
const VIDEO_PAGE_SIZE = 8
const CURATED_ORDER = 11

interface RelatedAppsQuery {
  targetAppId: ApplicationId
  labelId?: Id
  /** Stands first, and alone until the others have come. */
  target?: Publication
  /** Leaves out what does not move. */
  onlyVideos?: boolean
}

interface RelatedApps {
  apps: PagedList<AppCardData>
  loadMore: () => Promise<void>
}

/** An app, and those that one can swipe on to from there. */
export function createRelatedApps(query: RelatedAppsQuery): StoreApi<RelatedApps> {
  const { targetAppId, labelId = '', target, onlyVideos = false } = query
  // An empty list without a target, so that both the start state and page 1 can use it unchecked.
  const first = target ? [target] : []

  return createStore<RelatedApps>()((set, get) => ({
    apps: { ...emptyList<AppCardData>(), items: normalizeAppList(first) },
    loadMore: pagedList<AppCardData>({
      read: () => get().apps,
      write: apps => set({ apps }),
      request: async ({ lastValue, pageNum }) => {
        const isFirst = pageNum === 1
        const reply = await publicationApi.getAppsApi({
          selected: false,
          sortType: CURATED_ORDER,
          lastValue,
          labelId,
          targetAppIdForSlideFilterList: targetAppId,
          firstPageForSlideFilterList: isFirst,
          showCommentTotalNum: true,
          showFollow: true,
          pageSize: onlyVideos ? VIDEO_PAGE_SIZE : PAGE_SIZE,
        })
        return mapPage(reply, list => {
          // Filtered before the target is joined on, so the target stays whatever its category. Of
          // 8 apps asked for, fewer may be left, even none.
          const shown = onlyVideos ? list.filter(isVideo) : list
          // The target goes in front of page 1 only; a later page brings just its own apps.
          return normalizeAppList(isFirst ? [...first, ...shown] : shown)
        })
      },
    }).loadMore,
  }))
}

const isVideo = ({ resource }: Publication) => isVideoLikeCategory(resource.appCategory)
