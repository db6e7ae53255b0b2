// @vitest-environment happy-dom
import { act } from 'react'
import { expect, it, vi } from 'vitest'
import { renderView } from '#/foundation/renderView.fixture'
import { DoubleTapLike } from './DoubleTapLike'

// Both halves matter: the tap alone must not draw a heart, and the heart appears only after the
// parent passes `isLiked`.
it('tells of two quick taps, whoever taps, and lets the heart rise once it is given', async () => {
  const onDoubleTap = vi.fn()
  const draw = (isLiked: boolean) => (
    <DoubleTapLike isLiked={isLiked} onDoubleTap={onDoubleTap}>
      <p>A post</p>
      <footer>
        <button type="button">Like</button>
      </footer>
    </DoubleTapLike>
  )
  const { host, render } = await renderView(draw(false))
  const tap = (selector: string, clientX = 100) =>
    act(async () => {
      // A plain event with `touches` put on it is enough, since the component reads just the first
      // touch. It has to bubble to reach the handler on the outer element.
      const event = new Event('touchstart', { bubbles: true })
      host
        .querySelector(selector)
        ?.dispatchEvent(Object.assign(event, { touches: [{ clientX, clientY: 100 }] }))
    })

  // The two presses on the footer button are ignored and not remembered, so the tap on the text
  // counts as a first one.
  for (const selector of ['button', 'button', 'p']) await tap(selector)
  // 40 px away is more than the 5 px allowed. This tap is dropped and the one at 100 stays
  // remembered, which is why the next tap at 100 completes a pair.
  await tap('p', 140)
  expect(onDoubleTap).not.toHaveBeenCalled()
  await tap('p')
  expect(onDoubleTap).toHaveBeenCalledOnce()
  expect(host.querySelector('svg')).toBeNull()
  await render(draw(true))
  expect(host.querySelector('svg')).not.toBeNull()
})
