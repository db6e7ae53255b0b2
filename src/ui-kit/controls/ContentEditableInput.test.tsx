// @vitest-environment happy-dom
import { act } from 'react'
import { expect, it, vi } from 'vitest'
import { renderView } from '#/foundation/renderView.fixture'
import { ContentEditableInput } from './ContentEditableInput'

// The limit is 10 in each case, and the first ten characters of the long text are "A fox in a".
it.each([
  { what: 'keeps what fits', typed: 'A fox', text: 'A fox' },
  { what: 'cuts what is too long', typed: 'A fox in a raincoat', text: 'A fox in a' },
  { what: 'is empty after a lone line break', typed: '\n', text: '' },
  { what: 'is empty when a browser leaves its own break behind', typed: '<br>', text: '' },
])('$what', async ({ typed, text }) => {
  const onChange = vi.fn()
  const { host } = await renderView(<ContentEditableInput maxLength={10} onChange={onChange} />)
  const box = host.firstElementChild as HTMLElement
  // Sets the content as a browser would leave it, before the event tells the component.
  box.innerHTML = typed
  act(() => void box.dispatchEvent(new Event('input', { bubbles: true })))
  // Compares the markup, because the text alone would look empty even with the break element still
  // inside.
  expect(box.innerHTML).toBe(text)
  expect(onChange).toHaveBeenCalledWith(text, text.length)
})
