// @vitest-environment happy-dom
import { beforeEach, expect, test } from 'vitest'
import { type ScreenNames, screenNames } from '#/analytics/pages/screenNames'
import { PageKey } from '#/foundation/pageKeys'
import { PopupId } from '#/foundation/popupIds'
import { popupStackRef } from '#/foundation/popupStackRef'
import {
  appClickOrigin,
  generateLocation,
  generateMode,
  imagePreviewReader,
  listOrigin,
  postEnterOrigin,
  resultOrigin,
} from './trackingOrigins'
import { trackRecorder } from './trackRecorder'

const { AppDetail, AppResult, OnceStepImageEditor, PostDetail, SearchWrapper, TaskView, TopicApp } = PopupId

/**
 * A popup or kind left out here has no name, so the lookup passes over it to the next popup below,
 * or at last to the page itself.
 */
const NAMES: Partial<Record<PopupId, ScreenNames>> = {
  [PostDetail]: { run: 'post_detail', appClick: 'post_detail', list: 'post_detail' },
  [SearchWrapper]: { run: 'search_result', appClick: 'search_result' },
  [AppResult]: { run: 'task_list' },
  [TopicApp]: { appClick: 'topic_detail' },
}
screenNames.fill({ of: id => NAMES[id] ?? {} })

/**
 * The last id is the topmost popup. The stack stays in place until the next call, as nothing
 * resets it between tests.
 */
function openPopups(...ids: PopupId[]) {
  const stack = ids.map(id => ({ id, key: `${id}`, visible: true, props: {} }))
  popupStackRef.getStack = () => stack
}

beforeEach(() => {
  // With no named popup and a visit that landed on home, the origin falls back to this tab, hence
  // "explore" below.
  trackRecorder.source.tabPage = PageKey.Explore
  imagePreviewReader.fill({ isOpen: () => false })
})

// Popups are listed from bottom to top. A search wins even over a named popup above it, so the
// post detail there gives "search_result". A result counts as just made only while its popup is
// among the two topmost; as the third from the top it gives "history".
test.each<[() => string, PopupId[], string]>([
  [generateMode, [TaskView, AppDetail], 'recreate'],
  [generateMode, [AppDetail], 'create'],
  [generateMode, [AppResult, OnceStepImageEditor], 'recreate'],
  [appClickOrigin, [TopicApp, PostDetail], 'post_detail'],
  [appClickOrigin, [SearchWrapper, PostDetail], 'search_result'],
  [appClickOrigin, [AppDetail], 'explore'],
  [generateLocation, [AppResult, AppDetail], 'task_list'],
  [resultOrigin, [AppResult, AppDetail], 'gen_popup'],
  [resultOrigin, [AppResult, AppDetail, PostDetail], 'history'],
  [listOrigin, [PostDetail], 'none'],
])('%o above %o is %s', (origin, popups, name) => {
  openPopups(...popups)
  expect(origin()).toBe(name)
})

test('a place that was named for the next event counts once, and the open picture before all popups', () => {
  openPopups(PostDetail)
  trackRecorder.saveOneTime('post_enter', 'others_work')
  // Reading the saved place deletes it, so the second call falls through to the address and finds
  // nothing there.
  expect([postEnterOrigin(), postEnterOrigin()]).toEqual(['others_work', 'none'])
  imagePreviewReader.fill({ isOpen: () => true })
  expect(generateLocation()).toBe('big_image')
})
