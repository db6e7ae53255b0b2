import { settings } from '#/foundation/config/settings'
import { platform } from '#/foundation/platform/platform'
import { keepText } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'

function sendConversion(step: keyof typeof settings.googleConversions): void {
  const target = settings.googleConversions[step]
  if (target) window.gtag?.('event', 'conversion', { send_to: target })
}

/** Tells the web's advertising account what its visitors went on to do. */
export const AdConversions = {
  /** The visitor came by the campaign for the developer API. */
  isApiAd(): boolean {
    const source = localStorage.getItem(STORAGE_KEYS.SOURCE) ?? ''
    const plan = localStorage.getItem(STORAGE_KEYS.PLAN) ?? ''
    return source.includes('ORVO_gg') && plan.includes('orvoapi')
  },
  visitTrack(): void {
    if (!platform.isMobile) sendConversion('visit')
  },
  registerTrack(): void {
    if (!platform.isMobile) sendConversion('register')
  },
  /** Counts once per browser. */
  subscribeTrack(): void {
    if (platform.isInApp || localStorage.getItem(STORAGE_KEYS.GOOGLE_REPORTED_SUBSCRIBE)) return
    sendConversion('subscribe')
    keepText(localStorage, STORAGE_KEYS.GOOGLE_REPORTED_SUBSCRIBE, 'true')
  },
}
