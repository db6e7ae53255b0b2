// @vitest-environment happy-dom
import { act } from 'react'
import { createRoot } from 'react-dom/client'
import { expect, it, vi } from 'vitest'
import { PopupFrame } from './PopupFrame'

// React's `act` warns unless this flag is set on the global object.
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
  // Nothing here reports the end of the leaving motion, so `onClose` is still owed.
  expect(onClose).not.toHaveBeenCalled()
  act(() => root.unmount())
  // Unmounting has to deliver the outstanding call, and exactly one.
  expect(onClose).toHaveBeenCalledTimes(1)
})
