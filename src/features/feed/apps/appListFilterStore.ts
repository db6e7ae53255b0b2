import { createStore } from 'zustand'
import type { Id, Label, Publication } from '#/foundation/api/records'
import { serviceHooks } from '#/foundation/api/serviceHooks'
import { replaceUrl } from '#/foundation/i18n/localeNavigation'
import { AppSortType, nameOfAppSort } from '../model/appSort'

const FILTER_PARAMETERS = ['sortType', 'keyword', 'labelId', 'appTypeId']

export interface AppListFilter {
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

function addressOf(filter: AppListFilter): string {
  const { popular } = AppSortType
  const own = Object.entries(filter)
    .filter(([name, value]) => value && !(name === 'sortType' && value === popular))
    .map(([name, value]) => {
      const text = name === 'sortType' ? (nameOfAppSort(value as AppSortType) ?? value) : value
      return `${name}=${encodeURIComponent(String(text))}`
    })
  const rest = window.location.search
    .slice(1)
    .split('&')
    .filter(pair => pair && !FILTER_PARAMETERS.includes(pair.split('=')[0]))
  const query = [...own, ...rest].join('&')
  return query ? `/app?${query}` : '/app'
}

/** The filter of the desktop's app list, in step with the address. */
export const appListFilterStore = createStore<AppListFilterState>()((set, get) => ({
  ...INITIAL,
  initVal: () => set(INITIAL),
  setFilter: filter => {
    if (filter === get().filter) return
    replaceUrl(null, '', addressOf(filter))
    set({ filter })
  },
}))

serviceHooks.inject({
  getAppListFilter: () => {
    const { filter, pageNum } = appListFilterStore.getState()
    const { sortType, ...others } = filter
    // The most run apps are the server's own order.
    return { filter: { ...others, sortType: sortType === AppSortType.run ? '' : sortType }, pageNum }
  },
  setAppListLoading: isLoading => appListFilterStore.setState({ isLoading }),
})
