// @vitest-environment happy-dom
import { act } from 'react'
import { createRoot } from 'react-dom/client'
import { expect, it, vi } from 'vitest'
import { PopupId } from '#/foundation/popupIds'
import { InPopupProvider } from '#/foundation/util/layoutContexts'
import { hasStack, openStack, popStack, usePopupStackStore } from '#/navigation/popupStack'
import { R18ConfirmPopup } from './R18ConfirmPopup'
import '#/phone/wire'

vi.hoisted(() => {
  console.debug = () => {}
})
Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

it('goes with an answer only', async () => {
  const answers = { onConfirm: vi.fn(), onReject: vi.fn() }
  openStack(PopupId.R18ConfirmPopup, answers)
  await vi.waitUntil(hasStack)
  const page = document.createElement('div')
  await act(async () =>
    createRoot(page).render(
      <InPopupProvider id={usePopupStackStore.getState().stack[0].key}>
        <R18ConfirmPopup {...answers} />
      </InPopupProvider>,
    ),
  )

  expect(await popStack().catch(() => 'stays')).toBe('stays')
  await act(async () => page.querySelectorAll('button')[1].click())
  expect(answers.onConfirm).toHaveBeenCalled()
  expect(hasStack()).toBe(false)
})
