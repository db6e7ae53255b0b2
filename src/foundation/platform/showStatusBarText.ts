import { hostBridge } from './hostBridge'
import { platform } from './platform'

/** Of the text in the phone's status bar. */
export type StatusBarTextColor = 'light' | 'dark'

let shown: StatusBarTextColor | undefined

/** Keeps clock and battery readable on what lies under them. Only the app's page reaches that far up. */
export function showStatusBarText(color: StatusBarTextColor): void {
  if (!platform.isInApp || color === shown) return
  shown = color
  hostBridge.setStatusBarTextColor?.(color === 'dark')
}
