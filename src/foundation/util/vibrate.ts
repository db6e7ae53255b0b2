import { hostBridge } from '#/foundation/platform/hostBridge'

/** Takes milliseconds, or a list of times on and off. Does nothing on devices that cannot. */
export function vibrate(pattern: number | number[]): void {
  navigator.vibrate?.(pattern)
  hostBridge.vibrate?.(pattern)
}
