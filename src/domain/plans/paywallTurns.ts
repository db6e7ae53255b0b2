import { contentEvents } from '#/foundation/events/contentEvents'
import { isPopupOpen } from '#/navigation/popupStack'
import { PAYWALLS } from '#/ui-kit/paywall'

/** A store that never answers must not keep the plans closed for good. */
const PAYMENT_LIMIT_MS = 300_000

let runningPayments = 0
let lastPaymentTime = 0
let hasShownPaywall = false

contentEvents.on('paymentStarted', () => {
  runningPayments++
  lastPaymentTime = Date.now()
})
contentEvents.on('paymentEnded', () => {
  runningPayments--
})
contentEvents.on('popupOpened', ({ type }) => {
  hasShownPaywall ||= PAYWALLS.includes(type)
})

/** The store is at work: nothing else may be offered until it has answered. */
export const isPaymentRunning = (): boolean =>
  runningPayments > 0 && Date.now() - lastPaymentTime < PAYMENT_LIMIT_MS

/** One paywall at a time, and none over a running payment. */
export const isTurnOfPaywall = (): boolean => !isPaymentRunning() && !PAYWALLS.some(isPopupOpen)

/** Who has seen a paywall since the page was loaded gets no offer that they didn't ask for. */
export const mayOfferUnasked = (): boolean => !hasShownPaywall && !isPaymentRunning()
