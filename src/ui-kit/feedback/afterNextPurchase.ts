import { contentEvents } from '#/foundation/events/contentEvents'

/** A purchase is announced shortly after its paywall has closed. */
const ANNOUNCEMENT_MS = 1000

let forgetPrevious: (() => void) | undefined

/**
 * Runs the action once if the paywall that opens next ends in a purchase. Left unpaid, the action is forgotten, so
 * that a purchase made elsewhere later doesn't set it off. Only who asked last goes on. Returns what forgets it at once.
 */
export function afterNextPurchase(action: () => void): () => void {
  forgetPrevious?.()
  let paywallKey: string | undefined
  const stops = [
    contentEvents.on('popupOpened', ({ key }) => {
      paywallKey ??= key
    }),
    contentEvents.on('popupClosed', ({ key }) => {
      if (key === paywallKey) setTimeout(forget, ANNOUNCEMENT_MS)
    }),
    contentEvents.on('purchased', () => {
      forget()
      action()
    }),
  ]
  function forget() {
    for (const stop of stops) stop()
  }
  forgetPrevious = forget
  return forget
}
