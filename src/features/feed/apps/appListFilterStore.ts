/*
 * Holds the filter of an app list together with the paging data that goes with it. A new filter
 * passes through addressOf into the address and then into the store, so both change in one call.
 * The start values live in one constant that serves the first state as well as a reset.
 */
import { createStore } from 'zustand'
import type { Label, Publication } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { replaceUrl } from '#/foundation/i18n/localeNavigation'
import { buildFilterQuery } from '#/foundation/util/urlQuery'
import { AppSortType, nameOfAppSort } from '../model/appSort'

const FILTER_PARAMETERS = ['sortType', 'keyword', 'labelId', 'appTypeId']

interface AppListFilter {
  sortType: AppSortType
  styleTypeId?: Id
  appTypeId?: Id
  labelId?: Id
  power?: boolean
}

interface AppListFilterData {
  distribution: string
  apps: Publication[]
  lastValue: string | undefined
  pageNum: number
  hasMore: boolean
  filter: AppListFilter
  labels: Label[]
  isLoading: boolean
  isSearch: boolean
}

interface AppListFilterState extends AppListFilterData {
  initVal: () => void
  /** Also writes the filter into the address. */
  setFilter: (filter: AppListFilter) => void
}

/**
 * Initval hands out this same object again, so its arrays and its filter must not be changed in
 * place.
 */
const INITIAL: AppListFilterData = {
  distribution: 'collection',
  apps: [],
  lastValue: undefined,
  pageNum: 0,
  hasMore: true,
  filter: { sortType: AppSortType.popular, styleTypeId: '', appTypeId: '', labelId: '', power: false },
  labels: [],
  isLoading: false,
  isSearch: false,
}

/**
 * Popular is the start value, so it is passed on as undefined; a sort without a name goes in as
 * its raw value.
 */
function addressOf({ sortType, power, ...ids }: AppListFilter): string {
  const sort = sortType === AppSortType.popular ? undefined : (nameOfAppSort(sortType) ?? sortType)
  const filter = { sortType: sort, ...ids, power: power ? 'true' : undefined }
  return `/app${buildFilterQuery(filter, FILTER_PARAMETERS)}`
}

/** The filter of the desktop's app list, in step with the address. */
export const appListFilterStore = createStore<AppListFilterState>()((set, get) => ({
  ...INITIAL,
  // Set merges, so the actions stay; the address is left as it is.
  initVal: () => set(INITIAL),
  setFilter: filter => {
    // Compares the object, not its fields: a changed filter must be a new object, or it is
    // ignored.
    if (filter === get().filter) return
    replaceUrl(null, '', addressOf(filter))
    set({ filter })
  },
}))
