import { settings } from '#/foundation/config/settings'

/** A command of the event-collection service. Commands wait in a queue until its script drains it. */
type CollectEvent = { (...command: unknown[]): void; q?: unknown[][] }

/** Commands wait in `queue` until the pixel's script brings `callMethod`. */
type FacebookPixel = {
  (...command: unknown[]): void
  queue: unknown[][]
  callMethod?(...command: unknown[]): void
}

declare global {
  interface Window {
    /** Absent when the service has no setting. */
    collectEvent?: CollectEvent
    gtag?: (...command: unknown[]) => void
    dataLayer?: unknown[]
    fbq?: FacebookPixel
    _fbq?: FacebookPixel
  }
}

function loadScript(url: string): void {
  const script = document.createElement('script')
  script.src = url
  script.async = true
  document.head.append(script)
}

function initCollectEvent(): void {
  window.collectEvent?.('init', {
    app_id: Number(settings.collectEventAppId),
    channel: 'sg',
    log: true,
    autotrack: false,
    enable_ab_test: true,
  })
  window.collectEvent?.('start')
}

function startEventCollection(): void {
  const { collectEventUrl, collectEventAppId } = settings
  if (!collectEventUrl || !collectEventAppId) return
  const queue: unknown[][] = []
  window.collectEvent = Object.assign((...command: unknown[]) => void queue.push(command), { q: queue })
  initCollectEvent()
  loadScript(collectEventUrl)
}

function startGoogleTag(): void {
  const { googleTagUrl, googleTagId } = settings
  if (!googleTagUrl || !googleTagId) return
  window.dataLayer ??= []
  window.gtag = function gtag() {
    // biome-ignore lint/complexity/noArguments: the tag drops commands that come as a plain list.
    window.dataLayer?.push(arguments)
  }
  window.gtag('js', new Date())
  window.gtag('config', googleTagId)
  loadScript(`${googleTagUrl}?id=${encodeURIComponent(googleTagId)}`)
}

function startFacebookPixel(): void {
  const { facebookPixelUrl, facebookPixelId } = settings
  if (!facebookPixelUrl || !facebookPixelId) return
  const pixel: FacebookPixel = Object.assign(
    (...command: unknown[]) => {
      if (pixel.callMethod) pixel.callMethod(...command)
      else pixel.queue.push(command)
    },
    { queue: [], loaded: true, version: '2.0' },
  )
  window.fbq = window._fbq = Object.assign(pixel, { push: pixel })
  pixel('init', facebookPixelId)
  pixel('track', 'PageView')
  loadScript(facebookPixelUrl)
}

/** Loads the outside services that this deployment has settings for, without anything waiting for them. */
export function loadOutsideScripts(): void {
  startEventCollection()
  startGoogleTag()
  startFacebookPixel()
  if (settings.googleSignInUrl) loadScript(settings.googleSignInUrl)
}
