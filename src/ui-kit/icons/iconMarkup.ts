import { useEffect, useSyncExternalStore } from 'react'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import type { IconName } from './iconNames'

const RETRY_MS = 3000

/** What the first screen and a failed start draw: these must stand in the first frame. */
const firstIcons = import.meta.glob<string>(
  [
    './svg/base-{arrowLeft,arrowRight,close,coin,imageFailed,loading,more,search,share,task}.svg',
    './svg/toast-{error,warning}.svg',
  ],
  { eager: true, query: '?raw', import: 'default' },
)

let markupByPath: Record<string, string> = firstIcons
let loading: Promise<void> | undefined
let hasPlannedPreload = false
const listeners = new Set<() => void>()

/** Fetches the drawings that the first screen does without: once it stands, or for the first icon that misses. */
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
  // The next screen may need any icon.
  if (!hasPlannedPreload) void firstScreenShown().then(loadIcons)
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
