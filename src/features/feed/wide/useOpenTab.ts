/*
 * Switches the home page's tab, writing the address first and then the store.
 */
import { useAppListStore } from '../apps/useAppListStore'
import { nameOfAppSort } from '../model/appSort'
import type { HomeTab } from '../screens'
import { writeHomeAddress } from './homeAddress'
import { useHomeStore } from './useHomeStore'

/** Shows another wall of the home page, under its own address. */
export function useOpenTab(): (tab: HomeTab) => void {
  const home = useHomeStore()
  const apps = useAppListStore()
  return tab => {
    // Read at the moment of the call, so the current filter counts. Other tabs leave it out of the
    // address, but it stays in the store.
    const { sortType, labelId } = apps.getState().filters
    writeHomeAddress(tab, tab === 'app' ? { sortType: nameOfAppSort(sortType), labelId } : {})
    home.getState().openTab(tab)
  }
}
