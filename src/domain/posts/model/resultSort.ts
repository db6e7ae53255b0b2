/** Orders of search results and of posts, as the server takes them. */
export enum ResultSortType {
  popular = 0,
  run = 1,
  new = 2,
}

/** The orders that a user can choose, with their names in the address. */
export const RESULT_SORT_OPTIONS = [
  { key: ResultSortType.popular, name: 'popular' },
  { key: ResultSortType.run, name: 'mostrun' },
  { key: ResultSortType.new, name: 'new' },
] as const

/** Some links say the number instead. Names that mean no order mean the usual one. */
export const findResultSort = (name?: string | null): ResultSortType =>
  RESULT_SORT_OPTIONS.find(option => option.name === name || String(option.key) === name)?.key ??
  ResultSortType.popular

export const nameOfResultSort = (sortType: ResultSortType): string | undefined =>
  RESULT_SORT_OPTIONS.find(option => option.key === sortType)?.name
