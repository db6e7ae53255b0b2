import type { TextKey } from '#/foundation/i18n/i18n'
import type { DraftState } from './Draft'
import { isForkModified, isTriedCopy } from './forkChanges'
import { hasVersionWorks } from './versionWorks'

/** `copy`: nothing makes it differ from the app that it was made from. `empty`: nobody could fill anything in. */
type PublishObstacle = 'copy' | 'empty' | 'noWorks' | 'untested' | 'unsaved'

/** The first thing that is missing before an open app can be published. */
export function publishObstacle(state: DraftState<unknown>): PublishObstacle | undefined {
  if (isStillCopy(state)) return 'copy'
  if (!state.runForm.length) return 'empty'
  if (!hasVersionWorks(state)) return 'noWorks'
  if (state.needTest) return 'untested'
  const hasFailed = !['rest', 'saving', 'saved'].includes(state.saving)
  return hasFailed && state.edits !== state.savedEdits ? 'unsaved' : undefined
}

/** This browser may not know of the change, but the server does: it asks for a test, or has its results. */
export const isStillCopy = ({
  app,
  needTest,
  works,
}: Pick<DraftState<unknown>, 'app' | 'needTest' | 'works'>) =>
  app.forkFromId !== undefined &&
  !needTest &&
  !isForkModified(app.id) &&
  (!works.items.length || isTriedCopy(app.id, app.versionId))

export const OBSTACLE_TEXTS: Record<PublishObstacle, TextKey> = {
  copy: 'Build_Fork_WithoutModification_Toast',
  empty: 'Build_BuildPage_BeforePublish1_Tooltip',
  noWorks: 'Build_BuildPage_BeforePublish2_Tooltip',
  untested: 'Build_BuildPage_NotTest_Toast',
  unsaved: 'Build_BuildPage_Autosave_Toast',
}
