import { httpClient } from '#/foundation/net/httpClient'
import { platform } from '#/foundation/platform/platform'
import { path } from './path'
import { type AppListQuery, publicationApi } from './publicationApi'
import type { AppCollection, Publication } from './records/apps'
import type { Id, PageInfo, PageQuery } from './records/common'
import type { ListReply, PageReply, Reply } from './reply'

const SORT_CURATED = 11
const SORT_POPULAR = 101
const PAGE_SIZE = 20

/** Where the desktop's curated app list stands; when it has ended, the plain list follows. */
let curatedCursor: PageInfo | undefined

/** What the home page of the wide layout lists. */
export const desktopHomeApi = {
  /** Popular apps are the curated ones first, then all others. `list` is where the list on the screen stands. */
  async getApps(
    query: AppListQuery,
    list: { filter: AppListQuery; pageNum: number; uniqueId: string },
    { mobile = false } = {},
  ): PageReply<Publication> {
    const filter: AppListQuery = mobile ? query : { sortType: SORT_POPULAR, ...list.filter }
    const pageSize = query.pageSize ?? PAGE_SIZE
    if (query.pageNum === undefined) curatedCursor = undefined

    if (filter.sortType !== SORT_POPULAR) return publicationApi.getAppsApi({ ...filter, ...query })
    if (curatedCursor && !curatedCursor.hasMore) {
      return publicationApi.getAppsApi({
        ...filter,
        selected: false,
        ...query,
        sortType: SORT_POPULAR,
        pageSize,
      })
    }

    const reply = await publicationApi.getAppsApi({
      ...filter,
      ...query,
      selected: true,
      sortType: SORT_CURATED,
      uniqueId: list.uniqueId,
      pageSize,
      pageNum: (platform.isMobile ? (query.pageNum ?? 0) : list.pageNum) + 1,
    })
    if (reply.code !== 0 || !reply.data) throw new Error('application error')
    curatedCursor = reply.data.page
    return reply
  },

  getPlayList: (query: PageQuery = { pageSize: 5 }): ListReply<Publication> =>
    httpClient.get({
      url: '/api/community/v1/publications/recommends/v2',
      data: { needPostData: true, ...query },
      config: { cache: true },
    }),

  getSpecialClassify: ({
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

  getSpecialApp: (topicId: Id, { pageSize, lastValue }: PageQuery): PageReply<{ pubApp: Publication }> =>
    httpClient.get({
      url: path`/api/resources/v1/topics/${topicId}/pub-apps`,
      data: { pageSize, lastValue, needPostData: true },
    }),

  getSpecialInfo: (topicId: Id): Reply<AppCollection> =>
    httpClient.get({ url: path`/api/resources/v1/topics/info/${topicId}`, config: { cache: true } }),
}
