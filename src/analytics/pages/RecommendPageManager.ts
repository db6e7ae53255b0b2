import { dataWareHouse } from '#/analytics/context/loggingContext'
import { loggingEvent } from '#/analytics/loggingEvent'
import { tracker } from '#/analytics/tracker'
import { contentEvents } from '#/foundation/events/contentEvents'
import { PageKey } from '#/foundation/pageKeys'
import type { VisitReports } from '#/foundation/pageServices/trackVisitAndLeave'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { popupStackRef } from '#/foundation/popupStackRef'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { serverText } from '#/foundation/util/serverText'
import { pageChain, pageChainProps } from './pageChain'
import { screenNames } from './screenNames'
import { reportShareJump } from './shareJump'

/** The host hands over the device id soon after the start; the first event waits for it. */
const DEVICE_ID_WAIT_MS = 5000

const TAB_PAGES: Record<string, string> = {
  [PageKey.Like]: 'discover.like',
  [PageKey.Follow]: 'discover.follow',
  [PageKey.Studio]: 'studio',
  [PageKey.Topic]: 'community.topic',
}

const PROFILE_PAGES: Record<string, string> = {
  [PageKey.Profile_App]: 'app',
  [PageKey.Profile_Liked_App]: 'liked_app',
  [PageKey.Profile_Liked_Post]: 'liked_post',
  [PageKey.Profile_Post]: 'post',
  [PageKey.Draft]: 'draft',
}

/** Their changes also tell which app is shown. */
const APP_PAGES = [PopupId.AppDetailPage, PopupId.AppDetail]

/** The page left, as events name it. */
type LeftPage = { name: string; timestamp: string; url: string }
type PageChange = { leave?: boolean; last?: LeftPage }

let lastReportTime = Date.now()

function resetTime(): number {
  lastReportTime = Date.now()
  return lastReportTime
}

/** Reports the page the user is on, the page left and the seconds spent there; `leave` when the app is left. */
function trackPageChange({ duration, leave, last }: PageChange & { duration: number }): void {
  const properties = pageChainProps()
  if (leave) {
    properties.refer_page = properties.page
    properties.refer_page_timestamp = properties.page_timestamp
    properties.refer_page_url = properties.page_url
    Object.assign(properties, { page: '', page_timestamp: '', page_url: '' })
  } else if (last) {
    properties.refer_page = last.name
    properties.refer_page_timestamp = last.timestamp
    properties.refer_page_url = last.url
  }
  const isAppPage = APP_PAGES.some(id => screenNames.of(id).page === properties.page)
  tracker.action.page_change({
    refer_stay_time: String(duration),
    ...properties,
    app_id: isAppPage ? dataWareHouse.clickedAppId : '',
  })
}

/** The page has come into view: at the start, and each time the user returns to it. */
function trackOpen(): void {
  resetTime()
  const properties = pageChainProps()
  const report = () => tracker.action.open_orvo({ ...properties })
  const isIdMissing = platform.isInApp && !localStorage.getItem(STORAGE_KEYS.DEVICE_ID)
  if (isIdMissing) setTimeout(report, DEVICE_ID_WAIT_MS)
  else report()
}

function trackClose(): void {
  tracker.action.close_orvo({ ...pageChainProps() })
}

/** Follows the user from page to page and reports each change. */
export const RecommendPageManager = {
  ...pageChain,
  resetTime,

  push(name: string): void {
    if (pageChain.push(name) && name !== 'base') RecommendPageManager.exposure()
  },

  /** Reports the time since the last report. */
  exposure(change: PageChange = {}): void {
    const since = lastReportTime
    const duration = Math.floor((resetTime() - since) / 1000)
    trackPageChange({ duration, ...change })
  },
}

function tabPageName(page: string): string | undefined {
  if (page === PageKey.Explore) return pageChain.currentOf('discover')?.name
  const profilePage = PROFILE_PAGES[page]
  if (!profilePage) return TAB_PAGES[page]
  const group = popupStackRef.getStack().length > 0 ? 'profile_popup' : 'profile'
  return `${group}.${profilePage}`
}

function closePopup({ type, key }: { type: PopupId; key: string }): void {
  const isGallery = type === PopupId.AppGalleryFeedPopup
  const pageName = () => (isGallery ? pageChain.currentOf('app_gallery')?.name : screenNames.of(type).page)
  if (!isGallery && !pageName()) return

  const { name, timestamp, url } = pageChain.last()
  const removePage = () => {
    const page = pageName()
    return page !== undefined && pageChain.pop(page)
  }
  let isRemoved = removePage()
  while (key === 'clear_all' && isRemoved) isRemoved = removePage()
  RecommendPageManager.exposure({ last: { name, timestamp: String(timestamp), url } })
}

contentEvents.on('pageSwitched', ({ page }) => {
  const name = tabPageName(page)
  if (name) RecommendPageManager.push(name)
})
contentEvents.on('pageLabelSwitched', ({ page }) => RecommendPageManager.push(page))
contentEvents.on('popupOpened', ({ type }) => {
  const name = screenNames.of(type).page
  if (name) RecommendPageManager.push(name)
})
contentEvents.on('popupClosed', closePopup)

/** What is reported when the page is opened, left and unloaded. */
export const visitReports: VisitReports = {
  reportAppOpen: trackOpen,
  reportAppClose: trackClose,
  reportShareJump,
  reportPageLeave: () => RecommendPageManager.exposure({ leave: true }),
  logLeave: ({ visibleSince, activeSeconds }) =>
    loggingEvent('leave', { start_time: serverText(visibleSince), active_time: activeSeconds }),
}
