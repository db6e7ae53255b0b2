// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { stopStrayTaps } from './stopStrayTaps'

it('keeps quick taps from another screen than that of the first', () => {
  document.body.innerHTML = '<div><button>Create</button></div><div><button>Save</button></div>'
  const [page, popup] = document.querySelectorAll('button')
  const handleClick = vi.fn()
  document.body.addEventListener('click', ({ target }) => handleClick((target as Element).textContent))
  // `detail` carries the browser's click count. No coordinates are given, so every tap lies at 0,0
  // and counts as the same place.
  const tap = (button: Element, detail: number) =>
    button.dispatchEvent(new MouseEvent('click', { bubbles: true, detail }))
  const end = stopStrayTaps()

  tap(page, 1)
  tap(popup, 2)
  expect(handleClick.mock.calls).toEqual([['Create']])
  // A count of 1 on a screen that was already there starts a new series, so the popup's second tap
  // passes and the page's third is held back.
  tap(popup, 1)
  tap(popup, 2)
  tap(page, 3)
  expect(handleClick.mock.calls).toEqual([['Create'], ['Save'], ['Save']])

  // The browser has stopped counting, and somebody taps on.
  tap(page, 1)
  // This screen came after the last accepted tap, so even a count of 1 is stopped.
  document.body.insertAdjacentHTML('beforeend', '<div><button>Terms</button></div>')
  tap(document.querySelectorAll('button')[2], 1)
  expect(handleClick.mock.calls.slice(3)).toEqual([['Create']])
  end()
})
