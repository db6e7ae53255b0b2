import { localizePath } from '#/foundation/i18n/localeNavigation'
import { PopupId } from '#/foundation/popupIds'
import type { HistoryPlace } from '#/navigation/history/createHistorySync'
import { historySync, stackEnd } from '#/navigation/history/historySync'
import { openStack, reopenPlaces, replaceAddress } from '#/navigation/popupStack'
import { type NamedScreen, readAddress } from '#/navigation/readAddress'
import type { ScreenArguments, ScreenId } from '#/navigation/ScreenParams'
import { isNarrow } from './screenViews'

/** A screen without an address has that of the one below: it is not the one that the address names. */
function readPlace({ key, url }: HistoryPlace) {
  const screen = readAddress(url)
  return screen && key.startsWith(`${screen.id}_`) ? screen : undefined
}

const reopen = (places: HistoryPlace[]) => reopenPlaces(places, readPlace)

/** Opens what the browser's history names, now and at each step forward. Answers the page below all others. */
export function resumeScreens(): NamedScreen {
  stackEnd.reopen = reopen
  const places = historySync.resume()
  if (places.length) reopen(places)
  const home = { id: PopupId.HomePage, props: {} } as const
  const named = readAddress(historySync.pageUrl)
  if (!named || !isNarrow(named.id)) return named ?? home
  // The phone's view would be lost on a page of this size.
  const { pageUrl } = historySync
  historySync.replacePageUrl(localizePath('/'))
  openStack(named.id, ...([named.props] as ScreenArguments<ScreenId>))
  replaceAddress(pageUrl)
  return home
}
