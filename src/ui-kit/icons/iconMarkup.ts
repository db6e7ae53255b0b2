import { useEffect, useSyncExternalStore } from 'react'
import type { IconName } from './iconNames'

const RETRY_MS = 3000
/** The first screen stands by then, and the next one may need any icon. */
const PRELOAD_MS = 5000

/** What the first screen, its notices and every header draw: these must stand in the first frame. */
const firstIcons = import.meta.glob<string>(
  [
    './svg/base-{arrowDonw,arrowLeft,arrowRight,check,close,coin,heart,heart-fill,heat,imageFailed,loading,more,power}.svg',
    './svg/base-{search,share,task,bell,user,plus}.svg',
    './svg/toast-*.svg',
  ],
  { eager: true, query: '?raw', import: 'default' },
)

let markupByPath: Record<string, string> = firstIcons
let loading: Promise<void> | undefined
let hasPlannedPreload = false
const listeners = new Set<() => void>()

/** Fetches the drawings that the first screen does without: a while after it stands, or for the first icon that misses. */
export function loadIcons(): Promise<void> {
  loading ??= import('./allIcons').then(
    ({ allIcons }) => {
      markupByPath = allIcons
      for (const notify of listeners) notify()
    },
    () => {
      loading = undefined
      if (listeners.size) setTimeout(loadIcons, RETRY_MS)
    },
  )
  return loading
}

function subscribe(listener: () => void) {
  if (!hasPlannedPreload) setTimeout(loadIcons, PRELOAD_MS)
  hasPlannedPreload = true
  listeners.add(listener)
  return () => {
    listeners.delete(listener)
  }
}

export function useIconMarkup(name: IconName | undefined): string | undefined {
  const markup = useSyncExternalStore(subscribe, () => (name ? markupByPath[`./svg/${name}.svg`] : undefined))
  const isMissing = name !== undefined && markup === undefined
  useEffect(() => {
    if (isMissing) loadIcons()
  }, [isMissing])
  return markup
}
