import { settings } from '#/foundation/config/settings'

/** A command of the event-collection service. Commands wait in a queue until its script drains it. */
type CollectEvent = { (...command: unknown[]): void; q?: unknown[][] }

declare global {
  interface Window {
    /** Absent when the service has no setting. */
    collectEvent?: CollectEvent
    gtag?: (...command: unknown[]) => void
    dataLayer?: unknown[]
    fbq?: CollectEvent
  }
}

function loadScript(url: string): void {
  const script = document.createElement('script')
  script.src = url
  script.async = true
  document.head.append(script)
}

function createQueue(): CollectEvent {
  const queue: unknown[][] = []
  return Object.assign((...command: unknown[]) => void queue.push(command), { q: queue })
}

function startEventCollection(): void {
  const { collectEventUrl, collectEventAppId } = settings
  if (!collectEventUrl || !collectEventAppId) return
  window.collectEvent = createQueue()
  window.collectEvent('init', {
    app_id: Number(collectEventAppId),
    channel: 'sg',
    log: true,
    autotrack: false,
    enable_ab_test: true,
  })
  window.collectEvent('start')
  loadScript(collectEventUrl)
}

function startGoogleTag(): void {
  const { googleTagUrl, googleTagId } = settings
  if (!googleTagUrl || !googleTagId) return
  window.dataLayer ??= []
  window.gtag = (...command) => void window.dataLayer?.push(command)
  window.gtag('js', new Date())
  window.gtag('config', googleTagId)
  loadScript(`${googleTagUrl}?id=${encodeURIComponent(googleTagId)}`)
}

function startFacebookPixel(): void {
  const { facebookPixelUrl, facebookPixelId } = settings
  if (!facebookPixelUrl || !facebookPixelId) return
  window.fbq = createQueue()
  window.fbq('init', facebookPixelId)
  window.fbq('track', 'PageView')
  loadScript(facebookPixelUrl)
}

/** Loads the outside services that this deployment has settings for, without anything waiting for them. */
export function loadOutsideScripts(): void {
  startEventCollection()
  startGoogleTag()
  startFacebookPixel()
  if (settings.googleSignInUrl) loadScript(settings.googleSignInUrl)
}
