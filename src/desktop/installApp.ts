/*
 * Leads to one of three ends: the store in a new tab, the browser's own install dialog, or a guide
 * when the browser has offered no prompt.
 */
import { loggingEvent } from '#/analytics/loggingEvent'
import { osName } from '#/analytics/visitor/osName'
import { settings } from '#/foundation/config/settings'
import { openInNewTab } from '#/foundation/i18n/localeNavigation'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'

const HAS_INSTALLABLE_PAGES = /^(iOS|Mac|Windows)/

/** Installs the page as an app, as far as the browser can; elsewhere the store has one. */
export async function installApp(): Promise<void> {
  if (!HAS_INSTALLABLE_PAGES.test(osName()) && settings.playStoreUrl) {
    openInNewTab(settings.playStoreUrl)
    return
  }
  const { deferredPrompt } = window
  if (!deferredPrompt) {
    openStack(PopupId.GuidePopup)
    return
  }
  await deferredPrompt.prompt()
  const { outcome } = await deferredPrompt.userChoice
  // A prompt can be shown only once. With it cleared, the next call opens the guide instead.
  window.deferredPrompt = null
  void loggingEvent('addtodesktop_download_popup', {
    clickObject: outcome === 'accepted' ? 'download' : 'cancel',
  })
}
