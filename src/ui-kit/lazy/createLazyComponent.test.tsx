// @vitest-environment happy-dom
import { act } from 'react'
import { beforeEach, expect, it, vi } from 'vitest'
import { renderView } from '#/foundation/renderView.fixture'
import { startNotices, useToastStore } from '#/foundation/util/Toast'
import { createLazyComponent } from './createLazyComponent'

/**
 * Stands for the module's default export; its prop shows that the lazy view passes props on.
 */
const Greeting = ({ name }: { name: string }) => <p>Hello {name}</p>

/**
 * Each call builds a lazy view of its own, so no test meets a load that an earlier one has
 * finished.
 */
async function open(load: () => Promise<{ default: typeof Greeting }>, fallback?: string) {
  const View = createLazyComponent(load, fallback)
  const { host } = await renderView(<View name="Pemby" />)
  return host
}

/**
 * With a fallback, a load that fails twice is given up at once instead of being repeated every 2
 * s.
 */
const show = async (load: Parameters<typeof open>[0]) => (await open(load, 'Not now')).textContent

beforeEach(() => {
  // React reports errors caught by a boundary on the console, which would clutter the test output.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  useToastStore.setState({ notices: [] })
  startNotices()
})

it('tries a failed load once more before anybody notices', async () => {
  const load = vi.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue({ default: Greeting })
  expect(await show(load)).toBe('Hello Pemby')
  expect(useToastStore.getState().notices).toHaveLength(0)
})

it('shows the fallback and says so when the code does not come', async () => {
  expect(await show(() => Promise.reject(new Error('offline')))).toBe('Not now')
  expect(useToastStore.getState().notices).toMatchObject([{ kind: 'error' }])
})

it('comes when the connection is back where nothing stands in for it', async () => {
  // Tries fall at 0, 2, 4 and 6 s, and the toast lasts 4 s. At 5 s it is gone, and the later
  // failures have raised no other. The next 2 s take in the try at 6 s, which succeeds.
  vi.useFakeTimers()
  const lost = new Error('Failed to fetch dynamically imported module: /part.js')
  const load = vi.fn().mockRejectedValue(lost)
  const host = await open(load)
  expect(useToastStore.getState().notices).toHaveLength(1)
  await act(() => vi.advanceTimersByTimeAsync(5000))
  expect(useToastStore.getState().notices).toHaveLength(0)
  expect(host.textContent).toBe('')
  load.mockResolvedValue({ default: Greeting })
  await act(() => vi.advanceTimersByTimeAsync(2000))
  expect(host.textContent).toBe('Hello Pemby')
  vi.useRealTimers()
})
