import { contentEvents } from '#/foundation/events/contentEvents'
import { PAYWALLS } from '#/ui-kit/paywall'

/** A purchase is announced shortly after its paywall has closed, and an offer that follows another is open by then. */
const PATIENCE_MS = 1000
/** Where no paywall has opened by then, on a slow line, too, the user was only told why nothing starts. */
const OPENING_MS = 10_000

let forgetPrevious: (() => void) | undefined

/**
 * Runs the action once if the paywall that opens next ends in a purchase. Left unpaid, the action is forgotten, so
 * that a purchase made elsewhere later doesn't set it off. Only who asked last goes on. Returns what forgets it at once.
 */
export function afterNextPurchase(action: () => void): () => void {
  forgetPrevious?.()
  let paywallKey: string | undefined
  let isLeft = false
  let isPaying = false
  let timer = setTimeout(forget, OPENING_MS)

  /** Who has paid may leave before the server has booked it, and who declines an offer may take the next one. */
  function forgetUnpaid() {
    if (!paywallKey) return
    clearTimeout(timer)
    if (isLeft && !isPaying) timer = setTimeout(forget, PATIENCE_MS)
  }
  const stops = [
    contentEvents.on('popupOpened', ({ type, key }) => {
      const isPaywall = PAYWALLS.includes(type)
      if (!paywallKey && !isPaywall) return forget()
      if (paywallKey && !(isLeft && isPaywall)) return
      paywallKey = key
      isLeft = false
      forgetUnpaid()
    }),
    contentEvents.on('popupClosed', ({ key }) => {
      isLeft ||= key === paywallKey
      forgetUnpaid()
    }),
    contentEvents.on('paymentStarted', () => {
      isPaying = true
      forgetUnpaid()
    }),
    contentEvents.on('paymentEnded', () => {
      isPaying = false
      forgetUnpaid()
    }),
    contentEvents.on('purchased', () => {
      forget()
      action()
    }),
  ]
  function forget() {
    clearTimeout(timer)
    for (const stop of stops) stop()
  }
  forgetPrevious = forget
  return forget
}
