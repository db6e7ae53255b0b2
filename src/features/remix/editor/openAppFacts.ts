import { getFilterLevel } from '#/domain/apps/remix/filterLevel'
import { useBuildStore } from '#/domain/forms/builder/useBuildStore'

/** The open app as events describe it. Some know its short id by another name. */
export function openAppFacts() {
  const { appId, shortId, buildData } = useBuildStore.getState()
  return { app_id: appId, short_id: shortId, filter_level: getFilterLevel(buildData) }
}

export function openFilterFacts() {
  const { short_id, ...facts } = openAppFacts()
  return { ...facts, appid: short_id }
}
