import { hostBridge } from '#/foundation/platform/hostBridge'
import { offerHostUpdate } from '#/foundation/platform/offerHostUpdate'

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
  else offerHostUpdate('Commercial_Update_Toast_Share')
}
