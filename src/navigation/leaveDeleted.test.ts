// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import '#/phone/wire'
import { PopupId } from '#/foundation/popupIds'
import { sayWhatWasLeft } from '#/foundation/util/noticeAfterLoad'
import { useToastStore } from '#/foundation/util/Toast'
import { historySync } from './history/historySync'
import { leaveDeleted } from './leaveDeleted'
import { clearStack, openStack, usePopupStackStore } from './popupStack'

const { PersonalPopup, PostDetail, PostAction } = PopupId
const openIds = () => usePopupStackStore.getState().stack.map(({ id }) => id)
const notices = () => useToastStore.getState().notices.map(({ content }) => content)

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  // Runs after each test because the stack store is shared by the whole file; popups left open
  // would change which screens the next test counts.
  clearStack()
  vi.useRealTimers()
})

async function leave() {
  openStack(PostDetail, { postId: 'gone1' })
  openStack(PostAction, { post: {} as never })
  await vi.advanceTimersByTimeAsync(500)
  // Not awaited, because the clock is fake and only the next line moves it; waiting here could
  // hang on a timer that never fires.
  void leaveDeleted('Deleted', [PostDetail, { postId: 'gone1' }])
  await vi.advanceTimersByTimeAsync(1000)
}

it('closes the page of what is deleted, and leaves the one below', async () => {
  openStack(PersonalPopup, { user: { userId: '7' } as never })
  await leave()
  // The lower popup doesn't show the post's address, so the screen doesn't count as entered: the
  // notice appears at once and only what shows the post is closed.
  expect(openIds()).toEqual([PersonalPopup])
  expect(notices()).toEqual(['Deleted'])
})

it('says it on the next page where the address led to what is deleted', async () => {
  useToastStore.setState({ notices: [] })
  // With the page itself at the post's address, no other screen lies below, so the notice is kept
  // for after the load.
  historySync.replacePageUrl('/post/gone1')
  await leave()
  expect(notices()).toEqual([])
  sayWhatWasLeft()
  // The second call must add nothing: a kept notice is said once.
  sayWhatWasLeft()
  expect(notices()).toEqual(['Deleted'])
})
