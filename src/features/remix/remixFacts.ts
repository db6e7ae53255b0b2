import { getFilterLevel } from '#/domain/apps/remix/filterLevel'
import type { FormDraft } from '#/domain/build/form/formDraft'

/** The open app as events describe it. */
export function appFacts({ getState }: FormDraft) {
  const { app, content } = getState()
  return { app_id: app.id, short_id: app.shortId, filter_level: getFilterLevel(content) }
}

/** The same for events that call its short id `appid`. */
export function filterFacts(draft: FormDraft) {
  const { short_id, ...facts } = appFacts(draft)
  return { ...facts, appid: short_id }
}
