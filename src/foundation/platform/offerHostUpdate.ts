import { settings } from '#/foundation/config/settings'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { openInNewTab } from '#/foundation/i18n/localeNavigation'
import { Toast } from '#/foundation/util/Toast'

const STORE_DELAY_MS = 1000

/** For an Android app that is too old for something: says so and opens its page in the store, if it has one. */
export function offerHostUpdate(reason: TextKey): void {
  if (!settings.playStoreUrl) {
    Toast.info(i18n.get('Commercial_App_Update_Popup_Info'))
    return
  }
  Toast.info(i18n.get(reason))
  setTimeout(() => openInNewTab(settings.playStoreUrl), STORE_DELAY_MS)
}
