// @vitest-environment happy-dom
import { act, StrictMode } from 'react'
import { expect, test, vi } from 'vitest'
import { createStore } from 'zustand'
import { renderView } from '#/foundation/renderView.fixture'
import { createFactoryStore } from './createFactoryStore'
import { StateKeeperContext } from './StateKeeperContext'

/**
 * Mounts providers and views made by `createFactoryStore` and compares the text of the whole page,
 * to which each view adds its count. Three factories over the same counter differ in their
 * options: one has a name, one an effect, one a `keep`. Clicks go through the store that a view
 * gets when it calls the hook without a selector. No test here resets the two mocks, so the one
 * that counts their calls has to come before others that mount the same factory.
 */
type Counter = { count: number }
const create = (init: Partial<Counter>) => createStore<Counter>()(() => ({ count: 0, ...init }))

const plain = createFactoryStore(create, { name: 'useCounter' })
const cleanup = vi.fn()
const effect = vi.fn(() => cleanup)
const counted = createFactoryStore(create, { effect })

const kept = createFactoryStore(create, { name: 'kept', keep: ({ count }) => ({ count }) })

function KeptCount() {
  const store = kept.useFactoryStore()
  return (
    <button type="button" onClick={() => store.setState({ count: 4 })}>
      {kept.useFactoryStore(state => state.count)}
    </button>
  )
}

function PlainCount() {
  const count = plain.useFactoryStore(state => state.count)
  const store = plain.useFactoryStore()
  return (
    <button type="button" onClick={() => store.setState({ count: count + 1 })}>
      {count}
    </button>
  )
}

function CountedCount() {
  return counted.useFactoryStore(state => state.count)
}

/**
 * The React key is apart from the `reuseKey`: it lets a test drop one provider from the list while
 * the other stays mounted on the shared store.
 */
const provideCounted = (key: string, count: number) => (
  <counted.StoreProvider key={key} reuseKey="counted" init={{ count }}>
    <CountedCount />
  </counted.StoreProvider>
)

const text = () => document.body.textContent

test('each provider has a store of its own, those with the same key share one', async () => {
  await renderView(
    <>
      <plain.StoreProvider init={{ count: 1 }}>
        <PlainCount />
      </plain.StoreProvider>
      <plain.StoreProvider init={{ count: 5 }} reuseKey="shared">
        <PlainCount />
      </plain.StoreProvider>
      <plain.StoreProvider reuseKey="shared" patch={{ count: 7 }}>
        <PlainCount />
      </plain.StoreProvider>
    </>,
  )
  // The first store has 1. The second provider makes the shared one with 5, and the third finds it
  // under the key and patches it to 7, so both show 7.
  expect(text()).toBe('177')
  await act(async () => document.querySelectorAll('button')[2].click())
  expect(text()).toBe('188')
})

test('the effect runs from the first provider to the last, which then frees the key', async () => {
  const { render } = await renderView([provideCounted('a', 1), provideCounted('b', 2)])
  // Provider b finds the store that a has made, so its own `init` of 2 has no effect.
  expect([text(), effect.mock.calls.length]).toEqual(['11', 1])
  await render([provideCounted('b', 2)])
  expect(cleanup).not.toHaveBeenCalled()
  await render([])
  expect(cleanup).toHaveBeenCalledOnce()
  // Had the key still led to the old store, this would show 1 instead of 3.
  await render([provideCounted('c', 3)])
  expect(text()).toBe('3')
})

test('a key survives the repeated effects of strict mode', async () => {
  const { render } = await renderView(<StrictMode>{[provideCounted('a', 1)]}</StrictMode>)
  // Strict mode runs the first effects, cleans them up and runs them again, which frees the key in
  // between. If the second run didn't enter it anew, b would make a store of its own and the text
  // would be '12'.
  await render(<StrictMode>{[provideCounted('a', 1), provideCounted('b', 2)]}</StrictMode>)
  expect(text()).toBe('11')
})

test('what a store keeps comes back with its screen', async () => {
  const states = new Map<string, object>()
  const keeper = {
    read: (name: string) => states.get(name),
    // The state is read when the provider's effect is cleaned up, so unmounting is what saves it.
    follow: (name: string, read: () => object) => () => void states.set(name, read()),
  }
  const screen = (
    <StateKeeperContext value={keeper}>
      <kept.StoreProvider>
        <KeptCount />
      </kept.StoreProvider>
    </StateKeeperContext>
  )
  const { render } = await renderView(screen)
  await act(async () => document.querySelector('button')?.click())
  await render(null)
  await render(screen)
  expect(text()).toBe('4')
})

test('a view outside of every provider is told so', async () => {
  await expect(renderView(<PlainCount />)).rejects.toThrow('useCounter is used outside of its StoreProvider')
})
