import { pageHistory } from '#/foundation/platform/pageHistory'

/** A value of the query, whatever the letter case of its name. A hash route ("/#/app?id=7") may have one, too. */
export function getUrlParam(name: string, address = window.location.href): string | null {
  const [page, fragment = ''] = address.split('#')
  const places = fragment.startsWith('/') ? [page, fragment] : [page]
  const start = `${name.toLowerCase()}=`
  const pair = places
    .flatMap(place => place.split('?')[1]?.split('&') ?? [])
    .find(part => part.toLowerCase().startsWith(start))
  return pair === undefined ? null : decodeValue(pair.slice(start.length))
}

function decodeValue(value: string): string {
  try {
    return decodeURIComponent(value)
  } catch {
    return decodeLegacy(value)
  }
}

/** Old links carry one character per escape, not UTF-8. */
function decodeLegacy(value: string): string {
  return value.replace(/%u([\da-f]{4})|%([\da-f]{2})/gi, (_match, unit?: string, byte?: string) =>
    String.fromCharCode(Number.parseInt(unit ?? byte ?? '', 16)),
  )
}

type FilterValues = Record<string, string | number | null | undefined>

const LIST_PARAMETERS = ['sortType', 'keyword', 'labelId']
const FEED_PARAMETERS = [...LIST_PARAMETERS, 'mode', 'topAppId']
const DEFAULT_SORT = 'popular'

/**
 * The query of a list's address: the given filter, then whatever else stands in the present `query`. `parameters` are
 * those that belong to the list: without a value they leave the address.
 */
export function buildFilterQuery(
  filter: FilterValues,
  parameters = FEED_PARAMETERS,
  query = window.location.search,
): string {
  const own = Object.entries(filter)
    .filter(([, value]) => value || value === 0)
    .map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`)
  const rest = query
    .slice(1)
    .split('&')
    .filter(pair => pair && !parameters.includes(pair.split('=')[0]))
  const next = [...own, ...rest].join('&')
  return next && `?${next}`
}

/** Writes a list's filter into the address of its screen, without a history entry. */
export function syncFilterQuery(filter: FilterValues, path: string): void {
  const sortType = filter.sortType === DEFAULT_SORT ? undefined : filter.sortType
  pageHistory.replaceQuery(path, query => buildFilterQuery({ ...filter, sortType }, LIST_PARAMETERS, query))
}
