import { useEntryStore } from '#/account/useEntryStore'

/** Whether an app was recommended to a returning user at the start, and why. */
export function getRecommendAppSource(appId: string): { isRecommendApp: boolean; source: string } {
  const app = appId ? useEntryStore.getState().recommendAppInfo.find(({ id }) => id === appId) : undefined
  return { isRecommendApp: app !== undefined, source: app?.source ?? '' }
}

/** What events tell of such an app; nothing of others. */
export function recommendationProps(appId: string): { app_source?: string; commend_label?: string } {
  const { isRecommendApp, source } = getRecommendAppSource(appId)
  return isRecommendApp ? { app_source: 'onboarding_old', commend_label: source } : {}
}
