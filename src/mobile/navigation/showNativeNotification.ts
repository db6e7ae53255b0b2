import { hostBridge } from '#/foundation/platform/hostBridge'

interface NativeNotification {
  title: string
  content: string
  /** Where a tap on it leads: an internal link. */
  url: string
}

/** Shows a notification of the phone, through the Android app. */
export function showNativeNotification(notification?: NativeNotification): void {
  if (notification) hostBridge.showNotification?.(JSON.stringify(notification))
}
