// @vitest-environment happy-dom
import { act } from 'react'
import { expect, it, vi } from 'vitest'
import { PopupId } from '#/foundation/popupIds'
import { renderView } from '#/foundation/renderView.fixture'
import { InPopupProvider } from '#/foundation/util/layoutContexts'
import { hasStack, openStack, popStack, usePopupStackStore } from '#/navigation/popupStack'
import { R18ConfirmPopup } from './R18ConfirmPopup'
import '#/phone/wire'

// Hoisted code runs before the imports, so console.debug is already silent while the modules load.
vi.hoisted(() => {
  console.debug = () => {}
})
it('goes with an answer only', async () => {
  const answers = { onConfirm: vi.fn(), onReject: vi.fn() }
  openStack(PopupId.R18ConfirmPopup, answers)
  await vi.waitUntil(hasStack)
  // The component is rendered by hand here, so the provider gives it the key of the entry just
  // opened.
  const { host } = await renderView(
    <InPopupProvider id={usePopupStackStore.getState().stack[0].key}>
      <R18ConfirmPopup {...answers} />
    </InPopupProvider>,
  )

  // Unanswered, the pop is refused and rejects.
  expect(await popStack().catch(() => 'stays')).toBe('stays')
  // Button 0 is cancel, button 1 confirms.
  await act(async () => host.querySelectorAll('button')[1].click())
  expect(answers.onConfirm).toHaveBeenCalled()
  expect(hasStack()).toBe(false)
})
