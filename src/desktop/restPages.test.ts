// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { PopupId } from '#/foundation/popupIds'
import { openStack, popStack } from '#/navigation/popupStack'
import { restPages } from './restPages'
import './wire'

it('lets pages rest while a drawer lies over them or nobody looks', async () => {
  // The root is looked up once, when `restPages` starts, so it has to exist before that.
  document.body.innerHTML = '<div id="root"></div>'
  const rests = () => document.getElementById('root')?.classList.contains('no-animation')
  const stop = restPages()
  openStack(PopupId.AppDetailPage, { pubId: 'boat7' })
  await vi.waitFor(() => expect(rests()).toBe(false))
  openStack(PopupId.LoginPopup)
  await vi.waitFor(() => expect(rests()).toBe(true))
  void popStack()
  await vi.waitFor(() => expect(rests()).toBe(false))
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden')
  // Faking the state fires no event, so it is sent by hand. The listener answers within the
  // dispatch, hence no waiting.
  document.dispatchEvent(new Event('visibilitychange'))
  expect(rests()).toBe(true)
  stop()
  // The document still counts as hidden: the class goes because the undo removes it whatever the
  // state.
  expect(rests()).toBe(false)
})
