import { replaceUrl } from '#/foundation/i18n/localeNavigation'

const FILTER_NAMES = ['sortType', 'keyword', 'labelId']
const DEFAULT_SORT = 'popular'

/** Writes a list's filter into the address, without a history entry. Other parameters stay behind it. */
export function syncFilterQuery(
  filters: Record<string, string | number | null | undefined>,
  path = window.location.pathname,
): void {
  const filter = Object.entries(filters)
    .filter(([name, value]) =>
      value || value === 0 ? !(name === 'sortType' && value === DEFAULT_SORT) : false,
    )
    .map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`)
  const rest = window.location.search
    .slice(1)
    .split('&')
    .filter(pair => pair && !FILTER_NAMES.includes(pair.split('=')[0]))
  const query = [...filter, ...rest].join('&')
  replaceUrl(null, '', query ? `${path}?${query}` : path)
}
