import { brandConfig } from '#/foundation/config/brandConfig'
import { platform } from '#/foundation/platform/platform'
import { getUrlParam } from './getUrlParam'

/** Host and path; null for an address that is not of the web. */
export function urlWithoutScheme(address: string): string | null {
  return /^https?:\/\/([^?]*)/.exec(address)?.[1] ?? null
}

/** The app's store listing, which hands the app on to whoever shared the page. */
export function shareStoreUrl(page = window.location.href): string {
  const shareToken = encodeURIComponent(getUrlParam('share_token', page) ?? '')
  return `${platform.playStoreUrl}&referrer=utm_source%3Dshare,share_info%3D${shareToken}`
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
    `S.browser_fallback_url=${storeUrl}`,
    'end',
  ].join(';')
}
