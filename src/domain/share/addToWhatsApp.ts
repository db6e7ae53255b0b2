import { i18n } from '#/foundation/i18n/i18n'
import { openInNewTab } from '#/foundation/i18n/localeNavigation'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'
import { Toast } from '#/foundation/util/Toast'

const STORE_DELAY_MS = 1000

/** Hands a sticker to the messaging app. Older hosts cannot: their users are shown the update. */
export function addToWhatsApp(stickerUrl: string): void {
  if (hostBridge.addToWhatsAppFromUrl) {
    hostBridge.addToWhatsAppFromUrl(stickerUrl)
    return
  }
  Toast.info(i18n.get('Commercial_Update_Toast_Share'))
  setTimeout(() => openInNewTab(platform.playStoreUrl), STORE_DELAY_MS)
}
