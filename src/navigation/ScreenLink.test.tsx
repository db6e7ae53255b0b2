// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import '#/phone/wire'
import { PopupId } from '#/foundation/popupIds'
import { renderView } from '#/foundation/renderView.fixture'
import { usePopupStackStore } from './popupStack'
import { ScreenLink } from './ScreenLink'

it('opens a screen on the stack, and leaves it to the browser where a tab or a window is asked for', async () => {
  const { host } = await renderView(
    <ScreenLink to={PopupId.PostDetail} params={{ postId: 'a/b' }}>
      A post
    </ScreenLink>,
  )
  const link = host.querySelector('a') as HTMLAnchorElement
  // The slash in the id must be escaped, or 'a/b' would become two segments of the path.
  expect(link.getAttribute('href')).toBe('/post/a%2Fb')

  const isLeftToBrowser = (keys: MouseEventInit) => {
    const event = new MouseEvent('click', { bubbles: true, cancelable: true, ...keys })
    let isLeft = false
    // React listens at its root, below the document, so the link's own handler has run by the time
    // this looks. It then prevents the default itself, to keep the test environment from following
    // the link.
    const stopBrowser = () => {
      isLeft = !event.defaultPrevented
      event.preventDefault()
    }
    document.addEventListener('click', stopBrowser, { once: true })
    link.dispatchEvent(event)
    return isLeft
  }
  for (const keys of [{ ctrlKey: true }, { metaKey: true }, { shiftKey: true }, { button: 1 }])
    expect(isLeftToBrowser(keys)).toBe(true)
  // None of the four clicks may have opened anything; the single entry expected below then comes
  // from the plain click.
  expect(usePopupStackStore.getState().stack).toEqual([])

  expect(isLeftToBrowser({})).toBe(false)
  expect(usePopupStackStore.getState().stack).toMatchObject([{ id: PopupId.PostDetail, url: '/post/a%2Fb' }])
})
