/*
 * Trades a text for a short code and back. Both calls send the same `type` and ask for no cookies,
 * so a code is looked up under the type it was made with.
 */
import { httpClient } from '#/foundation/net/httpClient'
import type { Reply } from './reply'

const SHARE_TOKEN = 'SHARE_TOKEN'
const WITHOUT_COOKIES = { withCredentials: false }

/** Short codes that the server keeps a text under. */
export const shortLinkApi = {
  createShareShortCode: (text: string): Reply<string> =>
    httpClient.post({
      url: '/api/resources/v1/short/mapping',
      data: { type: SHARE_TOKEN, originCode: text },
      config: WITHOUT_COOKIES,
    }),

  resolveShareShortCode: (shortCode: string): Reply<string> =>
    httpClient.get({
      url: '/api/resources/v1/short',
      data: { type: SHARE_TOKEN, shortCode },
      config: WITHOUT_COOKIES,
    }),
}
