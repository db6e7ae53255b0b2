// @vitest-environment happy-dom
import { act, type ReactNode, StrictMode } from 'react'
import { createRoot, type Root } from 'react-dom/client'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createStore } from 'zustand'
import { createFactoryStore } from './createFactoryStore'

type Counter = { count: number }
const create = (init: Partial<Counter>) => createStore<Counter>()(() => ({ count: 0, ...init }))

let root: Root
const render = (view: ReactNode) => act(async () => root.render(view))
const text = () => document.body.textContent

beforeEach(() => {
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })
  document.body.innerHTML = '<div></div>'
  root = createRoot(document.body.firstElementChild as Element)
})
afterEach(() => act(async () => root.unmount()))

test('each provider has a store of its own, those with the same key share one', async () => {
  const { StoreProvider, useFactoryStore } = createFactoryStore(create)
  const Count = () => {
    const count = useFactoryStore(state => state.count)
    const store = useFactoryStore()
    return (
      <button type="button" onClick={() => store.setState({ count: count + 1 })}>
        {count}
      </button>
    )
  }
  await render(
    <>
      <StoreProvider init={{ count: 1 }}>
        <Count />
      </StoreProvider>
      <StoreProvider init={{ count: 5 }} reuseKey="shared">
        <Count />
      </StoreProvider>
      <StoreProvider reuseKey="shared" patch={{ count: 7 }}>
        <Count />
      </StoreProvider>
    </>,
  )
  expect(text()).toBe('177')
  await act(async () => document.querySelectorAll('button')[2].click())
  expect(text()).toBe('188')
})

test('the effect runs from the first provider to the last, which then frees the key', async () => {
  const cleanup = vi.fn()
  const effect = vi.fn(() => cleanup)
  const { StoreProvider, useFactoryStore } = createFactoryStore(create, { effect })
  const Count = () => useFactoryStore(state => state.count)
  const provide = (key: string, count: number) => (
    <StoreProvider key={key} reuseKey="counted" init={{ count }}>
      <Count />
    </StoreProvider>
  )

  await render([provide('a', 1), provide('b', 2)])
  expect([text(), effect.mock.calls.length]).toEqual(['11', 1])
  await render([provide('b', 2)])
  expect(cleanup).not.toHaveBeenCalled()
  await render([])
  expect(cleanup).toHaveBeenCalledOnce()
  await render([provide('c', 3)])
  expect(text()).toBe('3')
})

test('a key survives the repeated effects of strict mode', async () => {
  const { StoreProvider, useFactoryStore } = createFactoryStore(create, { effect: () => () => {} })
  const Count = () => useFactoryStore(state => state.count)
  const provide = (key: string, count: number) => (
    <StoreProvider key={key} reuseKey="strict" init={{ count }}>
      <Count />
    </StoreProvider>
  )
  await render(<StrictMode>{[provide('a', 1)]}</StrictMode>)
  await render(<StrictMode>{[provide('a', 1), provide('b', 2)]}</StrictMode>)
  expect(text()).toBe('11')
})

test('a view outside of every provider is told so', () => {
  const { useFactoryStore } = createFactoryStore(create, { name: 'useCounter' })
  const Count = () => useFactoryStore(state => state.count)
  expect(() => act(() => root.render(<Count />))).toThrow('useCounter 👈 全局存储必须在Provider中使用！')
})
