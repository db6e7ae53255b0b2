// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest'
import { useUserStore } from '#/account/useUserStore'
import { commercialEventCache } from '#/analytics/purchases/commercialEventCache'
import * as reminders from '#/domain/plans/askForReminder'
import { Toast } from '#/foundation/util/Toast'
import { finishPayment } from './finishPayment'

const report = vi.spyOn(commercialEventCache, 'dataWareHandle').mockImplementation(() => {})
/**
 * Only watched, not replaced: the real toast runs as well.
 */
const thank = vi.spyOn(Toast, 'success')
const remind = vi.spyOn(reminders, 'askForReminder').mockImplementation(() => {})
// With somebody signed in, the reminder is asked for at once instead of waiting for a change in
// the user store.
vi.spyOn(useUserStore.getState(), 'getUserId').mockReturnValue('7')

afterEach(() => {
  vi.clearAllMocks()
  // The mark that a payment was reported is stored under its transaction, and `t1` comes again in
  // the cases below: left there, it would silence them.
  localStorage.clear()
})

const RETURN = '?status=S&reason=Paid%20%3Cb%3Ewell%3C%2Fb%3E&transactionId=t1'
/**
 * What is reported even when nothing was stored before the payment.
 */
const KNOWN = { transactionId: 't1', is_success: true, paid_type: 'onerway' }

test('a payment is thanked for and reported once, with what was known before', () => {
  const payment = { location: 'api_page', period: 'one year', payment_id: 'p1' }
  localStorage.setItem('transactionId-t1', JSON.stringify(payment))
  finishPayment(RETURN)
  // The same address again, as after a reload: the stored mark ends this call before the toast.
  finishPayment(RETURN)
  expect(thank).toHaveBeenCalledExactlyOnceWith('Paid <b>well</b>')
  expect(report).toHaveBeenCalledExactlyOnceWith('pay_result', { ...payment, ...KNOWN })
  expect(remind).toHaveBeenCalledOnce()
})

// In turn: a success with nothing stored, a failed status, an address without a reason because its
// parameter is renamed, and no query at all.
test.each([
  [RETURN, [['pay_result', KNOWN]]],
  [RETURN.replace('=S', '=F'), []],
  [RETURN.replace('reason', 'x'), []],
  ['', []],
])('an address that ends in "%s" reports %o of a payment that nobody knows', (query, reports) => {
  finishPayment(query)
  expect(report.mock.calls).toEqual(reports)
  // Even the successful payment brings no reminder here, as no location or period was stored for
  // it.
  expect(remind).not.toHaveBeenCalled()
})
