import { useCreditsStore } from '#/account/useCreditsStore'
import { type LiveApp, useApp } from './liveApps'

/** Whether the user has used up the free runs or downloads of an app. */
export function useIsAppLocked(app?: LiveApp): boolean {
  const { generateTotal, downloadTotal } = useApp(app) ?? {}
  return useCreditsStore(
    state => state.checkExceedUseLimitation(generateTotal || 0, downloadTotal || 0).isLocked,
  )
}
