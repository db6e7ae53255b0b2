import { platform } from '#/foundation/platform/platform'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { keepText } from './keepText'

/** Where the advertising account counts each step, as "AW-<account>/<label>". */
const TARGETS = {
  visit: import.meta.env.VITE_GOOGLE_CONVERSION_VISIT,
  register: import.meta.env.VITE_GOOGLE_CONVERSION_REGISTER,
  subscribe: import.meta.env.VITE_GOOGLE_CONVERSION_SUBSCRIBE,
}

function sendConversion(step: keyof typeof TARGETS): void {
  const target = TARGETS[step]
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
