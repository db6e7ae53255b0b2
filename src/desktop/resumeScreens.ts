import { PopupId } from '#/foundation/popupIds'
import type { HistoryPlace } from '#/navigation/history/createHistorySync'
import { historySync, stackEnd } from '#/navigation/history/historySync'
import { reopenPlaces } from '#/navigation/popupStack'
import { type NamedScreen, readAddress } from '#/navigation/readAddress'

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
  return readAddress(historySync.pageUrl) ?? { id: PopupId.HomePage, props: {} }
}
