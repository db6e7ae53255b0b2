import { replaceUrl } from '#/foundation/i18n/localeNavigation'
import { buildFilterQuery, type FilterValues } from './buildFilterQuery'

const PARAMETERS = ['sortType', 'keyword', 'labelId']
const DEFAULT_SORT = 'popular'

/** Writes a list's filter into the address, without a history entry. */
export function syncFilterQuery(filter: FilterValues, path = window.location.pathname): void {
  const sortType = filter.sortType === DEFAULT_SORT ? undefined : filter.sortType
  replaceUrl(null, '', path + buildFilterQuery({ ...filter, sortType }, PARAMETERS))
}
