// @vitest-environment happy-dom
import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { renderView } from '#/foundation/renderView.fixture'
import { useSending } from './useSending'

/**
 * Does nothing until `deliver` runs; each call of `deliver` puts the resolver of its new promise
 * here, so the test decides when the sending ends.
 */
let answer = (_isSent: boolean) => {}
const deliver = () => new Promise<boolean>(resolve => (answer = resolve))
const onEnd = vi.fn()

function Editor({ name }: { name: string }) {
  const { isSending, send } = useSending('comment 1', isSent => onEnd(name, isSent))
  return (
    <button type="button" disabled={isSending} onClick={() => send(deliver)}>
      Send
    </button>
  )
}

test('an editor that is opened again goes on waiting for what the first one has sent', async () => {
  const { leave } = await renderView(<Editor name="first" />)
  const button = () => document.querySelector('button')
  act(() => button()?.click())
  // The promise is still open here. Leaving sets the first editor's `isOpen` to false, so only the
  // second reports the end.
  await leave()
  await renderView(<Editor name="second" />)
  expect(button()?.disabled).toBe(true)
  // Awaited, so that `finally` and both `follow` calls run before the button is checked.
  await act(async () => answer(true))
  expect(button()?.disabled).toBe(false)
  expect(onEnd.mock.calls).toEqual([['second', true]])
})
