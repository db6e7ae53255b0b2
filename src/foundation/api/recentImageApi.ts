/*
 * Lists the user's recent uploads page by page, moves one to the top and removes several at once.
 */
import { httpClient } from '#/foundation/net/httpClient'
import { path } from './path'
import type { Id } from './records/common'
import type { RecentImage } from './records/files'
import type { PageReply, Reply } from './reply'

/** What the user has uploaded lately, to be taken again. */
export const recentImageApi = {
  // Pass the `lastValue` of the previous page to go on. An empty one counts as none and asks for
  // the first page.
  list: (lastValue?: string): PageReply<RecentImage> =>
    httpClient.get({
      url: '/api/resources/v1/images/recent',
      data: { lastValue: lastValue || undefined },
    }),

  moveToTop: (recentId: Id): Reply =>
    httpClient.patch({ url: path`/api/resources/v1/images/recent/${recentId}/reset` }),

  remove: (recentIds: Id[]): Reply =>
    httpClient.post({
      url: '/api/resources/v1/images/recent/delete',
      data: { recentIds },
      config: { keepalive: true },
    }),
}
