import { settings } from '#/foundation/config/settings'
import { openInNewTab } from '#/foundation/i18n/localeNavigation'

/** The app's page in the store, at what others say about it. */
export function openStorePage(): void {
  const url = new URL(settings.playStoreUrl)
  url.searchParams.set('showAllReviews', 'true')
  openInNewTab(url.href)
}
