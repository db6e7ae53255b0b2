// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { TOGGLE_EVENT, watchKeySequence } from './watchKeySequence'

const MODIFIERS = { ctrlKey: true, shiftKey: true }
/**
 * Events go to the window unless a target is given; they bubble, so one sent to a field reaches
 * the window's listener too.
 */
const down = (code: string, held: object = MODIFIERS, target: EventTarget = window) =>
  target.dispatchEvent(new KeyboardEvent('keydown', { code, bubbles: true, ...held }))

test.each<{ name: string; press: () => void; isHeard: boolean }>([
  { name: 'Y, then P', press: () => [down('KeyY'), down('KeyP')], isHeard: true },
  { name: 'P, then Y', press: () => [down('KeyP'), down('KeyY')], isHeard: false },
  {
    name: 'P that comes too late',
    // One millisecond past the 1200 that the watcher waits.
    press: () => [down('KeyY'), vi.advanceTimersByTime(1201), down('KeyP')],
    isHeard: false,
  },
  {
    name: 'P after Shift was let go',
    press: () => [
      down('KeyY'),
      window.dispatchEvent(new KeyboardEvent('keyup', { key: 'Shift' })),
      down('KeyP'),
    ],
    isHeard: false,
  },
  {
    name: 'the same in a field',
    // The field has to be in the document, or its events would never get to the window and the
    // case would pass for the wrong reason.
    press: () => {
      const field = document.body.appendChild(document.createElement('input'))
      down('KeyY', MODIFIERS, field)
      down('KeyP', MODIFIERS, field)
    },
    isHeard: false,
  },
])('testers call their tool with Y and P: $name', ({ press, isHeard }) => {
  vi.useFakeTimers()
  // With the flag stored, the sequence sends the event; without it, the page would be restarted
  // instead.
  localStorage.setItem('openWebDevTool', 'true')
  const listen = vi.fn()
  window.addEventListener(TOGGLE_EVENT, listen)
  const stop = watchKeySequence()
  press()
  expect(listen).toHaveBeenCalledTimes(isHeard ? 1 : 0)
  // Removes the listeners, so that this case's watcher doesn't answer the next one's keys.
  stop()
  window.removeEventListener(TOGGLE_EVENT, listen)
  vi.useRealTimers()
})
