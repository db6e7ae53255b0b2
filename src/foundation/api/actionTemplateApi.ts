/*
 * Fetches film templates page by page, either from the full list with its filters or from the
 * user's recents. Both calls turn empty filters into undefined, so callers can pass the raw text
 * of a search box.
 */
import { httpClient } from '#/foundation/net/httpClient'
import type { Id } from './records/common'
import type { ActionTemplate } from './records/forms'
import type { PageReply } from './reply'

const PAGE_SIZE = 32
const NEWEST_FIRST = 2

/** Ready-made films: what happens in them, and the music that goes with it. */
export const actionTemplateApi = {
  // `selected` is passed on unchanged, because false is a choice of its own here and must not be
  // dropped like an empty keyword.
  getActionTemplates: (query: {
    keyword?: string
    labelId?: Id
    lastValue?: string
    /** Those that the platform recommends, or all others. */
    selected: boolean
  }): PageReply<ActionTemplate> =>
    httpClient.post({
      url: '/api/resources/v1/action-template/list',
      data: {
        pageSize: PAGE_SIZE,
        orderType: 'desc',
        sortType: NEWEST_FIRST,
        keyword: query.keyword || undefined,
        labelId: query.labelId || undefined,
        lastValue: query.lastValue || undefined,
        selected: query.selected,
      },
    }),

  // Sends no page size or order, so `PAGE_SIZE` has no effect on this list.
  getRecentActions: (query: { keyword?: string; lastValue?: string }): PageReply<ActionTemplate> =>
    httpClient.post({
      url: '/api/resources/v1/action-template/recents',
      data: { keyword: query.keyword || undefined, lastValue: query.lastValue || undefined },
    }),
}
