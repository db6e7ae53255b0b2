const FEED_PARAMETERS = ['sortType', 'keyword', 'labelId', 'mode', 'topAppId']

/** The query of a list's address: the given filter, then whatever else stands in the present address. */
export function buildFilterQuery(
  filter: Record<string, string | number | undefined>,
  parameters = FEED_PARAMETERS,
): string {
  const own = Object.entries(filter)
    .filter(([, value]) => value !== undefined && value !== '')
    .map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`)
  const rest = window.location.search
    .slice(1)
    .split('&')
    .filter(pair => pair && !parameters.includes(pair.split('=')[0]))
  const query = [...own, ...rest].join('&')
  return query && `?${query}`
}
