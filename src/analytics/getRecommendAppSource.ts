import { useEntryStore } from '#/account/useEntryStore'

/** Whether an app was recommended to a returning user at the start, and why. */
export function getRecommendAppSource(appId: string): { isRecommendApp: boolean; source: string } {
  const app = appId ? useEntryStore.getState().recommendAppInfo.find(({ id }) => id === appId) : undefined
  return { isRecommendApp: app !== undefined, source: app?.source ?? '' }
}
