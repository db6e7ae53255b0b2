// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { contentEvents } from '#/foundation/events/contentEvents'
import { PageKey } from '#/foundation/pageKeys'
import { PopupId } from '#/foundation/popupIds'

// Both are read when the client's modules load.
const setStatusBarTextColor = vi.hoisted(() => {
  // The manager subscribes to the events only if platform.isInApp holds as its module loads, so
  // the user agent has to be in place before the imports.
  Object.defineProperty(navigator, 'userAgent', { value: 'Android Mobile orvo.art.app' })
  const setColor = vi.fn()
  Object.assign(window, { AndroidInterface: { setStatusBarTextColor: setColor } })
  return setColor
})

test('the text of the status bar can be read again when a screen has closed', async () => {
  await import('#/phone/wire')
  await import('./topTextColorManager')
  const open = (type: PopupId) => contentEvents.emit('popupOpened', { type, key: String(type) })
  const close = (type: PopupId) => contentEvents.emit('popupClosed', { type, key: String(type) })
  // Reads the last colour sent, not a count of calls: setColor sends nothing while the deciding
  // screen stays the same.
  const isDark = () => setStatusBarTextColor.mock.lastCall?.[0]

  contentEvents.emit('pageSwitched', { page: PageKey.Explore })
  open(PopupId.PersonalPopup)
  expect(isDark()).toBe(true)
  open(PopupId.ImageViewer)
  expect(isDark()).toBe(false)
  open(PopupId.FollowPopup)
  expect(isDark()).toBe(true)
  close(PopupId.FollowPopup)
  expect(isDark()).toBe(false)
  open(PopupId.AppDetailPage)
  // Opened twice, the page is on the stack twice. Each close takes off only the last entry, so the
  // first close leaves it dark and the second uncovers ImageViewer.
  open(PopupId.AppDetailPage)
  close(PopupId.AppDetailPage)
  expect(isDark()).toBe(true)
  close(PopupId.AppDetailPage)
  expect(isDark()).toBe(false)
  // Only the bottom entry is replaced. ImageViewer still lies above it until the next line closes
  // it.
  contentEvents.emit('pageSwitched', { page: PageKey.Studio })
  close(PopupId.ImageViewer)
  expect(isDark()).toBe(true)
})
