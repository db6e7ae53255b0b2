import { useCreditsStore } from '#/account/useCreditsStore'
import type { Publication } from '#/foundation/api/records/apps'

/** Whether the user has used up the free runs or downloads of an app. */
export function useIsAppLocked(app?: Pick<Publication, 'generateTotal' | 'downloadTotal'>): boolean {
  return useCreditsStore(
    ({ checkExceedUseLimitation }) =>
      checkExceedUseLimitation(Number(app?.generateTotal ?? 0), Number(app?.downloadTotal ?? 0)).isLocked,
  )
}
