// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { PopupId } from '#/foundation/popupIds'
import { openStack, usePopupStackStore } from '#/navigation/popupStack'
import { drawerStackStore } from './drawerStackStore'
import './wire'

it('knows and closes the drawers over the page that shows, and leaves those below it alone', async () => {
  vi.useFakeTimers()
  const drawers = () => drawerStackStore.getState().showStacks.map(({ id }) => id)
  const { pushStack, popStack, clearStack } = drawerStackStore.getState()
  openStack(PopupId.AppDetailPage, { pubId: 'boat7' })
  openStack(PopupId.SearchWrapper, { keyword: 'cat' })
  pushStack({ content: () => null })
  openStack(PopupId.LoginPopup)
  openStack(PopupId.LoginPopup)
  await vi.advanceTimersByTimeAsync(1)
  expect(drawers()).toEqual([PopupId.PlainDrawer, PopupId.LoginPopup, PopupId.LoginPopup])
  popStack()
  expect(drawers()).toEqual([PopupId.PlainDrawer, PopupId.LoginPopup])
  clearStack()
  popStack()
  expect(drawers()).toEqual([])
  await vi.advanceTimersByTimeAsync(1000)
  expect(usePopupStackStore.getState().stack.map(({ id }) => id)).toEqual([
    PopupId.AppDetailPage,
    PopupId.SearchWrapper,
  ])
  vi.useRealTimers()
})
