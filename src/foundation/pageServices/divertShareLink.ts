import { brandResources } from '#/foundation/config/brandResources'
import { platform } from '#/foundation/platform/platform'
import { androidIntentUrl, shareStoreUrl } from '#/foundation/util/androidIntentUrl'

const ANDROID_STORE_DELAY_MS = 2000
const IPHONE_STORE_DELAY_MS = 5000
const APP_SCHEME = 'orvoart://'
const SHARE_CAMPAIGN = 'ct=share'

const DEEP_LINK_ID = 'deepLink'

/** Asks the system to open the app; who has none is still here after a while and goes to the store. */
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
    openApp(appLink, `${platform.appStoreUrl}?${SHARE_CAMPAIGN}`, IPHONE_STORE_DELAY_MS)
  } catch (error) {
    console.log('解密接口错误:', error)
  }
}

function openSharedPage(): void {
  const { href, search } = window.location
  const query = new URLSearchParams(search)
  if (query.get('source') !== 'share') return

  const token = query.get('share_token')
  if (navigator.userAgent.includes('Android') && !platform.hasAppMarker) {
    const { appLink, storeLink } = buildAndroidLinks(href)
    openApp(appLink, storeLink, ANDROID_STORE_DELAY_MS)
  } else if (navigator.userAgent.includes('iPhone') && token) {
    void openIphoneApp(token)
  }
}

/** Leads those who open a shared link in a phone's browser to the app. */
export function divertShareLink(): void {
  openSharedPage()
  const { href } = window.location
  // Of two ways to leave a page the later one counts. The page behind an invitation then asks for the app again.
  if (href.includes('/invite') && href.includes('source=share')) {
    window.location.href = href.replace('/invite', '')
  }
}
