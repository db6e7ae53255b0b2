// @vitest-environment happy-dom
import { act } from 'react'
import { expect, it, vi } from 'vitest'
import { renderView } from '#/foundation/renderView.fixture'
import { BubbleTip, placeTip } from './BubbleTip'

const VIEWPORT = 390
const box = (left: number, top: number, width: number, height: number) =>
  ({ left, top, width, height, right: left + width, bottom: top + height }) as DOMRect

// The tip is 100 by 32. Centred on the first trigger it starts at 150 + (40 - 100) / 2 = 120, and
// its top is 300 - 32 - 4 = 264. Near the left edge -20 becomes 4; near the right one 310 is
// pulled back by 24 to 286.
it.each([
  { where: 'above the middle', trigger: box(150, 300, 40, 20), at: { left: 120, top: 264 } },
  { where: 'inside the near edge', trigger: box(10, 300, 40, 20), at: { left: 4, top: 264 } },
  { where: 'inside the far edge', trigger: box(340, 300, 40, 20), at: { left: 286, top: 264 } },
  {
    where: 'on the screen when there is no room above',
    trigger: box(150, 10, 40, 20),
    at: { left: 120, top: 4 },
  },
])('stands $where', ({ trigger, at }) => {
  expect(placeTip('top', trigger, box(0, 0, 100, 32), VIEWPORT)).toEqual(at)
})

// 190 + 12 = 202 across, and 300 + (20 - 32) / 2 = 294 down.
it('stands beside its trigger', () => {
  expect(placeTip('right', box(150, 300, 40, 20), box(0, 0, 100, 32), VIEWPORT)).toEqual({
    left: 202,
    top: 294,
  })
})

it('opens and closes as its caller says, and passes that on', async () => {
  const onVisibleChange = vi.fn()
  const draw = (visible: boolean) => (
    <BubbleTip content="New" visible={visible} onVisibleChange={onVisibleChange}>
      <b>Star</b>
    </BubbleTip>
  )
  const tip = () => document.querySelector('[role="tooltip"]')

  const { render } = await renderView(draw(true))
  // A click outside would close a tip that governs itself; this one has its visible prop set and
  // must stay.
  act(() => document.body.click())
  expect(tip()?.textContent).toBe('New')
  await render(draw(false))
  expect(tip()).toBeNull()
  expect(onVisibleChange.mock.calls).toEqual([[true], [false]])
})
