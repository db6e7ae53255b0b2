import { redirectTo } from '#/foundation/i18n/localeNavigation'
import { historySync } from './historySync'

/** Loads a path as a new page, once popups that were just closed have left the browser's history. */
export async function loadPage(path = '/'): Promise<void> {
  await historySync.whenSettled()
  redirectTo(path)
}
