import { useEffect } from 'react'
import { PageGroup } from '#/foundation/pageKeys'
import { usePopupStackStore } from '#/navigation/popupStack'
import { usePageTreeStore } from './usePageTreeStore'

/** A group's open tab and how to open another. */
export function useActiveIndex(group: string): [number, (index: number) => void] {
  const activeIndex = usePageTreeStore(state => state.groups[group]?.activeIndex ?? 0)
  const setActiveIndex = usePageTreeStore(state => state.setActiveIndex)
  return [activeIndex, index => setActiveIndex(group, index)]
}

const NOTHING_LOADED: boolean[] = []

/** For each tab of a group: it has been open at least once. */
export const usePageLoaded = (group: string): boolean[] =>
  usePageTreeStore(state => state.groups[group]?.loaded ?? NOTHING_LOADED)

/** Moves the tabs away as popups pile up over them. Run once, by the shell. */
export function useHomeDistanceSync(): void {
  const depth = usePopupStackStore(state => state.stack.length)
  const updateRootDistance = usePageTreeStore(state => state.updateRootDistance)
  useEffect(() => updateRootDistance(PageGroup.Home, depth), [depth, updateRootDistance])
}
