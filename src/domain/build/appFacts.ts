import { getFilterLevel } from '#/domain/apps/remix/filterLevel'
import { type BuildState, useBuildStore } from './useBuildStore'

/** The open app as events describe it. */
export function appFacts({ appId, shortId, buildData }: BuildState = useBuildStore.getState()) {
  return { app_id: appId, short_id: shortId, filter_level: getFilterLevel(buildData) }
}

/** The same for events that call its short id `appid`. */
export function filterFacts() {
  const { short_id, ...facts } = appFacts()
  return { ...facts, appid: short_id }
}
