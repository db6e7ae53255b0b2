// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { attachHold } from './attachHold'

test('a finger that rests on a picture holds it; one that takes its time over a button does not', () => {
  vi.useFakeTimers()
  document.body.innerHTML = '<main><img alt=""><button><span>Inputs</span></button></main>'
  const onHold = vi.fn()
  const detach = attachHold(document.querySelector('main') as HTMLElement, onHold, () => {})
  const press = (selector: string) => {
    const target = document.querySelector(selector)
    // isPrimary has to be set: it defaults to false, and attachHold would then release instead of
    // starting its timer.
    target?.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true, isPrimary: true }))
    // Longer than the 100 ms of a hold, so a timer that was started has fired before the finger
    // lifts.
    vi.advanceTimersByTime(150)
    target?.dispatchEvent(new PointerEvent('pointerup', { bubbles: true }))
    return onHold.mock.calls.length
  }
  // The calls add up over both presses, so order matters: with the picture first the result would
  // be [1, 1].
  expect([press('span'), press('img')]).toEqual([0, 1])
  detach()
  vi.useRealTimers()
})
