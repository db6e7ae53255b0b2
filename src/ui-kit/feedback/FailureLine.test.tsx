// @vitest-environment happy-dom
import { act } from 'react'
import { expect, it, vi } from 'vitest'
import { renderView } from '#/foundation/renderView.fixture'
import { FailureLine } from './FailureLine'

it('tries all that failed with one press, and again when the connection is back', async () => {
  const [ranking, wall, gone] = [vi.fn(), vi.fn(), vi.fn()]
  const draw = (hasMore: boolean) => (
    <>
      <FailureLine onRetry={ranking} />
      <FailureLine onRetry={wall} />
      {hasMore && <FailureLine onRetry={gone} />}
    </>
  )
  const { host, render } = await renderView(draw(true))
  // The third line leaves before anything is pressed, so its callback has to stay at 0 in both
  // counts.
  await render(draw(false))
  // Finds the first button alone; that `wall` is called too shows that the lines share a press.
  await act(async () => host.querySelector('button')?.click())
  expect([ranking, wall, gone].map(({ mock }) => mock.calls.length)).toEqual([1, 1, 0])
  // Each line still mounted is tried once more, from 1 to 2, without a press.
  await act(async () => window.dispatchEvent(new Event('online')))
  expect([ranking, wall, gone].map(({ mock }) => mock.calls.length)).toEqual([2, 2, 0])
})
