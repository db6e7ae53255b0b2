/** Orders of app lists, as the server takes them. */
export enum AppSortType {
  new = 1,
  selected = 11,
  popular = 101,
  stylePopular = 105,
  run = 111,
}

/** The orders that a user can choose, with their names in the address. */
const APP_SORT_OPTIONS = [
  { key: AppSortType.popular, name: 'popular' },
  { key: AppSortType.run, name: 'mostrun' },
  { key: AppSortType.new, name: 'new' },
] as const

/** Some links say the number instead. */
export const findAppSort = (name: string | null): AppSortType | undefined =>
  APP_SORT_OPTIONS.find(option => option.name === name || String(option.key) === name)?.key

export const nameOfAppSort = (sortType: AppSortType): string | undefined =>
  APP_SORT_OPTIONS.find(option => option.key === sortType)?.name
