// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { usePopupStackStore } from '#/navigation/popupStack'
import { screens } from '#/navigation/screens'
import { downloadPoster } from '../poster/downloadPoster'
import type { ShareEntryData } from './ShareEntry'
import { sharePlatforms } from './sharePlatforms'

// Drawing the poster replaces the stack with the task view alone, as if the user had closed the
// poster meanwhile. `open` is declared further down, which works because the mock calls it only
// while a test runs.
vi.mock('../poster/nodeToPngDataUrl', () => ({
  nodeToPngDataUrl: async () => {
    open(PopupId.TaskView)
    return 'data:image/png;base64,'
  },
}))

// Screens enter and leave in no time, so the test has no transitions to sit out.
screens.times = () => ({ enter: 0, exit: 0 })

/**
 * Replaces the whole stack, it does not add to it.
 */
const open = (...ids: PopupId[]) =>
  usePopupStackStore.setState({
    stack: ids.map(id => ({ id, key: `${id}`, url: '/', visible: true }) as never),
  })

const data: ShareEntryData = {
  type: 'image',
  shareUrl: 'https://example.com/i/1',
  inPoster: true,
  cardRef: { current: document.body },
}

test.each([
  ['sent', sharePlatforms[0]],
  ['saved', downloadPoster],
])('a poster that was closed before it could be %s takes no other screen with it', async (_, entry) => {
  platform.bridgeCapabilities.isTriggerShareAvailable = true
  open(PopupId.TaskView, PopupId.GenPosterPopup)
  await entry.run(data)
  window.shareCallback?.({ success: true })
  // An entry may still be in the stack after it was hidden, so only visible ones count.
  const left = usePopupStackStore.getState().stack.filter(({ visible }) => visible)
  expect(left.map(({ id }) => id)).toEqual([PopupId.TaskView])
})
