/*
 * Reads the totals, recommended apps and collections of the home page. All calls ask the HTTP
 * client to cache, except for the paged list of apps in a collection.
 */
import { httpClient } from '#/foundation/net/httpClient'
import { path } from './path'
import type { AppCollection, Publication } from './records/apps'
import type { Id, PageQuery } from './records/common'
import type { ListReply, PageReply, Reply } from './reply'

/** What the home page of the wide layout lists. */
export const desktopHomeApi = {
  /** How many apps and pictures there are. */
  getTotals: (): Reply<{ appTotal: number; imageTotal: number }> =>
    httpClient.get({ url: '/api/community/v1/publications/info', config: { cache: true } }),

  // The default covers the whole query, not the single field: a caller that passes only
  // `lastValue` sends no page size.
  getPlayList: (query: PageQuery = { pageSize: 5 }): ListReply<Publication> =>
    httpClient.get({
      url: '/api/community/v1/publications/recommends/v2',
      data: { needPostData: true, ...query },
      config: { cache: true },
    }),

  // Here the default belongs to the field, so 7 holds even if only `top` is given.
  listCollections: ({
    pageSize = 7,
    lastValue,
    top,
    sortType,
  }: PageQuery & { top?: boolean; sortType?: number }): PageReply<AppCollection> =>
    httpClient.get({
      url: '/api/resources/v1/topics/pubs',
      data: { needPostData: true, pageSize, lastValue, top, sortType },
      config: { cache: true },
    }),

  // Each entry wraps its app in `pubApp`, which the caller has to take out.
  listAppsOf: (topicId: Id, { pageSize, lastValue }: PageQuery): PageReply<{ pubApp: Publication }> =>
    httpClient.get({
      url: path`/api/resources/v1/topics/${topicId}/pub-apps`,
      data: { pageSize, lastValue, needPostData: true },
    }),

  getCollection: (topicId: Id): Reply<AppCollection> =>
    httpClient.get({ url: path`/api/resources/v1/topics/info/${topicId}`, config: { cache: true } }),
}
