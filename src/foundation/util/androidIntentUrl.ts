import { brandConfig } from '#/foundation/config/brandConfig'
import { platform } from '#/foundation/platform/platform'
import { getUrlParam } from './getUrlParam'

/** Host and path; null for an address that is not of the web. */
export function urlWithoutScheme(address: string): string | null {
  return /^https?:\/\/([^?]*)/.exec(address)?.[1] ?? null
}

/** Opens a page in the host app, or the app's store listing on devices without it. */
export function androidIntentUrl(target = urlWithoutScheme(window.location.href) ?? ''): string {
  // What follows the fragment names the app to open, so nothing of the page's own address may reach into it.
  const [address] = target.split('#')
  const shareToken = encodeURIComponent(getUrlParam('share_token') ?? '')
  const referrer = `utm_source%3Dshare,share_info%3D${shareToken}`
  return [
    `intent://${address}#Intent`,
    'scheme=https',
    `package=${brandConfig.currentPackage}`,
    `S.browser_fallback_url=${platform.playStoreUrl}&referrer=${referrer}`,
    'end',
  ].join(';')
}
