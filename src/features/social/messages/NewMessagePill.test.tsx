// @vitest-environment happy-dom
import { act } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import { renderView } from '#/foundation/renderView.fixture'
import english from '../../../../translations/en-US.json'
import { NewMessagePill } from './NewMessagePill'

// The pill takes its words from i18n, so the texts must be there before it is drawn.
i18n.init('en-US', english)
afterEach(() => vi.useRealTimers())

test('each arrival is told for a while, also of as many as the last time', async () => {
  // Faked before the first render, because the pill starts its timer in an effect.
  vi.useFakeTimers()
  const draw = (arrival: number) => <NewMessagePill count={1} arrival={arrival} onOpen={() => {}} />
  const { host, render } = await renderView(draw(1))
  expect(host.querySelector('button')).not.toBeNull()
  await act(() => vi.advanceTimersByTimeAsync(3000))
  expect(host.querySelector('button')).toBeNull()
  // The count stays 1 and only the arrival goes from 1 to 2, which is what starts the effect
  // again.
  await render(draw(2))
  expect(host.querySelector('button')).not.toBeNull()
})
