import { httpClient } from '#/foundation/net/httpClient'
import { path, withQuery } from './path'
import type { Id } from './records/common'
import type { Style } from './records/forms'
import type { PageReply, Reply } from './reply'

const PAGE_SIZE = 32

/** What is empty is left out. */
interface StyleQuery {
  keyword?: string
  labelId?: Id
  sdVersion?: Style['sdVersion'] | ''
  sortType?: number
  lastValue?: string
}

/** The user's own lists hold each style in a record of its use. */
type StyleUse = { resource: Style }

/** This style has gone. */
export const STYLE_OFFLINE_CODE = 335007

/** The looks that an app can have. */
export const styleApi = {
  getStyles: (query: StyleQuery): PageReply<Style> =>
    httpClient.get({
      url: '/api/resources/v2/styles',
      data: { pageSize: PAGE_SIZE, orderType: 'desc', ...withoutEmpty(query) },
    }),

  getFavoriteStyles: (query: StyleQuery): PageReply<StyleUse> =>
    httpClient.get({ url: '/api/resources/v2/styles/favorites', data: withoutEmpty(query) }),

  getRecentStyles: (query: StyleQuery): PageReply<StyleUse> =>
    httpClient.get({ url: '/api/resources/v2/styles/recents', data: withoutEmpty(query) }),

  getStyle: (id: Id): Reply<Style> => httpClient.get({ url: path`/api/resources/v2/styles/${id}` }),

  favorStyle: (id: Id, addition: boolean): Reply =>
    httpClient.post({ url: withQuery(path`/api/resources/v2/styles/${id}/favorite`, { addition }) }),
}

const withoutEmpty = (query: object) =>
  Object.fromEntries(Object.entries(query).filter(([, value]) => value !== '' && value !== undefined))
