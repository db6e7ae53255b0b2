import { useUserStore } from '#/account/useUserStore'
import type { CommercialProperties } from '#/analytics/events/CommercialEvents'
import { commercialEventCache } from '#/analytics/purchases/commercialEventCache'
import { askForReminder } from '#/domain/plans/askForReminder'
import { keepText } from '#/foundation/storage/plainStorage'
import { parseJson } from '#/foundation/util/parseJson'
import { Toast } from '#/foundation/util/Toast'

/** What was known when the page left for the bank. */
type Payment = CommercialProperties & { isReported?: boolean }

/** Once it is known who is signed in. */
function remindUser(): void {
  if (useUserStore.getState().getUserId()) {
    askForReminder()
    return
  }
  const stop = useUserStore.subscribe(state => {
    if (!state.getUserId()) return
    stop()
    askForReminder()
  })
}

/**
 * The bank sends a customer back here and says in the address how it went. Anybody can write such an address, and a
 * reload repeats it: each payment is thanked for and reported once, and brings nothing by itself.
 */
export function finishPayment(query: string): void {
  const { status, reason, transactionId } = Object.fromEntries(new URLSearchParams(query))
  if (status !== 'S' || !reason || !transactionId) return
  const key = `transactionId-${transactionId}`
  const { isReported, ...payment } = parseJson<Payment>(localStorage.getItem(key)) || ({} as Payment)
  if (isReported) return
  keepText(localStorage, key, JSON.stringify({ ...payment, isReported: true }))
  Toast.success(reason)
  commercialEventCache.dataWareHandle('pay_result', {
    ...payment,
    transactionId,
    is_success: true,
    paid_type: 'onerway',
  })
  if (payment.location === 'api_page' && payment.period?.includes('one')) remindUser()
}
