import { hostBridge } from '#/foundation/platform/hostBridge'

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
