/*
 * Builds the address of the store's subscription list for the current package and opens it in a
 * new tab.
 */
import { brandConfig } from '#/foundation/config/brandConfig'
import { settings } from '#/foundation/config/settings'
import { openInNewTab } from '#/foundation/i18n/localeNavigation'

/** Where the store lists what somebody pays for; nothing without a store. */
function subscriptionsUrl(): string | undefined {
  if (!settings.playStoreUrl) return undefined
  // The leading slash replaces any path in the configured address, so just its origin counts.
  const url = new URL('/store/account/subscriptions', settings.playStoreUrl)
  url.searchParams.set('package', brandConfig.currentPackage)
  return url.href
}

export const hasSubscriptionsPage = (): boolean => subscriptionsUrl() !== undefined

export function openPlaySubscriptions(): void {
  const url = subscriptionsUrl()
  if (url) openInNewTab(url)
}
