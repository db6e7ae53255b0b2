// @vitest-environment happy-dom
import { act } from 'react'
import { expect, it, vi } from 'vitest'
import { platform } from '#/foundation/platform/platform'
import { renderView } from '#/foundation/renderView.fixture'
import { TagSuggestInput, widthOfTwoLines } from './TagSuggestInput'

// The second case totals 360 px. Breaking after the first chip leaves lines of 60 and 300, after
// the second 260 and 100, after the third 320 and 40, so 260 is the narrowest.
it.each([
  { chips: [100, 100, 100], width: 200 },
  { chips: [60, 200, 60, 40], width: 260 },
  { chips: [40, 40, 300], width: 300 },
])('puts chips of $chips px into two lines of $width px', ({ chips, width }) => {
  expect(widthOfTwoLines(chips)).toBe(width)
})

it('takes a suggestion that is tapped, not one that a scrolling finger touches', async () => {
  platform.isMobile = true
  // An `EventTarget` with a height that the test can shrink, so that the code's `resize` listeners
  // work as on a real viewport.
  const keyboard = Object.assign(new EventTarget(), { height: innerHeight, offsetTop: 0 })
  Object.assign(window, { visualViewport: keyboard })
  const onChange = vi.fn()
  const { host } = await renderView(<TagSuggestInput value="" onChange={onChange} tags={['Owl', 'Fox']} />)
  expect(document.querySelector('button')).toBeNull()

  act(() => {
    host.querySelector('input')?.focus()
    // Takes 300 px off the visible height, as an opening keyboard does.
    keyboard.height -= 300
    keyboard.dispatchEvent(new Event('resize'))
  })
  // Looked up in the whole document, because the bar is rendered into the body and not into
  // `host`.
  const fox = document.querySelectorAll('button')[1]
  act(() => void fox.dispatchEvent(new Event('pointerdown', { bubbles: true })))
  expect(onChange).not.toHaveBeenCalled()
  act(() => fox.click())
  expect(onChange).toHaveBeenCalledWith('Fox')
})

// An input method uses Enter to accept the word being composed. Such a key press carries
// `isComposing` and must not take the focus away.
it('is left by Enter, but not by the one that confirms a word', async () => {
  const { host } = await renderView(<TagSuggestInput onChange={vi.fn()} />)
  const field = host.querySelector('input')
  const pressEnter = (isComposing: boolean) =>
    act(
      () =>
        void field?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, isComposing })),
    )
  act(() => field?.focus())
  pressEnter(true)
  expect(document.activeElement).toBe(field)
  pressEnter(false)
  expect(document.activeElement).not.toBe(field)
})
