import { localizePath } from '#/foundation/i18n/localeNavigation'
import { sayAfterLoad } from '#/foundation/util/noticeAfterLoad'
import { Toast } from '#/foundation/util/Toast'
import { historySync, loadPage } from './history/historySync'
import { popStack, usePopupStackStore } from './popupStack'
import { addressOf } from './screens'

/**
 * What this screen shows is deleted: closes it with all that lies over it, or goes home where it was entered by its
 * address. `notice` is read wherever the user ends up.
 */
export async function leaveDeleted(
  notice: string,
  ...screens: Parameters<typeof addressOf>[]
): Promise<void> {
  const addresses = screens.map(([id, params]) => localizePath(addressOf(id, params) ?? ''))
  // What has no address of its own has that of the screen below.
  const shows = (url: string) => addresses.includes(localizePath(url).split('?')[0])
  const { stack } = usePopupStackStore.getState()
  const isEntered = [historySync.pageUrl, ...stack.map(({ url }) => url)].every(shows)

  if (isEntered) sayAfterLoad(notice)
  else Toast.success(notice)
  for (const { id, url } of stack.toReversed()) if (shows(url)) await popStack(id)
  if (isEntered) await loadPage('/')
}
