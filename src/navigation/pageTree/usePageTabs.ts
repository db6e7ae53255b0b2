import { useEffect } from 'react'
import { PageGroup } from '#/foundation/pageKeys'
import { useInPopup } from '#/foundation/util/layoutContexts'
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

/**
 * Whether a tab page is near enough to be drawn. One that isn't keeps its stores and its scroller, so that it comes back
 * as it was left. In a popup it always is.
 */
export function usePageInited(name: string): boolean {
  const isInPopup = useInPopup() !== false
  const isInited = usePageTreeStore(state => state.pages[name]?.inited ?? true)
  return isInPopup || isInited
}

/** Moves the tabs away as popups pile up over them. Run once, by the shell. */
export function useHomeDistanceSync(): void {
  const depth = usePopupStackStore(state => state.stack.length)
  const updateRootDistance = usePageTreeStore(state => state.updateRootDistance)
  useEffect(() => updateRootDistance(PageGroup.Home, depth), [depth, updateRootDistance])
}
