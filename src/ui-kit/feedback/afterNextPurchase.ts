import { contentEvents } from '#/foundation/events/contentEvents'

/** A purchase is announced shortly after its paywall has closed. */
const ANNOUNCEMENT_MS = 1000

/**
 * Runs the action once if the paywall that opens next ends in a purchase. Left unpaid, the action is forgotten, so
 * that a purchase made elsewhere later doesn't set it off. Returns what forgets it at once.
 */
export function afterNextPurchase(action: () => void): () => void {
  let isWaiting = true
  let paywallKey: string | undefined

  function rememberPaywall({ key }: { key: string }) {
    paywallKey ??= key
  }
  function waitForAnnouncement({ key }: { key: string }) {
    if (key === paywallKey) setTimeout(forget, ANNOUNCEMENT_MS)
  }
  function forget() {
    isWaiting = false
    contentEvents.removepopupOpenListener(rememberPaywall)
    contentEvents.removepopupCloseListener(waitForAnnouncement)
  }

  contentEvents.addpopupOpenListener(rememberPaywall)
  contentEvents.addpopupCloseListener(waitForAnnouncement)
  contentEvents.addSubscribeSuccessOnceListener(() => {
    if (!isWaiting) return
    forget()
    action()
  })
  return forget
}
