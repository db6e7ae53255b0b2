// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { EventLogger } from '#/analytics/queue/EventLogger'
import { contentEvents } from '#/foundation/events/contentEvents'
import { PageKey } from '#/foundation/pageKeys'
import { PopupId } from '#/foundation/popupIds'
import './PageExposureTracker'
import { pageChainProps } from './pageChain'
import { RecommendPageManager } from './RecommendPageManager'
import { type ScreenNames, screenNames } from './screenNames'

/**
 * The page names feed the page chain, the exposure names the exposure tracker. Only PostDetail has
 * both, so the other two popups leave page_exposure untouched.
 */
const NAMES: Partial<Record<PopupId, ScreenNames>> = {
  [PopupId.PostDetail]: { page: 'post_detail', exposure: 'postDetail' },
  [PopupId.AppDetail]: { page: 'app_detail_popup' },
  [PopupId.TaskView]: { page: 'task' },
}
screenNames.fill({ of: id => NAMES[id] ?? {} })

/** The page changes reported since the last call, as "left > entered". */
let reported = 0
/**
 * Moves the mark past the whole queue, not just past the records of the given action: whatever
 * else was logged since the last call is skipped for good.
 */
function changes(action = 'page_change', from = 'refer_page', to = 'page'): string[] {
  const records = EventLogger.getEventQueue().slice(reported)
  reported = EventLogger.getEventQueue().length
  return records
    .filter(record => record.action === action)
    .map(({ properties }) => `${properties[from]} > ${properties[to]}`)
}
const open = (type: PopupId) => contentEvents.emit('popupOpened', { type, key: `${type}` })
/**
 * The default key equals the one that open gives, as the exposure tracker removes popups by key.
 */
const close = (type: PopupId, key = `${type}`) => contentEvents.emit('popupClosed', { type, key })

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'debug').mockImplementation(() => {})
  // Drops what was logged before this test, so that the first call in it sees only its own
  // changes.
  changes()
})
afterEach(() => vi.useRealTimers())

test('the chain follows tabs and popups, and each move is reported', () => {
  expect(pageChainProps()).toMatchObject({ page: 'base', refer_page: '' })
  contentEvents.emit('pageSwitched', { page: PageKey.Like })
  contentEvents.emit('pageSwitched', { page: PageKey.Follow })
  contentEvents.emit('pageSwitched', { page: PageKey.Like })
  expect(changes()).toEqual([
    'base > discover.like',
    'discover.like > discover.follow',
    'discover.follow > discover.like',
  ])
  // The page is already the current one, so pushing it again reports nothing.
  contentEvents.emit('pageSwitched', { page: PageKey.Like })
  expect(changes()).toEqual([])

  open(PopupId.PostDetail)
  close(PopupId.PostDetail)
  // Closing reads the last page before it is popped, which is why post_detail appears as the page
  // left.
  expect(changes()).toEqual(['discover.like > post_detail', 'post_detail > discover.like'])

  open(PopupId.AppDetail)
  open(PopupId.TaskView)
  close(PopupId.AppDetail, 'clear_all')
  // With clear_all, closing pops pages until none is removed and then reports once. The page left
  // is the topmost, task, although the event names AppDetail. The two openings were reported as
  // well, hence only the last change is compared.
  expect(changes().at(-1)).toBe('task > discover.like')

  RecommendPageManager.exposure({ leave: true })
  // On leaving, the current page moves to refer_page and page becomes empty, so nothing follows
  // the arrow.
  expect(changes()).toEqual(['discover.like > '])
})

test('pages shown for less than a second are passed over', () => {
  const exposures = () => changes('page_exposure', 'before', 'after')
  contentEvents.emit('pageSwitched', { page: PageKey.Studio })
  vi.advanceTimersByTime(1000)
  contentEvents.emit('pageSwitched', { page: PageKey.Topic })
  vi.advanceTimersByTime(500)
  open(PopupId.PostDetail)
  vi.advanceTimersByTime(500)
  close(PopupId.PostDetail)
  // Studio was shown for 1000 ms and is reported. Topic lasts 500 ms, so opening the popup reports
  // nothing but makes postDetail the page to leave. After 500 ms more, the time since the last
  // report is 1000 again, and the way back to Topic is reported.
  expect(exposures()).toEqual(['Studio > Topic_Page', 'postDetail > Topic_Page'])
})
