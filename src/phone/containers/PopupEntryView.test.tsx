// @vitest-environment happy-dom
import { act } from 'react'
import { expect, it, vi } from 'vitest'
import { importPart } from '#/foundation/pageServices/importPart'
import { renderView } from '#/foundation/renderView.fixture'
import { markFulfilled } from '#/ui-kit/lazy/markFulfilled'
import { PopupEntryView } from './PopupEntryView'
import '#/phone/wire'

// Hoisted above the imports, so that debug output is already silent while those modules are
// evaluated.
vi.hoisted(() => {
  console.debug = () => {}
})

const Screen = () => <p>here</p>
const entry = { visible: true, freeze: false, __id: 'a', placement: { container: 'fullPage' } as const }

// Covers two ways a screen's code can fail to arrive: a lost connection, mended by the `online`
// event, and a missing file, mended by reloading the page.
it('fetches a missing screen again once there is a connection', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const lose = () => Promise.reject(new Error('Failed to fetch dynamically imported module: /a.js'))
  // Only the first read fails. Later ones return a promise already marked as fulfilled, so the
  // screen can appear within the same `act`.
  const read = vi.fn(() => markFulfilled(Promise.resolve(Screen), Screen)).mockImplementationOnce(lose)
  await renderView(<PopupEntryView {...entry} loader={{ read, preload: async () => {} }} />)
  expect(document.body.textContent).not.toContain('here')

  await act(async () => window.dispatchEvent(new Event('online')))
  expect(document.body.textContent).toContain('here')
})

it('loads the page anew once a new release has taken its files away', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  vi.spyOn(window, 'fetch').mockImplementation(async () => new Response('', { status: 404 }))
  const reload = vi.spyOn(window.location, 'reload').mockImplementation(() => {})
  // The import function itself would succeed; what fails here is the 404 that the mocked `fetch`
  // answers.
  const read = () => importPart(async () => Screen, ['gone.js'])
  await renderView(<PopupEntryView {...entry} loader={{ read, preload: async () => {} }} />)
  // The failure view may come after the first render, hence the wait. The class is matched in part
  // because CSS modules can add to its name.
  const button = await vi.waitUntil(() => document.querySelector<HTMLElement>('[class*=failureWords] button'))
  await act(async () => button.click())
  expect(reload).toHaveBeenCalledOnce()
})
