import { act, type ReactNode } from 'react'
import { onTestFinished } from 'vitest'

/** For tests: draws a view into the page. It goes at the end of the test, or when the test calls `leave`. */
export async function renderView(view: ReactNode) {
  // Some tests open their page first: React looks once whether there is one.
  const { createRoot } = await import('react-dom/client')
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })
  const host = document.body.appendChild(document.createElement('div'))
  const root = createRoot(host)
  const render = (next: ReactNode) => act(async () => root.render(next))

  async function leave() {
    await act(async () => root.unmount())
    host.remove()
  }

  onTestFinished(leave)
  await render(view)
  return { host, render, leave }
}

interface ProbeProps {
  useValue: () => unknown
  onValue: (value: unknown) => void
}

function Probe({ useValue, onValue }: ProbeProps) {
  onValue(useValue())
  return null
}

/** For tests: runs a hook in a view of its own; `read` gives what it returned last. */
export async function renderHook<Result>(useValue: () => Result) {
  let latest: unknown
  const probe = (use: () => Result) => <Probe useValue={use} onValue={value => (latest = value)} />
  const { render, leave } = await renderView(probe(useValue))
  return { read: () => latest as Result, rerun: (use: () => Result) => render(probe(use)), leave }
}
