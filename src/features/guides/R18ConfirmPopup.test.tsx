// @vitest-environment happy-dom
import { act } from 'react'
import { createRoot } from 'react-dom/client'
import { expect, it, vi } from 'vitest'
import { PopupId } from '#/foundation/popupIds'
import { InPopupProvider } from '#/foundation/util/layoutContexts'
import { usePopupStackStore } from '#/navigation/usePopupStackStore'
import { R18ConfirmPopup } from './R18ConfirmPopup'

vi.hoisted(() => {
  console.debug = () => {}
})
Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

it('goes with an answer only', async () => {
  const { openStack, popStack, hasStack } = usePopupStackStore.getState()
  openStack(PopupId.R18ConfirmPopup)
  await vi.waitUntil(hasStack)
  const page = document.createElement('div')
  const onConfirm = vi.fn()
  await act(async () =>
    createRoot(page).render(
      <InPopupProvider id={usePopupStackStore.getState().stack[0].key}>
        <R18ConfirmPopup onConfirm={onConfirm} onReject={() => {}} />
      </InPopupProvider>,
    ),
  )

  expect(await popStack().catch(() => 'stays')).toBe('stays')
  await act(async () => page.querySelectorAll('button')[1].click())
  expect(onConfirm).toHaveBeenCalled()
  expect(hasStack()).toBe(false)
})
