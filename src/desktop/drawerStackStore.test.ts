// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { PopupId } from '#/foundation/popupIds'
import { clearStack, openStack, usePopupStackStore } from '#/navigation/popupStack'
import { drawerStackStore } from './drawerStackStore'
import './wire'

/**
 * Each call works the list out anew, so an assertion sees the stack as it is at that moment.
 */
const drawers = () => drawerStackStore.getState().showStacks
const openIds = () => usePopupStackStore.getState().stack.map(({ id }) => id)
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(async () => {
  // The stack is shared by all tests. Closing gets its time while the clock is still fake, so that
  // no entry reaches the next test.
  clearStack()
  await pass(1000)
  vi.useRealTimers()
})

it('knows and closes the drawers over the page that shows, and leaves those below it alone', async () => {
  const state = drawerStackStore.getState()
  openStack(PopupId.AppDetailPage, { pubId: 'boat7' })
  openStack(PopupId.SearchWrapper, { keyword: 'cat' })
  state.pushStack({ content: () => null })
  openStack(PopupId.LoginPopup)
  await pass(1)
  openStack(PopupId.LoginPopup)
  await pass(1)
  // The search page is the last page in the stack, so the list begins right after it, bottom
  // first. One popup opened twice counts as two drawers.
  expect(drawers().map(({ id }) => id)).toEqual([PopupId.PlainDrawer, PopupId.LoginPopup, PopupId.LoginPopup])
  state.popStack()
  expect(drawers().map(({ id }) => id)).toEqual([PopupId.PlainDrawer, PopupId.LoginPopup])
  state.clearStack()
  // With no drawer left, this finds nothing to close. It must not fall through to the search page.
  state.popStack()
  expect(drawers()).toEqual([])
  await pass(1000)
  expect(openIds()).toEqual([PopupId.AppDetailPage, PopupId.SearchWrapper])
})

it('changes and closes any drawer by its place from the top', async () => {
  const { dispatch, changeStack, closeStack } = drawerStackStore.getState()
  const [First, Second, Third] = [() => null, () => null, () => null]
  const contents = () => drawers().map(({ props }) => props.content)
  // The actions run in order: once both drawers are pushed, place 2 from the top is the first one,
  // which becomes Third.
  dispatch([
    { type: 'pushStack', payload: { content: First } },
    { type: 'pushStack', payload: { content: Second, compProps: { size: 1 } } },
    { type: 'changeStack', payload: { hierarchy: 2, content: Third } },
  ])
  // None of these is a place among two drawers. Without the check for less than 1, 0 would change
  // the bottom one, since `at(-0)` is `at(0)`, and -1 would change the one at index 1. For 3,
  // `at(-3)` finds nothing.
  for (const hierarchy of [0, -1, 3]) changeStack({ hierarchy, content: First })
  expect(contents()).toEqual([Third, Second])
  expect(drawers()[1].props.compProps).toEqual({ size: 1 })
  await pass(1)
  closeStack({ hierarchy: 2 })
  expect(contents()).toEqual([Second])
  // Without a payload the place falls back to 1, the top. The call after it meets an empty list
  // and does nothing.
  dispatch({ type: 'closeStack' })
  closeStack()
  await pass(1000)
  expect(openIds()).toEqual([])
})
