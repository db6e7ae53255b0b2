// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest'
import type { PlanProduct } from '#/account/model/planProducts'
import { commercialEventCache } from '#/analytics/purchases/commercialEventCache'
import { AppOrigin } from '#/foundation/config/AppOrigin'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../../translations/en-US.json'
import { payByCard } from './payByCard'

/**
 * The kit's interface is not exported, so the type of the form is taken from the global
 * declaration on Window.
 */
type Form = Parameters<NonNullable<Window['cardFormKit']>['open']>[0]

/**
 * The empty implementation keeps the tests from sending real events.
 */
const report = vi.spyOn(commercialEventCache, 'dataWareHandle').mockImplementation(() => {})
// mockClear forgets the calls but keeps the empty implementation. Clearing the storage stops a
// purchase noted by one test from being counted in the next.
afterEach(() => {
  report.mockClear()
  localStorage.clear()
})

/** Pays with a provider that answers like this. */
function pay(answer: (form: Form) => void) {
  // With a kit in place, payByCard skips loading the script, and the answer arrives as soon as the
  // form is opened.
  window.cardFormKit = { open: answer }
  const plan = { billInterval: 'Op-Yr', channelKey: 'pro-once' } as PlanProduct
  return payByCard('t1', 'p1', { plan, method: 'CARD', appOrigin: AppOrigin.ORVO_API })
}

test('a card that was charged resolves, and the server reports it', async () => {
  await pay(form => form.onCompleted({ respCode: '20000', status: 'S' }))
  expect(report).not.toHaveBeenCalled()
})

test('a refused card is reported and says why', async () => {
  await expect(pay(form => form.onCompleted({ respCode: '5', respMsg: 'No funds' }))).rejects.toBe(
    'Payment Error No funds',
  )
  expect(report).toHaveBeenCalledExactlyOnceWith('pay_result', {
    transactionId: 't1',
    is_success: false,
    failure_reason: 'No funds',
    paid_type: 'onerway',
    paid_method: 'cards',
    period: 'one year',
    location: 'api_page',
  })
  // The message for an unsupported card comes from the translations, so they have to be loaded
  // before this case.
  i18n.init('en-US', english)
  const respMsg = 'Payment Error Card Brand/3DS/Service is not supported'
  await expect(pay(form => form.onError({ respMsg }))).rejects.toBe(english.Commercial_Onerway_Payment_Error)
})

test('before the bank asks for the customer, the purchase is written down; a script is no bank', async () => {
  const assign = vi.spyOn(window.location, 'assign').mockImplementation(() => {})
  const ask = (redirectUrl: string) =>
    pay(form => form.onCompleted({ respCode: '20000', status: 'R', redirectUrl }))
  // An address without http or https is turned down before anything is stored, hence the empty
  // storage.
  await expect(ask('javascript:alert(1)')).rejects.toThrow()
  expect(localStorage).toHaveLength(0)
  // Not awaited: after a redirect the promise stays open, and the test would hang.
  void ask('https://bank.example/check')
  await vi.waitFor(() => expect(assign).toHaveBeenCalledExactlyOnceWith('https://bank.example/check'))
  // Checks these fields alone, as the cached event data may add more to the record.
  expect(JSON.parse(localStorage.getItem('transactionId-t1') ?? '')).toMatchObject({
    payment_id: 'p1',
    period: 'one year',
  })
})
