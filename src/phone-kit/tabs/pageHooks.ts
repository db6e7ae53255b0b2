import { useEffect, useEffectEvent, useRef } from 'react'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { PageGroup } from '#/foundation/pageKeys'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { historySync } from '#/navigation/history/historySync'
import { findActivePage } from './pageTree'
import { pageSwitchEmitter, usePageTreeStore } from './usePageTreeStore'

/** A group's open tab and how to open another. */
export function useActiveIndex(group: string): [number, (index: number) => void] {
  const activeIndex = usePageTreeStore(state => state.groups[group]?.activeIndex ?? 0)
  const setActiveIndex = usePageTreeStore(state => state.setActiveIndex)
  return [activeIndex, index => setActiveIndex(group, index)]
}

/**
 * Whether a tab page is near enough to be drawn. One that isn't keeps its stores and its scroller, so that it comes back
 * as it was left. In a popup it always is.
 */
export function usePageInited(name: string): boolean {
  const isInPopup = useInPopup() !== false
  const isInited = usePageTreeStore(state => state.pages[name]?.inited ?? true)
  return isInPopup || isInited
}

/** Runs each time a tab page is opened. Each page has one such listener: it also hears of an opening it came too late for. */
export function usePageOpened(name: string, onOpen: () => void): void {
  const handleOpen = useEffectEvent(onOpen)
  useEffect(() => pageSwitchEmitter.on(name, () => handleOpen()), [name])
}

export const showPagePath = (path: string) => historySync.replacePageUrl(localizePath(path))

/**
 * Puts a tab page's own path into the address bar each time the page is opened, and when what it shows has changed while
 * it is open. An empty path changes nothing.
 */
export function usePageUrlSync(name: string, getPath: () => string, shown = ''): void {
  const lastShown = useRef(shown)
  const showPath = useEffectEvent(() => {
    const path = getPath()
    if (path) showPagePath(path)
  })
  usePageOpened(name, () => showPath())
  useEffect(() => {
    if (lastShown.current === shown) return
    lastShown.current = shown
    if (findActivePage(usePageTreeStore.getState().groups, PageGroup.Home) === name) showPath()
  }, [name, shown])
}
