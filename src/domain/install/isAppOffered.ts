import { useRegionStore } from '#/account/probeChinaNetwork'
import { settings } from '#/foundation/config/settings'
import { platform } from '#/foundation/platform/platform'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { DAY_MS } from '#/foundation/util/spans'

/** Whether a store lists the app for this device. Where none does, nothing may lead there. */
export const isAppListed = (): boolean => !!(platform.isIos ? settings.appStoreUrl : settings.playStoreUrl)

/** Whether a visitor in a phone's browser could go on in the app. */
export const isAppOffered = (): boolean =>
  platform.isMobile && !platform.hasAppMarker && isAppListed() && !useRegionStore.getState().isInChina

/** Offers the app in place of a run, which then starts nothing. Answers whether it did. */
export function divertRun(): boolean {
  if (!isRunDiverted()) return false
  void import('./openInstallPanel').then(({ openGenerateInterceptPanel }) => openGenerateInterceptPanel())
  return true
}

/** A run is asked to go on in the app once a day; the next ones start here. */
export function isRunDiverted(): boolean {
  const lastTime = Date.parse(localStorage.getItem(STORAGE_KEYS.OPEN_IMPORT_MODAL_KEY) ?? '')
  return isAppOffered() && !(Date.now() - lastTime < DAY_MS)
}
