/*
 * Runs endPlan against a simulated client page and checks that both kinds of failure show the same
 * error and leave the plan as it was.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'

let page: ClientPage
beforeAll(async () => {
  page = await openClientPage()
})
afterAll(() => page.close())

test('a plan that the server keeps is not called ended, whether it refuses or is out of reach', async () => {
  const { endPlan } = await import('./endPlan')
  const { useCreditsStore } = await import('#/account/useCreditsStore')
  const { Toast } = await import('#/foundation/util/Toast')
  const { i18n } = await import('#/foundation/i18n/i18n')
  const warn = vi.spyOn(Toast, 'error')
  // A store bills it, so the server refuses.
  await page.signIn('standard@example.com')
  await endPlan(useCreditsStore.getState().currentBilling)
  // The first call was answered with a refusal; from here on the request itself fails, which takes
  // the catch branch of endPlan.
  page.platform.faults.order({ path: 'v1/user/subscription', isSilent: true })
  await endPlan(useCreditsStore.getState().currentBilling)
  expect(warn.mock.calls).toEqual([
    [i18n.get('Business_Cancel_Plan_Fail')],
    [i18n.get('Business_Cancel_Plan_Fail')],
  ])
  // endPlan returns before it touches the store.
  expect(useCreditsStore.getState().currentBilling.cancel).toBe(false)
})
