import { contentEvents } from '#/foundation/events/contentEvents'
import { currentUser } from '#/foundation/state/currentUser'
import { keepText } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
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

const userAndDay = () => `${currentUser.id} ${new Date().toDateString()}`

/**
 * Who has seen a paywall since the page was loaded gets no offer that they didn't ask for. A second one waits for
 * another day.
 */
export const mayOfferUnasked = (): boolean =>
  !hasShownPaywall && !isPaymentRunning() && localStorage.getItem(STORAGE_KEYS.UNASKED_OFFER) !== userAndDay()

/** To be called when such an offer opens. */
export const noteUnaskedOffer = (): boolean =>
  keepText(localStorage, STORAGE_KEYS.UNASKED_OFFER, userAndDay())
