// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'

const SETTINGS = {
  VITE_GOOGLE_TAG_URL: '/tag.js',
  VITE_GOOGLE_TAG_ID: 'G-1',
  VITE_FACEBOOK_PIXEL_URL: '/pixel.js',
  VITE_FACEBOOK_PIXEL_ID: '7',
  VITE_GOOGLE_SIGN_IN_URL: '',
}

test('commands reach the outside services in the form that their scripts read', async () => {
  for (const [name, value] of Object.entries(SETTINGS)) vi.stubEnv(name, value)
  // Keeps the scripts from being fetched, while the calls still show which were asked for.
  const append = vi.spyOn(document.head, 'append').mockImplementation(() => {})
  // Imported after the stubs, so that a module that reads them while it loads gets these values.
  const { loadOutsideScripts } = await import('./loadOutsideScripts')
  loadOutsideScripts()
  const addresses = append.mock.calls.map(([script]) => new URL((script as HTMLScriptElement).src).pathname)
  expect(addresses).toEqual(['/tag.js', '/pixel.js'])
  expect(window.collectEvent).toBeUndefined()

  // The first entry is the `js` command with its date, which is skipped.
  const [, config] = window.dataLayer ?? []
  expect(Object.prototype.toString.call(config)).toBe('[object Arguments]')
  expect([...(config as IArguments)]).toEqual(['config', 'G-1'])

  expect(window.fbq?.queue).toEqual([
    ['init', '7'],
    ['track', 'PageView'],
  ])
  // Once the pixel has `callMethod`, commands go straight to it instead of into the queue.
  const callMethod = vi.fn()
  Object.assign(window.fbq ?? {}, { callMethod })
  window.fbq?.('track', 'Purchase')
  expect(callMethod).toHaveBeenCalledWith('track', 'Purchase')
})
