/*
 * Requests recommended apps and puts at most three into the entry store, where useTopAppsInsert
 * picks them up. Callers share one promise, which resolves even if the request fails.
 */
import { useEntryStore } from '#/account/useEntryStore'
import { normalizeAppList } from '#/domain/apps/model/appCards'
import { publicationApi } from '#/foundation/api/publicationApi'
import { LogCategory, logger } from '#/foundation/log/logger'

const MAX_APPS = 3

let loading: Promise<void> | undefined

/** Fetches what the server recommends to people who come back: once, whoever asks first. */
export function loadRecommendedApps(): Promise<void> {
  // The promise is kept after it settles, so a failed or refused request isn't repeated while this
  // module stays loaded.
  loading ??= load()
  return loading
}

async function load(): Promise<void> {
  try {
    const { code, data } = await publicationApi.getRecommendAppList()
    if (code !== 0) return
    const recommendApps = normalizeAppList(data?.list).slice(0, MAX_APPS)
    const recommendAppInfo = recommendApps.map(({ resource: { id, source } }) => ({
      id,
      source: source ?? '',
    }))
    // Both lists are set together and in the same order, so that nobody sees one without the
    // other.
    useEntryStore.setState({ recommendApps, recommendAppInfo })
  } catch (error) {
    logger.error(LogCategory.GLOBAL, 'No apps could be recommended', error)
  }
}
