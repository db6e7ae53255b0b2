// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest'
import { createAppShelf } from './createAppShelf'

afterEach(() => vi.unstubAllGlobals())

test('what is kept as the page goes is found again, although the database was too slow', async () => {
  // Whatever is asked of it is given up.
  const open = () => {
    const request = { onerror: () => {} }
    // The microtask runs after the library has put its own onerror on the request, so it is that
    // handler which gets the failure.
    queueMicrotask(() => request.onerror())
    return request
  }
  vi.stubGlobal('indexedDB', { open })
  const shelf = createAppShelf<{ text: string }>('apps', 'drafts')
  shelf.keep('7', { text: 'Some time before' })
  // Outside of leaving, a value goes to the database alone, and both attempts there fail.
  expect(await shelf.find('7')).toBeUndefined()

  window.addEventListener('pagehide', () => shelf.keep('7', { text: 'The last word' }), { once: true })
  window.dispatchEvent(new Event('pagehide'))
  // By now the module's own pagehide listener has set isLeaving, so keep also wrote to
  // localStorage.
  expect(await shelf.find('7')).toMatchObject({ text: 'The last word' })
  expect(await shelf.list()).toEqual(['7'])
  shelf.drop('7')
  expect(await shelf.find('7')).toBeUndefined()
})
