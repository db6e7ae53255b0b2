// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { contentEvents } from '#/foundation/events/contentEvents'
import { useUserBehaviorStore } from './useUserBehaviorStore'

// Reads `remixEnable` after each of four runs, starting from a count of 0. The third run turns it
// on and emits the event; the fourth finds it on and emits nothing.
test('the third result opens the way to remixing at once, and says so once', () => {
  const offered = vi.fn()
  contentEvents.on('remixOffered', offered)
  const { countGenerateSuccess } = useUserBehaviorStore.getState()
  const mayRemix = [1, 2, 3, 4].map(() => {
    countGenerateSuccess()
    return useUserBehaviorStore.getState().remixEnable
  })
  expect(mayRemix).toEqual([false, false, true, true])
  expect(offered).toHaveBeenCalledOnce()
})
