// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import type { FormItem } from '#/domain/forms/model/FormItem'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { emptyList } from '#/foundation/state/pagedList'
import type { DraftState } from './Draft'
import { markForkModified, noteTriedCopy } from './forkChanges'
import { publishObstacle } from './publishObstacle'

/**
 * A work counts towards publishing when its version is the app's present one, which is 'now' in
 * these cases.
 */
const work = (appVersionId: string) =>
  ({ id: appVersionId, appVersionId, image: 'a.jpg', creationInfo: '' }) as ResultImage
const worksOf = (...versions: string[]) => ({
  works: { ...emptyList<ResultImage>(), items: versions.map(work) },
})
const copy = (id: string) => ({ app: { id, versionId: 'now', forkFromId: '1' } })
// Both marks belong to an app id and are set before a case runs. The id 'new' gets neither, so it
// stands for a copy that nobody has touched.
markForkModified('changed')
noteTriedCopy('tried', 'now')

// In the last two cases both copies have works of 'now'. The noted try keeps 'tried' a copy, while
// for 'new' the same works prove a change that this browser doesn't know of.
test.each<[string, object, string | undefined]>([
  ['an app that was tried', worksOf('now'), undefined],
  ['a form without questions', { ...worksOf('now'), runForm: [] }, 'empty'],
  ['results of an earlier version', worksOf('before'), 'noWorks'],
  ['a change since the last result', { ...worksOf('now'), needTest: true }, 'untested'],
  ['a change that cannot be saved', { ...worksOf('now'), edits: 1, saving: 'offline' }, 'unsaved'],
  ['a change that is being saved', { ...worksOf('now'), edits: 1, saving: 'saving' }, undefined],
  ['a copy as it came', copy('new'), 'copy'],
  ['a copy that was changed here', copy('changed'), 'noWorks'],
  ['a copy that the server wants tested', { ...copy('new'), needTest: true }, 'noWorks'],
  ['a copy that was only tried', { ...copy('tried'), ...worksOf('now') }, 'copy'],
  ['a copy with results', { ...copy('new'), ...worksOf('before', 'now') }, undefined],
])('%s', (_, fields, obstacle) => {
  // Without forkFromId the default app is no copy. A case with its own app replaces this object
  // whole, which is why copy() repeats versionId.
  const state = { app: { id: '2', versionId: 'now' }, runForm: [{} as FormItem], works: emptyList() }
  // Against savedEdits 0, a case with edits 1 has an unsaved change: 'offline' makes that an
  // obstacle, 'saving' doesn't.
  const saved = { needTest: false, edits: 0, savedEdits: 0, saving: 'rest' }
  expect(publishObstacle({ ...state, ...saved, ...fields } as unknown as DraftState<unknown>)).toBe(obstacle)
})
