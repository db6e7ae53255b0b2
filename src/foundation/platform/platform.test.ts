// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest'

/**
 * Mobile after Android makes this a phone: the tablet pattern takes Android only when no Mobile
 * follows.
 */
const PIXEL =
  'Mozilla/5.0 (Linux; Android 14; Pixel 8) AppleWebKit/537.36 Chrome/130.0.0.0 Mobile Safari/537.36'
/**
 * Without Mobile, the same Android browser counts as a tablet.
 */
const TABLET = 'Mozilla/5.0 (Linux; Android 14; SM-X710) AppleWebKit/537.36 Chrome/130.0.0.0 Safari/537.36'
const IPHONE =
  'Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X) AppleWebKit/605.1.15 Version/17.0 Mobile/15E148 Safari/604.1'
/**
 * Serves two rows below: with 5 touch points it is an iPad, with 0 a Macintosh.
 */
const MAC =
  'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15 Version/17.0 Safari/605.1.15'
const LINUX = 'Mozilla/5.0 (X11; Linux x86_64) AppleWebKit/537.36 Chrome/130.0.0.0 Safari/537.36'

/**
 * The module reads `navigator` once, while it loads. So the registry is emptied and the stub set
 * before the import; otherwise each row would get the device of the first.
 */
async function loadOn(userAgent: string, maxTouchPoints = 0) {
  vi.resetModules()
  vi.stubGlobal('navigator', { userAgent, maxTouchPoints, languages: [] })
  return (await import('./platform')).platform
}
afterEach(() => vi.unstubAllGlobals())

// Expected fields are a subset, so a row names only what matters to it. The last two rows differ
// in where the marker stands: at the very end it means the app, anywhere else just `hasAppMarker`.
test.each([
  ['phone', PIXEL, 5, { isPhone: true, isTablet: false, isAndroid: true }, 'h5'],
  ['tablet', TABLET, 5, { isPhone: false, isTablet: true }, 'h5'],
  ['iPhone', IPHONE, 5, { isPhone: true, isIos: true, isSafari: true }, 'h5'],
  ['iPad that calls itself a Macintosh', MAC, 5, { isTablet: true, isIos: true }, 'h5'],
  ['Macintosh', MAC, 0, { isMobile: false, isIos: false, isSafari: true }, 'pc'],
  ['Linux desktop', LINUX, 0, { isMobile: false }, undefined],
  ['app', `${PIXEL} orvo.art.app`, 5, { isInApp: true, hasAppMarker: true }, 'android'],
  [
    'browser with the marker inside',
    `${PIXEL} orvo.art.app x`,
    5,
    { isInApp: false, hasAppMarker: true },
    'h5',
  ],
])('%s', async (_, userAgent, touchPoints, expected, clientType) => {
  const platform = await loadOn(userAgent, touchPoints)
  expect(platform).toMatchObject(expected)
  expect(platform.clientType()).toBe(clientType)
})

test('capabilities say what the host offers', async () => {
  // Must be there before `loadOn`, because the capabilities are worked out during loading.
  window.AndroidInterface = { launchGoogleBillingPurchase() {} }
  const { bridgeCapabilities } = await loadOn(PIXEL)
  expect(bridgeCapabilities.isGooglePlayPaymentAvailable).toBe(true)
  expect(bridgeCapabilities.isCreditPackAvailable).toBe(false)
  window.AndroidInterface = undefined
})
