import { settings } from '#/foundation/config/settings'
import { hostBridge } from '#/foundation/platform/hostBridge'

const BUILD_LABEL = 'web'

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
  document.body.classList.add('default-theme-app')
  setBarHeight('--status-bar-height', hostBridge.getStatusBarHeight?.())
  setBarHeight('--navigation-bar-height', hostBridge.getNavigationBarHeight?.())
  window.releaseInfo = { id: `${settings.buildTime} - ${BUILD_LABEL}` }
  window.version = settings.buildTime
}
