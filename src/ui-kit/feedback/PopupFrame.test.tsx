// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { renderView } from '#/foundation/renderView.fixture'
import { PopupFrame } from './PopupFrame'

// onClose is the cleanup of an effect that starts with the way out. Turning invisible must
// therefore not call it yet; only the unmounting does.
it('tells once that the popup has left, however late the phone is in drawing that', async () => {
  const onClose = vi.fn()
  const draw = (isVisible: boolean) => (
    <PopupFrame isPopupVisible={isVisible} motion="rise" handleClose={() => {}} onClose={onClose}>
      Hello
    </PopupFrame>
  )
  const { render, leave } = await renderView(draw(true))
  await render(draw(false))
  expect(onClose).not.toHaveBeenCalled()
  await leave()
  expect(onClose).toHaveBeenCalledTimes(1)
})

it('leaves a field alone that gives up the focus, and so puts the keyboard away', async () => {
  await renderView(
    <PopupFrame isPopupVisible motion="rise" handleClose={() => {}}>
      <input />
    </PopupFrame>,
  )
  const field = document.querySelector('input')
  field?.focus()
  field?.blur()
  // The popup looks at a lost focus in the next animation frame. Without this wait the test would
  // pass before that check could steal the focus back.
  await new Promise(resolve => setTimeout(resolve, 100))
  expect(document.activeElement).toBe(document.body)
})

// The button goes in the same render that opens the second popup. Its openers are read while
// rendering, when the button is still there and focused, so the list holds the button and then the
// popup below.
it('gives the focus to the popup below when the button that opened it is gone', async () => {
  const draw = (step: 'chosen' | 'open' | 'closed') => (
    <>
      <PopupFrame isPopupVisible motion="rise" handleClose={() => {}}>
        <p id="below">{step === 'chosen' && <button type="button">More</button>}</p>
      </PopupFrame>
      {step === 'open' && (
        <PopupFrame isPopupVisible motion="rise" handleClose={() => {}}>
          Hello
        </PopupFrame>
      )}
    </>
  )
  const { render } = await renderView(draw('chosen'))
  document.querySelector('button')?.focus()
  await render(draw('open'))
  // Focusing the detached button does nothing, so the next opener gets its turn. This happens in
  // an animation frame, hence the waiting further down.
  await render(draw('closed'))
  const below = document.querySelector('#below')?.closest('[role=dialog]')
  await vi.waitFor(() => expect(document.activeElement).toBe(below))
})

// Without a mask, keyboard dismissal is turned off, so the same key gives one call with a mask and
// none without.
it.each([true, false])('closes with Escape unless it is a page (has a mask: %s)', async hasMask => {
  const handleClose = vi.fn()
  await renderView(
    <PopupFrame isPopupVisible motion="fade" hasMask={hasMask} handleClose={handleClose}>
      Hello
    </PopupFrame>,
  )
  // The key handler sits on the frame around the dialog, so the event has to bubble.
  document
    .querySelector('[role=dialog]')
    ?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }))
  expect(handleClose).toHaveBeenCalledTimes(hasMask ? 1 : 0)
})

it('stays when the mask gets the second half of the double click that opened it', async () => {
  const handleClose = vi.fn()
  await renderView(
    <PopupFrame isPopupVisible motion="fade" closesOn="mask" handleClose={handleClose}>
      Hello
    </PopupFrame>,
  )
  const mask = document.querySelector('[data-popup-mask]')
  // detail counts the clicks in a row. A 2 is ignored, while the 1 below closes, which shows that
  // the mask does listen.
  mask?.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 2 }))
  expect(handleClose).not.toHaveBeenCalled()
  mask?.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }))
  expect(handleClose).toHaveBeenCalledOnce()
})
