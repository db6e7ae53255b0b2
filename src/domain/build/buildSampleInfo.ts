import { type AppSampleView, toSampleCard } from '#/domain/apps/model/appCards'
import { collectRefIds } from '#/domain/forms/model/referringItems'
import type { Result } from '#/domain/runs/model/readResult'
import type { Draft } from './Draft'

/** A work of an open app as people will see it once it is the app's cover: beside what went in. */
export function buildSampleInfo<Content>({ getState, kind }: Draft<Content>, work: Result): AppSampleView {
  const { app, content } = getState()
  // An input that takes its picture from another one shows no second copy of it.
  const refIds = Array.isArray(content) ? collectRefIds(content) : []
  return toSampleCard({ refIds, id: app.id, appType: kind.type }, work)
}
