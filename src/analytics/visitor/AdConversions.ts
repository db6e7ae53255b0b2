import { settings } from '#/foundation/config/settings'
import { hostBridge } from '#/foundation/platform/hostBridge'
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

export enum NativeAdEvent {
  Subscribe = 'Subscribe',
  SignUp = 'SignUp',
  SpentCredits = 'SpentCredits',
}

type Purchase = { paidCurrency: string; paidTotalAmount: number; transactionId: string }

const FACEBOOK_NAMES: Record<NativeAdEvent, string> = {
  [NativeAdEvent.Subscribe]: 'Subscribe',
  [NativeAdEvent.SignUp]: 'CompleteRegistration',
  [NativeAdEvent.SpentCredits]: 'SpentCredits',
}

function firebaseEvent(kind: NativeAdEvent, purchase?: Purchase): [name: string, parameters: object] {
  switch (kind) {
    case NativeAdEvent.SignUp:
      return ['sign_up', { method: 'email' }]
    case NativeAdEvent.SpentCredits:
      return ['spend_virtual_currency', { virtual_currency_name: 'credits', value: 1 }]
    case NativeAdEvent.Subscribe: {
      if (!purchase) return ['purchase', {}]
      const { paidCurrency, paidTotalAmount, transactionId } = purchase
      return ['purchase', { currency: paidCurrency, value: paidTotalAmount, transaction_id: transactionId }]
    }
  }
}

/** Hands a conversion to the host app's advertising networks; does nothing in a browser. */
export function reportNativeAdEvent(kind: NativeAdEvent, purchase?: Purchase): void {
  if (!platform.isInApp) return
  const facebookName = FACEBOOK_NAMES[kind]
  try {
    hostBridge.trackFaceBookEvent?.(facebookName, JSON.stringify(purchase ?? {}))
  } catch {
    // Older hosts take the name alone.
    hostBridge.trackFaceBookEvent?.(facebookName)
  }
  const [name, parameters] = firebaseEvent(kind, purchase)
  hostBridge.trackFirebaseEvent?.(name, JSON.stringify(parameters))
}

/** A new account was made. */
export function reportSignUp(): void {
  AdConversions.registerTrack()
  reportNativeAdEvent(NativeAdEvent.SignUp)
}

/** To be called before each run: the first one of an installation counts. */
export function reportFirstRun(): void {
  if (localStorage.getItem(STORAGE_KEYS.GENERATE_IMAGE_REPORTED)) return
  reportNativeAdEvent(NativeAdEvent.SpentCredits)
  keepText(localStorage, STORAGE_KEYS.GENERATE_IMAGE_REPORTED, 'true')
}
