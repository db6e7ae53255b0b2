import type { Id } from '#/foundation/api/records/common'
import { TrackClickClass } from '#/foundation/markers'
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'
import { useAppListStore } from '../apps/useAppListStore'
import { useAppLabels } from '../discover/useAppLabels'
import { AppSortType, nameOfAppSort } from '../model/appSort'
import { FilterBar } from './FilterBar'
import { writeHomeAddress } from './homeAddress'

const SORTS = [
  { key: AppSortType.popular, text: 'App_Popular_Filter', clickClass: TrackClickClass.APP_POPULAR },
  { key: AppSortType.run, text: 'App_MostRun_Filter', clickClass: TrackClickClass.APP_MOST_RUN },
] as const

/** Events name the label. */
function noteLabel(id: Id, name: string): void {
  encryptedSessionStorage.setItem(SESSION_KEYS.LABEL_ID, id || 'All')
  encryptedSessionStorage.setItem(SESSION_KEYS.LABEL_NAME, name)
}

/** In which order apps hang, and which of them. */
export function AppFilter({ onFilter }: { onFilter: () => void }) {
  const { filters, setSortType, setLabelId } = useAppListStore(state => state)
  const { sortType, labelId } = filters
  const { labels, isSettled } = useAppLabels()

  return (
    <FilterBar
      sorts={SORTS}
      sort={sortType}
      labels={labels}
      labelId={labelId}
      isLoading={!isSettled}
      onSort={sort => {
        writeHomeAddress('app', { sortType: nameOfAppSort(sort), labelId })
        setSortType(sort)
        onFilter()
      }}
      onLabel={(id, name) => {
        noteLabel(id, name)
        writeHomeAddress('app', { sortType: nameOfAppSort(sortType), labelId: id })
        setLabelId(id)
        onFilter()
      }}
    />
  )
}
