// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { createFormItem } from '#/domain/forms/model/createFormItem'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../translations/en-US.json'
import { changePicture } from './changePicture'
import { useBuildStore } from './useBuildStore'

i18n.init('en-US', english)
// With faked timers, runAllTimersAsync carries changePicture through whatever timers it waits for,
// without real delay.
vi.useFakeTimers()

const old = { imgData: 'old.jpg', path: 'folder/' }
const present = () => useBuildStore.getState().buildData[0]

beforeEach(() => {
  useBuildStore.getState().resetState()
  useBuildStore.setState({
    appId: '1',
    buildData: [{ ...createFormItem('cnet'), ...old, id: 'picture', isLock: true }],
  })
})

/** Chooses a picture; its upload ends when the returned function is called. */
function choose(name: string) {
  // Replaced as soon as changePicture calls store(), which happens before its first await. The
  // returned function therefore always ends the right upload.
  let end = (_stored?: typeof old) => {}
  const store = () => new Promise<typeof old | undefined>(resolve => (end = resolve))
  const outcome = changePicture('picture', { address: `blob:${name}`, store })
  return async (isStored = true) => {
    end(isStored ? { imgData: name, path: 'folder/' } : undefined)
    await vi.runAllTimersAsync()
    return outcome
  }
}

test('an item keeps its picture until the new one is stored, and of two the last one wins', async () => {
  const endFirst = choose('first.jpg')
  const endSecond = choose('second.jpg')
  expect(present()).toMatchObject({ ...old, newPicture: 'blob:second.jpg', isUploading: true })
  // The item now carries the second address, so the first upload neither stores its picture nor
  // clears the mark in its finally block.
  expect(await endFirst()).toBe('outdated')
  expect(present()).toMatchObject({ ...old, isUploading: true })
  expect(await endSecond()).toBe('changed')
  expect(present()).toMatchObject({ imgData: 'second.jpg', newPicture: undefined, isUploading: false })
  // Only the finished change counts as an edit; marking the item twice while uploads ran added
  // none.
  expect(useBuildStore.getState()).toMatchObject({ edits: 1, needTest: true })
})

test('a failed upload leaves nothing behind, nor does one that ends after its app was closed', async () => {
  expect(await choose('new.jpg')(false)).toBe('failed')
  expect(present()).toMatchObject({ ...old, newPicture: undefined, isUploading: false })
  const end = choose('late.jpg')
  useBuildStore.getState().resetState()
  // After the reset the item is gone, so its address no longer matches and nothing is written to
  // the empty store.
  expect(await end()).toBe('outdated')
  expect(useBuildStore.getState()).toMatchObject({ buildData: [], edits: 0 })
})
