import type { Id } from '#/foundation/api/records/common'
import { useAppListStore } from '../apps/useAppListStore'
import { nameOfAppSort } from '../model/appSort'
import { writeHomeAddress } from './homeAddress'

/** Hangs the apps of one label, or all of them. */
export function useLabelChoice(onFilter: () => void): (id: Id) => void {
  const { filters, setLabelId } = useAppListStore(state => state)
  return id => {
    writeHomeAddress('app', { sortType: nameOfAppSort(filters.sortType), labelId: id })
    setLabelId(id)
    onFilter()
  }
}
