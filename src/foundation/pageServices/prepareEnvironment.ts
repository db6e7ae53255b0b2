import { settings } from '#/foundation/config/settings'
import { hostBridge } from '#/foundation/platform/hostBridge'

const BUILD_LABEL = 'web'
const PROBE_KEY = 'storageProbe'
/** What a visit writes, generously. */
const NEEDED_CHARS = 50_000
/** Browsers hold several times as much. Trying it out costs the start more than counting. */
const SURELY_FREE_CHARS = 1_000_000

declare global {
  interface Window {
    /** The build that error reports name. */
    releaseInfo?: { id: string }
    /** When this build was made, for the developer panels. */
    version?: string
  }
}

function setBarHeight(name: string, pixels: number | undefined): void {
  if (pixels) document.documentElement.style.setProperty(name, `${pixels}px`)
}

/** Readies the page for the first view. Old web views get the few functions that they lack. */
export async function prepareEnvironment(): Promise<void> {
  if (!('findLast' in Array.prototype) || !('toSorted' in Array.prototype)) {
    await import('./arrayFallbacks').catch(() => {})
  }
  makeStorageRoom()
  document.body.classList.add('default-theme-app')
  setBarHeight('--status-bar-height', hostBridge.getStatusBarHeight?.())
  setBarHeight('--navigation-bar-height', hostBridge.getNavigationBarHeight?.())
  window.releaseInfo = { id: `${settings.buildTime} - ${BUILD_LABEL}` }
  window.version = settings.buildTime
}

/**
 * A full storage keeps nothing, not even who has signed in. Its largest values are copies of what the server has, or
 * remains of earlier versions, so they go until there is room.
 */
function makeStorageRoom(): void {
  while (localStorage.length && !hasRoom()) {
    const [largest] = Object.entries(localStorage).sort(([, a], [, b]) => b.length - a.length)
    if (largest) localStorage.removeItem(largest[0])
  }
}

function hasRoom(): boolean {
  const used = Object.values(localStorage).reduce((sum, value) => sum + value.length, 0)
  if (used < SURELY_FREE_CHARS) return true
  try {
    localStorage.setItem(PROBE_KEY, ' '.repeat(NEEDED_CHARS))
    return true
  } catch {
    return false
  } finally {
    localStorage.removeItem(PROBE_KEY)
  }
}
