/**
 * Sorts a browser into phone, tablet or neither by its user agent, and names its system. Tablets
 * are tested first and rule out a phone, so the two never hold together. Android without a later
 * "mobile" counts as a tablet.
 */
const TABLET = /ipad|tablet|playbook|silk|kindle|(android(?!.*mobile))/i
const PHONE = /iphone|ipod|android.*mobile|windows phone|blackberry|bb10|opera mini|iemobile|mobile.*firefox/i

export type Device = {
  isPhone: boolean
  isTablet: boolean
  /** A phone or a tablet. */
  isMobile: boolean
  isAndroid: boolean
  isIos: boolean
  isSafari: boolean
}

/**
 * Without `touchPoints`, an iPad that calls itself a Macintosh is taken for neither.
 */
export function detectDevice(userAgent: string, touchPoints = 0): Device {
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
