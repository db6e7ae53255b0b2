/*
 * Joins the app list store to the shared filter bar. The current order and label come from the
 * store, the labels from their own hook, and a choice goes back to the store while the address is
 * kept in step.
 */
import { TrackClickClass } from '#/foundation/markers'
import { useAppListStore } from '../apps/useAppListStore'
import { useAppLabels } from '../discover/useAppLabels'
import { AppSortType, nameOfAppSort } from '../model/appSort'
import { FilterBar } from './FilterBar'
import { writeHomeAddress } from './homeAddress'
import { useLabelChoice } from './useLabelChoice'

const SORTS = [
  { key: AppSortType.popular, text: 'App_Popular_Filter', clickClass: TrackClickClass.APP_POPULAR },
  { key: AppSortType.run, text: 'App_MostRun_Filter', clickClass: TrackClickClass.APP_MOST_RUN },
] as const

/** In which order apps hang, and which of them. */
export function AppFilter({ onFilter }: { onFilter: () => void }) {
  const { filters, setSortType } = useAppListStore(state => state)
  const { sortType, labelId } = filters
  const { labels, isSettled } = useAppLabels()
  const chooseLabel = useLabelChoice(onFilter)

  return (
    <FilterBar
      sorts={SORTS}
      sort={sortType}
      labels={labels}
      labelId={labelId}
      isLoading={!isSettled}
      onSort={sort => {
        // Takes the order just pressed, as sortType still holds that of this render. onFilter
        // follows once the store has the new order.
        writeHomeAddress('app', { sortType: nameOfAppSort(sort), labelId })
        setSortType(sort)
        onFilter()
      }}
      onLabel={chooseLabel}
    />
  )
}
