import { replaceUrl } from '#/foundation/i18n/localeNavigation'

export type FilterValues = Record<string, string | number | null | undefined>

const FEED_PARAMETERS = ['sortType', 'keyword', 'labelId', 'mode', 'topAppId']

/**
 * The query of a list's address: the given filter, then whatever else stands in the present address. `parameters` are
 * those that belong to the list: without a value they leave the address.
 */
export function buildFilterQuery(filter: FilterValues, parameters = FEED_PARAMETERS): string {
  const own = Object.entries(filter)
    .filter(([, value]) => value || value === 0)
    .map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`)
  const rest = window.location.search
    .slice(1)
    .split('&')
    .filter(pair => pair && !parameters.includes(pair.split('=')[0]))
  const query = [...own, ...rest].join('&')
  return query && `?${query}`
}

const PARAMETERS = ['sortType', 'keyword', 'labelId']
const DEFAULT_SORT = 'popular'

/** Writes a list's filter into the address, without a history entry. */
export function syncFilterQuery(filter: FilterValues, path = window.location.pathname): void {
  const sortType = filter.sortType === DEFAULT_SORT ? undefined : filter.sortType
  replaceUrl(null, '', path + buildFilterQuery({ ...filter, sortType }, PARAMETERS))
}
