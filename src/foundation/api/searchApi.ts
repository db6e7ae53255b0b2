import { httpClient } from '#/foundation/net/httpClient'
import { keepText } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import type { SearchBody, SearchReply } from './records/posts'
import type { Reply } from './reply'

/** What a search looks for. */
export enum SearchTabType {
  APP = 2,
  POST = 3,
  USER = 4,
}

const TOURIST_ID_DIGITS = 32

/** Recognises a visitor's searches. Made with the first one and kept. */
function getTouristId(): string {
  const known = localStorage.getItem(STORAGE_KEYS.AB_TEST_ID)
  if (known) return known
  const digits = crypto.getRandomValues(new Uint8Array(TOURIST_ID_DIGITS)).map(byte => byte % 10)
  const id = digits.join('')
  keepText(localStorage, STORAGE_KEYS.AB_TEST_ID, id)
  return id
}

export const searchApi = {
  /** Answers for one kind of thing, and how many there are of the others. */
  search(request: SearchBody): Reply<SearchReply> {
    keepText(localStorage, STORAGE_KEYS.IS_FIRST_REQUEST, String(!request.appPageData?.lastValue))
    return httpClient.post({
      url: '/api/community/v2/search',
      data: { needPostData: true, ...request },
      headers: { 'tourist-id': getTouristId() },
    })
  },

  /** Terms that the user may like; `total` says how many there are to choose from. */
  guessQueryList: (): Reply<{ result: string[]; total: number }> =>
    httpClient.get({ url: '/api/community/v1/search/guessQueryList' }),

  /** What people search for most. */
  hotQueryList: (): Reply<{ result: string[] }> =>
    httpClient.get({ url: '/api/community/v1/search/hotQueryList' }),
}
