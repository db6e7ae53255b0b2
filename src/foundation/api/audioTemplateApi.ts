/*
 * Fetches audio templates page by page, from the full list or from the recents. Empty filters are
 * sent as undefined in both, and only the full list sets a page size and an order.
 */
import { httpClient } from '#/foundation/net/httpClient'
import type { Id } from './records/common'
import type { AudioTemplate } from './records/forms'
import type { PageReply } from './reply'

const PAGE_SIZE = 32

export const audioTemplateApi = {
  // A first page can be asked for with `lastValue: ''`, which becomes undefined. Later pages need
  // the cursor of the page before.
  getAudioTemplateList: (query: {
    keyword?: string
    labelId?: Id
    lastValue?: string
  }): PageReply<AudioTemplate> =>
    httpClient.post({
      url: '/api/resources/v1/audio-template/list',
      data: {
        pageSize: PAGE_SIZE,
        orderType: 'desc',
        keyword: query.keyword || undefined,
        labelId: query.labelId || undefined,
        lastValue: query.lastValue || undefined,
      },
    }),

  /** What the user's own apps play. */
  getRecentAudios: (query: { keyword?: string; lastValue?: string }): PageReply<AudioTemplate> =>
    httpClient.post({
      url: '/api/resources/v1/audio-template/recents',
      data: { keyword: query.keyword || undefined, lastValue: query.lastValue || undefined },
    }),
}
