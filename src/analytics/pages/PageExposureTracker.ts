/*
 * Keeps a stack of what is on screen, the tab page at the bottom and popups above it, and reports
 * a move when the name on top changes after a long enough stay. Each content event first rebuilds
 * the stack and then has the top compared with the page noted last.
 */
import { trackRecorder } from '#/analytics/context/trackRecorder'
import { tracker } from '#/analytics/tracker'
import { contentEvents } from '#/foundation/events/contentEvents'
import { screenNames } from './screenNames'

/** A page shown for less is passed over. */
const MIN_STAY_MS = 1000
const TAB_PAGE = 'base'

/** The tab page, then the open popups. */
let pages: { key: string; name: string }[] = []
let changeTime = Date.now()
let before = 'landing'

function reportChange(): void {
  const after = pages.at(-1)?.name
  if (!after || after === before) return
  const stayTime = Date.now() - changeTime
  if (stayTime >= MIN_STAY_MS) {
    tracker.visit.page_exposure({ before, after, stayTime })
    // The clock restarts only after a report, so short stays add up: 500 ms on a tab and 500 ms on
    // a popup make a stay of 1000 that is reported as leaving the popup.
    changeTime = Date.now()
  }
  before = after
}

contentEvents.on('pageSwitched', ({ page }) => {
  // Open popups stay on top, so a tab switch beneath them is not reported until they close.
  pages = [{ key: TAB_PAGE, name: page }, ...pages.filter(({ key }) => key !== TAB_PAGE)]
  trackRecorder.source.tabPage = page
  reportChange()
})

contentEvents.on('popupOpened', ({ type, key }) => {
  const name = screenNames.of(type).exposure
  // A popup without an exposure name is never stacked, so the page beneath still counts as shown.
  if (name) pages = [...pages, { key, name }]
  reportChange()
})

contentEvents.on('popupClosed', ({ key: closed }) => {
  pages = pages.filter(({ key }) => (closed === 'clear_all' ? key === TAB_PAGE : key !== closed))
  reportChange()
})
