// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { createFormItem } from '#/domain/forms/model/createFormItem'
import type { StoredFile } from '#/foundation/api/records/files'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { createDraft } from '../createDraft'
import type { OpenApp } from '../Draft'
import { changePicture } from './changePicture'
import { type FormDraft, formKind } from './formDraft'

i18n.init('en-US', english)
// Timers stand still until the function that choose returns runs them, so no test waits in real
// time.
vi.useFakeTimers()

const old = { imgData: 'old.jpg', path: 'folder/' }
let draft: FormDraft
const present = () => draft.getState().content[0]

beforeEach(() => {
  const content = [{ ...createFormItem('cnet'), ...old, id: 'picture', isLock: true }]
  draft = createDraft(formKind, { app: { id: '1', formVersion: 2 } as OpenApp, content, needTest: false })
})

/** Chooses a picture; its upload ends when the returned function is called. */
function choose(name: string) {
  // This does nothing until changePicture calls store, which puts the resolve of its promise here.
  // The upload then stays open until the test ends it.
  let end = (_stored?: StoredFile) => {}
  const store = () => new Promise<StoredFile | undefined>(resolve => (end = resolve))
  const outcome = changePicture(draft, 'picture', { address: `blob:${name}`, store })
  return async (isStored = true) => {
    end(isStored ? { filename: name, path: 'folder/' } : undefined)
    await vi.runAllTimersAsync()
    return outcome
  }
}

// Both uploads are open at once, and the older one ends first. By then `coming` names
// blob:second.jpg, so the first is no longer awaited and must touch neither the item nor `coming`.
test('an item keeps its picture until the new one is stored, and of two the last one wins', async () => {
  const endFirst = choose('first.jpg')
  const endSecond = choose('second.jpg')
  const coming = { picture: 'blob:second.jpg' }
  expect([present(), draft.getState()]).toMatchObject([old, { coming }])
  expect(await endFirst()).toBe('outdated')
  expect([present(), draft.getState()]).toMatchObject([old, { coming }])
  expect(await endSecond()).toBe('changed')
  expect(present()).toMatchObject({ imgData: 'second.jpg' })
  // Two pictures were chosen, but only the one that reached the item counts as an edit.
  expect(draft.getState()).toMatchObject({ coming: {}, edits: 1, needTest: true })
})

test('a failed upload leaves nothing behind, nor does one that ends after its app was closed', async () => {
  // Passing false makes store resolve with undefined, which is how a failed upload reaches
  // changePicture.
  expect(await choose('new.jpg')(false)).toBe('failed')
  expect([present(), draft.getState()]).toMatchObject([old, { coming: {} }])
  const end = choose('late.jpg')
  // The upload itself succeeds here. Only the closed draft keeps its result out of the content.
  draft.setState({ isClosed: true })
  expect(await end()).toBe('outdated')
  expect(draft.getState()).toMatchObject({ content: [old], edits: 0 })
})

test('a picture for an item that was deleted meanwhile changes nothing', async () => {
  const end = choose('late.jpg')
  // The deletion is the single edit counted below. The late picture adds none, and its entry in
  // `coming` is gone too.
  draft.change(() => [], 'step')
  expect(await end()).toBe('outdated')
  expect(draft.getState()).toMatchObject({ content: [], coming: {}, edits: 1 })
})
