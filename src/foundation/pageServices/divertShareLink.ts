import { brandConfig } from '#/foundation/config/brandConfig'
import { brandResources } from '#/foundation/config/brandResources'
import { settings } from '#/foundation/config/settings'
import { platform } from '#/foundation/platform/platform'
import { getUrlParam } from '#/foundation/util/urlQuery'

const ANDROID_STORE_DELAY_MS = 2000
const IPHONE_STORE_DELAY_MS = 5000
const APP_SCHEME = 'orvoart://'
const SHARE_CAMPAIGN = 'ct=share'

const INVITE_SEGMENT = /\/invite(?=\/|$)/g
const DEEP_LINK_ID = 'deepLink'

/** Asks the system to open the app. If the page is still here after a while, there is none: on to the store. */
function openApp(appLink: string, storeLink: string, delayMs: number): void {
  const anchor = document.getElementById(DEEP_LINK_ID) as HTMLAnchorElement | null
  if (anchor) {
    anchor.href = appLink
    anchor.click()
  }
  setTimeout(() => {
    if (document.visibilityState === 'visible') window.location.href = storeLink
  }, delayMs)
}

/** Host and path; null for an address that is not of the web. */
export function urlWithoutScheme(address: string): string | null {
  return /^https?:\/\/([^?]*)/.exec(address)?.[1] ?? null
}

/** The app's store listing, which hands the app on to whoever shared the page. */
function shareStoreUrl(page = window.location.href): string {
  const shareToken = encodeURIComponent(getUrlParam('share_token', page) ?? '')
  return `${settings.playStoreUrl}&referrer=utm_source%3Dshare,share_info%3D${shareToken}`
}

/** Opens a page in the host app, or the app's store listing on devices without it. */
export function androidIntentUrl(
  target = urlWithoutScheme(window.location.href) ?? '',
  storeUrl = shareStoreUrl(),
): string {
  // What follows the fragment names the app to open, so nothing of the page's own address may reach into it.
  const [address] = target.split('#')
  return [
    `intent://${address}#Intent`,
    'scheme=https',
    `package=${brandConfig.currentPackage}`,
    `S.browser_fallback_url=${encodeURIComponent(storeUrl)}`,
    'end',
  ].join(';')
}

/** The Android links of a shared page. */
export function buildAndroidLinks(pageUrl: string): { appLink: string; storeLink: string } {
  const { pathname, search } = new URL(pageUrl)
  const storeLink = shareStoreUrl(pageUrl)
  const page = `${brandResources.text.WEB_HOST}${pathname}${search}`
  return { appLink: androidIntentUrl(page, storeLink), storeLink }
}

async function openIphoneApp(token: string): Promise<void> {
  const url = `/api/resources/v1/short?type=SHARE_TOKEN&shortCode=${encodeURIComponent(token)}`
  try {
    const reply = await (await fetch(url)).json()
    const { app_short_id, app_id } = JSON.parse(reply.data)
    const appId = app_short_id || app_id
    const appLink = appId ? `${APP_SCHEME}appDetail/${encodeURIComponent(appId)}` : APP_SCHEME
    openApp(appLink, `${settings.appStoreUrl}?${SHARE_CAMPAIGN}`, IPHONE_STORE_DELAY_MS)
  } catch (error) {
    console.log('a share token could not be read', error)
  }
}

/** Back from the store, the visitor wants to read the page. */
function isBackAgain(): boolean {
  const [visit] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[]
  return visit?.type === 'back_forward'
}

/** An app that no store lists can't be there, and asking for it would end on an error page. */
function openSharedPage({ href, search }: Location): void {
  const token = new URLSearchParams(search).get('share_token')
  const { userAgent } = navigator
  if (settings.playStoreUrl && userAgent.includes('Android') && !platform.hasAppMarker) {
    const { appLink, storeLink } = buildAndroidLinks(href)
    openApp(appLink, storeLink, ANDROID_STORE_DELAY_MS)
  } else if (settings.appStoreUrl && userAgent.includes('iPhone') && token) {
    void openIphoneApp(token)
  }
}

/** Leads those who open a shared link in a phone's browser to the app. */
export function divertShareLink(): void {
  const { location } = window
  if (new URLSearchParams(location.search).get('source') !== 'share') return
  if (!isBackAgain()) openSharedPage(location)
  // Of two ways to leave a page the later one counts. The page behind an invitation then asks for the app again.
  const pathname = location.pathname.replace(INVITE_SEGMENT, '') || '/'
  if (pathname !== location.pathname) location.pathname = pathname
}
