import { useUserStore } from '#/account/useUserStore'
import { loadUserTasks } from '#/features/generation/tasks/useTaskBootstrap'
import { platform } from '#/foundation/platform/platform'
import { socketClient } from '#/foundation/realtime/socketClient'
import type { Undo } from './runSteps'

/** Phones cut the connection of an app in the background; back in front, it learns what it has missed. */
export function watchVisibility(): Undo | undefined {
  if (!platform.isInApp) return undefined
  const follow = () => {
    if (document.visibilityState !== 'visible') return
    if (!socketClient.isConnected()) void socketClient.recreateSocket()
    if (useUserStore.getState().getIsLogin()) void loadUserTasks()
  }
  document.addEventListener('visibilitychange', follow)
  return () => document.removeEventListener('visibilitychange', follow)
}
