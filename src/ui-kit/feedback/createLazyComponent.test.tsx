// @vitest-environment happy-dom
import { act } from 'react'
import { createRoot } from 'react-dom/client'
import { beforeEach, expect, it, vi } from 'vitest'
import { useToastStore } from '#/foundation/util/Toast'
import { createLazyComponent } from './createLazyComponent'

// React expects this flag where `act` is used and warns without it.
Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

const Greeting = ({ name }: { name: string }) => <p>Hello {name}</p>

/**
 * The async `act` lets the load, its retry and the renders that follow settle before the text is
 * read.
 */
async function show(load: () => Promise<{ default: typeof Greeting }>) {
  const View = createLazyComponent(load, 'Not now')
  const host = document.createElement('div')
  await act(async () => createRoot(host).render(<View name="Pemby" />))
  return host.textContent
}

// The toast store outlives a test, so a notice left in it would spoil the next count.
beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  useToastStore.setState({ notices: [] })
})

it('tries a failed load once more before anybody notices', async () => {
  const load = vi.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue({ default: Greeting })
  expect(await show(load)).toBe('Hello Pemby')
  expect(useToastStore.getState().notices).toHaveLength(0)
})

// Every call rejects here, so the second try fails too; the match also demands exactly one notice.
it('shows the fallback and says so when the code does not come', async () => {
  expect(await show(() => Promise.reject(new Error('offline')))).toBe('Not now')
  expect(useToastStore.getState().notices).toMatchObject([{ kind: 'error' }])
})
