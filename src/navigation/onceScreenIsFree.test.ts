// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { onceScreenIsFree } from './onceScreenIsFree'
import { holdBack } from './popupStack'
import { enterTabPages } from './tabPages'

beforeEach(() => void vi.useFakeTimers())

const waitForAnswer = () => {
  document.body.innerHTML = '<button aria-busy="true">Create</button>'
  return () => document.body.replaceChildren()
}

test.each<[what: string, occupy: () => () => void]>([
  ['a question is open', () => holdBack(() => {})],
  ['a photo is being sent', waitForAnswer],
])('nothing opens by itself while %s', async (_, occupy) => {
  const leaveTabs = enterTabPages()
  const release = occupy()
  const run = vi.fn()
  onceScreenIsFree(run)
  await vi.advanceTimersByTimeAsync(5000)
  expect(run).not.toHaveBeenCalled()
  release()
  await vi.advanceTimersByTimeAsync(2000)
  expect(run).toHaveBeenCalledTimes(1)
  leaveTabs()
})

test('nothing opens by itself over a screen that was entered by its address, nor under a finger', async () => {
  const run = vi.fn()
  onceScreenIsFree(run)
  await vi.advanceTimersByTimeAsync(5000)
  expect(run).not.toHaveBeenCalled()

  const leaveTabs = enterTabPages()
  for (let touch = 0; touch < 5; touch++) {
    window.dispatchEvent(new Event('pointerdown'))
    await vi.advanceTimersByTimeAsync(500)
  }
  expect(run).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(2000)
  expect(run).toHaveBeenCalledTimes(1)
  leaveTabs()
})
