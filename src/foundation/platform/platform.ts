import { brandConfig } from '#/foundation/config/brandConfig'
import { type AndroidInterface, hostBridge } from './hostBridge'

const TABLET = /ipad|tablet|playbook|silk|kindle|(android(?!.*mobile))/i
const PHONE = /iphone|ipod|android.*mobile|windows phone|blackberry|bb10|opera mini|iemobile|mobile.*firefox/i

type Device = {
  isPhone: boolean
  isTablet: boolean
  /** A phone or a tablet. */
  isMobile: boolean
  isAndroid: boolean
  isIos: boolean
  isSafari: boolean
}

function detectDevice(userAgent: string, touchPoints = 0): Device {
  // Recent iPads call themselves a Macintosh; no Macintosh has a touch screen.
  const isDisguisedIpad = /macintosh/i.test(userAgent) && touchPoints > 1
  const isTablet = isDisguisedIpad || TABLET.test(userAgent)
  const isPhone = !isTablet && PHONE.test(userAgent)
  return {
    isPhone,
    isTablet,
    isMobile: isPhone || isTablet,
    isAndroid: /android/i.test(userAgent),
    isIos: isDisguisedIpad || /iphone|ipad|ipod/i.test(userAgent),
    isSafari: /safari/i.test(userAgent) && !/chrome|chromium|crios|fxios|edg|android/i.test(userAgent),
  }
}

export function isFacebookInAppBrowser(): boolean {
  return /FBAN|FBAV/i.test(navigator.userAgent)
}

const APP_MARKER = 'orvo.art.app'
const CHINESE_BROWSERS = /huawei|xiaomi|miui|oppo|vivo|meizu/

type ClientType = 'android' | 'h5' | 'pc'
type BrowserFamily = 'Chinese' | 'Chrome' | 'Safari' | 'Other'

const { userAgent, maxTouchPoints } = navigator
const device = detectDevice(userAgent, maxTouchPoints)
const isInApp = userAgent.endsWith(APP_MARKER)
const isDesktopOS = /Macintosh|Windows/.test(userAgent)
const hostOffers = (method: keyof AndroidInterface) => hostBridge[method] !== undefined

/** Where the client runs: in the Android host, in a phone's browser or on a desktop; and what the host can do. */
export const platform = {
  ...device,
  /** The page runs in the web view of the Android host. */
  isInApp,
  hasAppMarker: userAgent.includes(APP_MARKER),
  isDesktopOS,
  /** The layout for wide windows runs. The page may ask for it everywhere: phones keep their own. */
  isWideLayout: brandConfig.desktopShellEnabled && !device.isPhone,
  /** Nothing on a Linux desktop. */
  clientType(): ClientType | undefined {
    if (isInApp) return 'android'
    if (device.isMobile) return 'h5'
    return isDesktopOS ? 'pc' : undefined
  },
  /** The product as analytics names it. */
  productPath: () =>
    window.location.pathname.includes('faceswap')
      ? `${brandConfig.brandPath}_faceswap`
      : brandConfig.brandPath,
  facebookLoginEnabled: false,
  isAppUpdateRequired: () => false,
  isStandalonePwa: () =>
    window.matchMedia('(display-mode: standalone)').matches ||
    (navigator as { standalone?: boolean }).standalone === true,
  browserFamily(): BrowserFamily {
    const name = userAgent.toLowerCase()
    if (CHINESE_BROWSERS.test(name)) return 'Chinese'
    if (name.includes('chrome') || name.includes('crios')) return 'Chrome'
    return name.includes('safari') ? 'Safari' : 'Other'
  },
  /** Search engines send no analytics. */
  isBot: () => /googlebot|bingbot/i.test(userAgent),
  bridgeCapabilities: {
    isGetNotificationsEnabledAvailable: hostOffers('areNotificationsEnabled'),
    isTriggerShareAvailable: hostOffers('triggerShare'),
    isGooglePlaySubscriptionChangeAvailable: hostOffers('processSubscriptionChange'),
    isGooglePlayPaymentAvailable: hostOffers('launchGoogleBillingPurchase'),
    isCreditPackAvailable: hostOffers('launchGoogleBillingOneTimePurchase'),
  },
}
