import { localizePath } from '#/foundation/i18n/localeNavigation'
import { PopupId } from '#/foundation/popupIds'
import { sayWhatWasLeft } from '#/foundation/util/noticeAfterLoad'
import type { HistoryPlace } from '#/navigation/history/createHistorySync'
import { historySync, stackEnd } from '#/navigation/history/historySync'
import { openStack, reopenPlaces, replaceAddress } from '#/navigation/popupStack'
import { type NamedScreen, readAddress } from '#/navigation/readAddress'
import type { ScreenArguments, ScreenId } from '#/navigation/ScreenParams'
import { isNarrow } from './screenViews'

const HOME: NamedScreen = { id: PopupId.HomePage, props: {} }

const openNamed = ({ id, props }: NamedScreen) => openStack(id, ...([props] as ScreenArguments<ScreenId>))

/** A screen without an address has that of the one below: it is not the one that the address names. */
function readPlace({ key, url }: HistoryPlace) {
  const screen = readAddress(url)
  return screen && key.startsWith(`${screen.id}_`) ? screen : undefined
}

const reopen = (places: HistoryPlace[]) => reopenPlaces(places, readPlace)

function open(address: string): boolean {
  const screen = readAddress(address)
  if (!screen) return false
  // Whoever is sent home from a page over it is there already.
  if (localizePath(address) !== window.location.pathname) openNamed(screen)
  sayWhatWasLeft()
  return true
}

/** Opens what the browser's history names, now and at each step forward. Answers the page below all others. */
export function resumeScreens(): NamedScreen {
  Object.assign(stackEnd, { reopen, open })
  const places = historySync.resume()
  if (places.length) reopen(places)

  const url = new URL(historySync.pageUrl, window.location.origin)
  const screen = readAddress(url.href)
  if (!screen) return HOME
  // The path as we write it; the query also says how the visitor came in.
  const path = localizePath(screen.path)
  const address = path + url.search + url.hash
  if (!isNarrow(screen.id)) {
    if (path !== url.pathname) historySync.replacePageUrl(address)
    return screen
  }
  // The phone's view would be lost on a page of this size.
  historySync.replacePageUrl(localizePath('/'))
  openNamed(screen)
  replaceAddress(address)
  return HOME
}
