// @vitest-environment happy-dom
import { act } from 'react'
import { expect, it, vi } from 'vitest'
import { renderView } from '#/foundation/renderView.fixture'
import { markFulfilled } from '#/ui-kit/lazy/markFulfilled'
import { PopupEntryView } from './PopupEntryView'
import '#/phone/wire'

vi.hoisted(() => {
  console.debug = () => {}
})

const Screen = () => <p>here</p>

it('fetches a missing screen again once there is a connection', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const lose = () => Promise.reject(new Error('Failed to fetch dynamically imported module: /a.js'))
  const read = vi.fn(() => markFulfilled(Promise.resolve(Screen), Screen)).mockImplementationOnce(lose)
  const entry = { visible: true, freeze: false, __id: 'a', placement: { container: 'fullPage' } as const }
  await renderView(<PopupEntryView {...entry} loader={{ read, preload: async () => {} }} />)
  expect(document.body.textContent).not.toContain('here')

  await act(async () => window.dispatchEvent(new Event('online')))
  expect(document.body.textContent).toContain('here')
})
