import type { Id } from '#/foundation/api/records/common'
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'
import { useAppListStore } from '../apps/useAppListStore'
import { nameOfAppSort } from '../model/appSort'
import { writeHomeAddress } from './homeAddress'

/** Events name the label. */
function noteLabel(id: Id, name: string): void {
  encryptedSessionStorage.setItem(SESSION_KEYS.LABEL_ID, id || 'All')
  encryptedSessionStorage.setItem(SESSION_KEYS.LABEL_NAME, name)
}

/** Hangs the apps of one label, or all of them. */
export function useLabelChoice(onFilter: () => void): (id: Id, name: string) => void {
  const { filters, setLabelId } = useAppListStore(state => state)
  return (id, name) => {
    noteLabel(id, name)
    writeHomeAddress('app', { sortType: nameOfAppSort(filters.sortType), labelId: id })
    setLabelId(id)
    onFilter()
  }
}
