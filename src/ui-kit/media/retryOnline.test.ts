// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { retryOnline } from './retryOnline'

test('a missed picture is asked for again when the connection is back, and none is held for that', () => {
  // Set before the first miss, because the listener is added then and stays.
  const listen = vi.spyOn(window, 'addEventListener')
  const [shown, gone] = ['/a.png', '/b.png'].map(src => {
    const image = document.body.appendChild(Object.assign(document.createElement('img'), { src }))
    retryOnline({ currentTarget: image } as never)
    // The spy comes after the first `src` was set, so it counts repeated requests alone.
    return { image, ask: vi.spyOn(image, 'src', 'set') }
  })
  expect(shown.image.style.visibility).toBe('hidden')
  // Two pictures were missed, yet one listener serves both.
  expect(listen).toHaveBeenCalledOnce()
  // Off the page, it is no longer found by the query that runs when the connection returns.
  gone.image.remove()
  window.dispatchEvent(new Event('online'))
  expect(shown.ask).toHaveBeenCalledOnce()
  expect(gone.ask).not.toHaveBeenCalled()
  shown.image.dispatchEvent(new Event('load'))
  expect(shown.image.style.visibility).toBe('')
})
