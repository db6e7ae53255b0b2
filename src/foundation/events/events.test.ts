/*
 * Follows one event through a queued emitter with two listeners, from the waiting payloads to the
 * removal of the first.
 */
import { expect, test, vi } from 'vitest'
import { QueuedEmitter } from './SimpleEmitter'

test('what is emitted while nobody listens waits for the first listener', () => {
  const emitter = new QueuedEmitter<{ opened: number }>()
  const [first, second] = [vi.fn(), vi.fn()]
  emitter.emit('opened', 1)
  emitter.emit('opened', 2)
  const stop = emitter.on('opened', first)
  emitter.on('opened', second)
  expect(first.mock.calls).toEqual([[1], [2]])
  emitter.emit('opened', 3)
  // The first listener took 1 and 2 from the queue, so 3 alone is left for the second.
  expect(second.mock.calls).toEqual([[3]])
  stop()
  emitter.emit('opened', 4)
  // The calls with 1, 2 and 3; 4 comes after its removal.
  expect(first).toHaveBeenCalledTimes(3)
})
