import { settings } from '#/foundation/config/settings'
import { i18n } from '#/foundation/i18n/i18n'
import { openInNewTab } from '#/foundation/i18n/localeNavigation'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { Toast } from '#/foundation/util/Toast'

const STORE_DELAY_MS = 1000

interface NativeShare {
  /** A `SharePlatform`. */
  appType: string
  imageSrc: string
  shareUrl?: string
}

/** Hands a share over to another app on the phone. */
export function triggerNativeShare({ appType, imageSrc, shareUrl = '' }: NativeShare): void {
  hostBridge.triggerShare?.(appType, shareUrl, imageSrc)
}

/** Analytics reads this when the page goes out of sight: the user went on to another app to share. */
export function markSharing(): void {
  localStorage.setItem('isSharing', 'true')
}

/** Hands a sticker to the messaging app. Older hosts cannot: their users are shown the update. */
export function addToWhatsApp(stickerUrl: string): void {
  if (hostBridge.addToWhatsAppFromUrl) hostBridge.addToWhatsAppFromUrl(stickerUrl)
  else offerHostUpdate()
}

/** For an Android app that is too old to share: says so and opens its page in the store, if it has one. */
export function offerHostUpdate(): void {
  if (!settings.playStoreUrl) {
    Toast.info(i18n.get('Commercial_App_Update_Popup_Info'))
    return
  }
  Toast.info(i18n.get('Commercial_Update_Toast_Share'))
  setTimeout(() => openInNewTab(settings.playStoreUrl), STORE_DELAY_MS)
}
