// @vitest-environment happy-dom
import { act } from 'react'
import { createRoot } from 'react-dom/client'
import { expect, it, vi } from 'vitest'
import { PopupFrame } from './PopupFrame'

// React expects this flag wherever act is used, and warns without it.
Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

it('tells once that the popup has left, however late the phone is in drawing that', () => {
  const onClose = vi.fn()
  const root = createRoot(document.createElement('div'))
  const show = (isVisible: boolean) =>
    act(() =>
      root.render(
        <PopupFrame isPopupVisible={isVisible} motion="rise" handleClose={() => {}} onClose={onClose}>
          Hello
        </PopupFrame>,
      ),
    )
  show(true)
  show(false)
  // Hiding alone isn't yet leaving, so the popup still owes the call at this point.
  expect(onClose).not.toHaveBeenCalled()
  // Unmounting cuts the leaving short; onClose must still come, and not twice.
  act(() => root.unmount())
  expect(onClose).toHaveBeenCalledTimes(1)
})

it('leaves the second half of a double tap to the screen that opened the popup at the first', () => {
  const handlePress = vi.fn()
  const handleClose = vi.fn()
  const root = createRoot(document.createElement('div'))
  act(() =>
    root.render(
      <PopupFrame isPopupVisible motion="rise" closesOn="mask" handleClose={handleClose}>
        <button type="button" onClick={handlePress}>
          Save
        </button>
      </PopupFrame>,
    ),
  )
  // The root's div never joins the document, yet the popup is looked up there. `detail` is the
  // click count, so 2 marks the second half of a double tap.
  const tap = (selector: string, detail: number) =>
    document.querySelector(selector)?.dispatchEvent(new MouseEvent('click', { bubbles: true, detail }))

  // No first click reached this popup, so a count of 2 belongs to a tap that began elsewhere.
  tap('button', 2)
  tap('[data-popup-mask]', 2)
  expect(handlePress).not.toHaveBeenCalled()
  expect(handleClose).not.toHaveBeenCalled()

  // Once a first click has landed inside, the second counts too, which makes two presses.
  tap('button', 1)
  tap('button', 2)
  expect(handlePress).toHaveBeenCalledTimes(2)
  act(() => root.unmount())
})
