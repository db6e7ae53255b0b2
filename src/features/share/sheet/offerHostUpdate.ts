import { i18n } from '#/foundation/i18n/i18n'
import { openInNewTab } from '#/foundation/i18n/localeNavigation'
import { platform } from '#/foundation/platform/platform'
import { Toast } from '#/foundation/util/Toast'

const STORE_DELAY_MS = 1000

/** For an Android app that is too old to share: says so and opens its page in the store. */
export function offerHostUpdate(): void {
  Toast.info(i18n.get('Commercial_Update_Toast_Share'))
  setTimeout(() => openInNewTab(platform.playStoreUrl), STORE_DELAY_MS)
}
