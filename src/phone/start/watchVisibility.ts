import { useGlobalStore } from '#/account/useGlobalStore'
import { platform } from '#/foundation/platform/platform'
import { socketClient } from '#/foundation/realtime/socketClient'
import type { Undo } from './runSteps'

/** Phones cut the connection of an app in the background; it stands again as soon as the app is back. */
export function watchVisibility(): Undo | undefined {
  if (!platform.isInApp) return undefined
  const follow = () => {
    const appIsActive = document.visibilityState === 'visible'
    useGlobalStore.setState({ appIsActive })
    if (appIsActive && !socketClient.isConnected()) void socketClient.recreateSocket()
  }
  document.addEventListener('visibilitychange', follow)
  return () => document.removeEventListener('visibilitychange', follow)
}
