import { expect, test, vi } from 'vitest'
import { createEventHub, payload } from './createEventHub'
import { QueuedEmitter } from './QueuedEmitter'

test('two hubs with an event of the same name do not hear each other', () => {
  const [first, second] = [1, 2].map(() => createEventHub({ Changed: payload<{ id: string }>() }))
  const listener = vi.fn()
  first.addChangedListener(listener)
  second.emitChanged({ id: 'x' })
  first.emitChanged({ id: 'y' })
  first.removeChangedListener(listener)
  first.emitChanged({ id: 'z' })
  expect(listener.mock.calls).toEqual([[{ id: 'y' }]])
})

test('only who asked last is told once', () => {
  const hub = createEventHub({ SubscribeSuccess: payload() })
  const listeners = [vi.fn(), vi.fn(), vi.fn()]
  for (const listener of listeners) hub.addSubscribeSuccessOnceListener(listener)
  hub.emitSubscribeSuccess()
  hub.emitSubscribeSuccess()
  expect(listeners.map(listener => listener.mock.calls.length)).toEqual([0, 0, 1])
})

test('who no longer asks is not told', () => {
  const hub = createEventHub({ SubscribeSuccess: payload() })
  const listener = vi.fn()
  hub.addSubscribeSuccessOnceListener(listener)
  hub.removeSubscribeSuccessListener(listener)
  hub.emitSubscribeSuccess()
  expect(listener).not.toHaveBeenCalled()
})

test('what is emitted while nobody listens waits for the first listener', () => {
  const emitter = new QueuedEmitter<{ opened: number }>()
  const [first, second] = [vi.fn(), vi.fn()]
  emitter.emit('opened', 1)
  emitter.emit('opened', 2)
  const stop = emitter.on('opened', first)
  emitter.on('opened', second)
  expect(first.mock.calls).toEqual([[1], [2]])
  emitter.emit('opened', 3)
  expect(second.mock.calls).toEqual([[3]])
  stop()
  emitter.emit('opened', 4)
  expect(first).toHaveBeenCalledTimes(3)
})
