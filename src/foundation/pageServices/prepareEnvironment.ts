import { publishReleaseInfo } from '#/foundation/config/publishReleaseInfo'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { makeStorageRoom } from '#/foundation/storage/makeStorageRoom'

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
  publishReleaseInfo()
}
