/*
 * Classes the device for events, testing for a phone before the host app.
 */
import { platform } from '#/foundation/platform/platform'

/** Tablets count as "PC". */
export function trackingDeviceType(): 'APP' | 'MOBILE' | 'PC' {
  if (!platform.isPhone) return 'PC'
  return platform.isInApp ? 'APP' : 'MOBILE'
}
