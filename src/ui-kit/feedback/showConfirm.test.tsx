// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { popupStackRef } from '#/foundation/popupStackRef'
import { showConfirm } from './showConfirm'

it('lets the way back go before it answers: what the answer loads must not be stopped by a step back', async () => {
  const order: string[] = []
  // Stands in for the real stack: the function it returns, which lets the way back go, only notes
  // that it ran.
  popupStackRef.holdBack = () => () => void order.push('back is free')
  showConfirm({ okText: 'Leave', onOk: () => order.push('answered') })

  await expect.poll(() => document.querySelector('dialog')?.open).toBe(true)
  const leave = [...document.querySelectorAll('button')].find(button => button.textContent === 'Leave')
  leave?.click()
  // Only the first two count: unmounting the dialog runs the same release again, which may add a
  // third entry.
  expect(order.slice(0, 2)).toEqual(['back is free', 'answered'])
})
