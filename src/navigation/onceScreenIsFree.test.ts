// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { MarkerClass } from '#/foundation/markers'
import { enterHomePages } from './homePages'
import { onceScreenIsFree } from './onceScreenIsFree'
import { holdBack } from './popupStack'

beforeEach(() => void vi.useFakeTimers())

const show = (html: string) => () => {
  document.body.innerHTML = html
  return () => document.body.replaceChildren()
}

test.each<[what: string, occupy: () => () => void]>([
  ['a question is open', () => holdBack(() => {})],
  ['a photo is being sent', show('<button aria-busy="true">Create</button>')],
  ['a bubble points at the new task', show(`<div class="${MarkerClass.taskGuide}">It will be here</div>`)],
])('nothing opens by itself while %s', async (_, occupy) => {
  // Without this the pages count as closed, and the test would pass whatever `occupy` did.
  const leavePages = enterHomePages()
  const release = occupy()
  const run = vi.fn()
  onceScreenIsFree(run)
  // Long enough for three looks, at 1500, 3000 and 4500 ms; each finds the screen taken and waits
  // again.
  await vi.advanceTimersByTimeAsync(5000)
  expect(run).not.toHaveBeenCalled()
  release()
  await vi.advanceTimersByTimeAsync(2000)
  expect(run).toHaveBeenCalledTimes(1)
  leavePages()
})

test('nothing opens by itself over a screen that was entered by its address, nor under a finger', async () => {
  const run = vi.fn()
  // The home pages aren't open yet, so this alone holds it back.
  onceScreenIsFree(run)
  await vi.advanceTimersByTimeAsync(5000)
  expect(run).not.toHaveBeenCalled()

  const leavePages = enterHomePages()
  // Five touches 500 ms apart span 2500 ms, more than the 1500 ms of rest, but each one starts the
  // rest anew.
  for (let touch = 0; touch < 5; touch++) {
    window.dispatchEvent(new Event('pointerdown'))
    await vi.advanceTimersByTimeAsync(500)
  }
  expect(run).not.toHaveBeenCalled()
  // 500 ms have passed since the last touch, so it runs 1000 ms into this wait.
  await vi.advanceTimersByTimeAsync(2000)
  expect(run).toHaveBeenCalledTimes(1)
  // The flag is shared by the module and must be reset for other tests.
  leavePages()
})
