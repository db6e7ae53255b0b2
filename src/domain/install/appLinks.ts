import { useUserStore } from '#/account/useUserStore'
import { getFirstVisitRoute } from '#/analytics/visitor/marketingChannel'
import { settings } from '#/foundation/config/settings'
import { androidIntentUrl, urlWithoutScheme } from '#/foundation/pageServices/divertShareLink'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'

/** What was tapped to open the app, as its install referrer names it. */
export enum OpenInAppLocation {
  BANNER = 'banner',
  POPUP = 'popup',
  CTA_BANNER = 'cta_banner',
  CTA = 'cta',
  NAVIGATION = 'navigation',
}

const SHORT_ID = /^[a-z0-9]{4}.?$/

/** The app's listing, which hands these values to the app once it is installed. */
function playStoreUrl(referrer: Record<string, string>): string {
  const pairs = Object.entries(referrer).map(([name, value]) => `${name}%3D${encodeURIComponent(value)}`)
  return `${settings.playStoreUrl}&referrer=${pairs.join(',')}`
}

/** Where the app opens: at the app that the address names, or at its start. */
export function getAppLinkUrl(): string {
  const page = urlWithoutScheme(window.location.href.split('#')[0]) ?? ''
  const [host, ...segments] = page.split('/')
  return SHORT_ID.test(segments.at(-1) ?? '') ? page : host
}

/** Opens the Android app, or its listing, which learns through which of our offers the user came. */
export const buildIntentUrl = (source: string): string =>
  androidIntentUrl(getAppLinkUrl(), playStoreUrl({ utm_source: source }))

/** Opens the Android app; once installed from the listing, it goes on at the page where the user was. */
export function openInAppUrl({ url, location }: { url?: string; location: OpenInAppLocation }): string {
  const storeUrl = playStoreUrl({
    utm_source: 'h5',
    open_url: window.location.href,
    entrance_url: sessionStorage.getItem(SESSION_KEYS.REFER_URL_BLOG) || document.referrer,
    firstenter_url: window.location.origin + getFirstVisitRoute(),
    location,
    state: useUserStore.getState().getIsLogin() ? 'login' : 'logout',
  })
  return androidIntentUrl(url ?? urlWithoutScheme(window.location.href) ?? '', storeUrl)
}

export function buildAppStoreUrl(plan?: string): string {
  const url = new URL(settings.appStoreUrl)
  url.searchParams.set('utm_source', 'h5')
  if (plan) url.searchParams.set('plan', plan)
  return url.href
}
