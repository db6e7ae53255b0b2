import { onUserChange } from '#/account/onUserChange'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { Publication } from '#/foundation/api/records/apps'
import type { ShortId } from '#/foundation/api/records/common'
import { LogCategory, logger } from '#/foundation/log/logger'

const AT_ONCE = 3

/** What is on its way or there. A request that has failed is made again. */
const details = new Map<ShortId, Promise<Publication | undefined>>()
onUserChange(() => details.clear())

/** The whole app behind a recommendation. Fetching it is no visit yet. */
export function loadRecommended(shortId: ShortId): Promise<Publication | undefined> {
  const known = details.get(shortId)
  if (known) return known
  const loading = publicationApi
    .getUserApplication(shortId, {}, false)
    .then(({ code, data }) => (code === 0 && data ? data : undefined))
    .catch(error => {
      logger.error(LogCategory.GENERATE, `The recommended app ${shortId} could not be read`, error)
      return undefined
    })
    .then(app => {
      if (!app && details.get(shortId) === loading) details.delete(shortId)
      return app
    })
  details.set(shortId, loading)
  return loading
}

/** Fetches ahead, a few at a time, until it is told to stop. */
export async function preloadRecommended(shortIds: ShortId[], signal: AbortSignal): Promise<void> {
  for (let from = 0; from < shortIds.length && !signal.aborted; from += AT_ONCE) {
    await Promise.all(shortIds.slice(from, from + AT_ONCE).map(loadRecommended))
  }
}
