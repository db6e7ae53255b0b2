/*
 * Watches the active home tab and the popup stack, and passes changes on as a `resize` event on
 * `window` or as `bannerChanged`.
 */
import { contentEvents } from '#/foundation/events/contentEvents'
import { PageGroup } from '#/foundation/pageKeys'
import { usePopupStackStore } from '#/navigation/popupStack'
import { usePageTreeStore } from '#/phone-kit/tabs/usePageTreeStore'
import { type Undo, watchValues } from '#/start/runSteps'

/** Tells the tab pages when they show again: lists measure themselves anew, the profile's banner changes. */
export function followTabs(): Undo {
  const readTab = () => {
    const { children, activeIndex } = usePageTreeStore.getState().groups[PageGroup.Home]
    return children[activeIndex]
  }
  const stopMeasuring = watchValues(
    [usePageTreeStore, usePopupStackStore],
    () => [readTab(), usePopupStackStore.getState().stack.length === 0],
    (_tab, isUncovered) => {
      // Closing the last popup takes the stack from 1 to 0 and lands here, as does a tab change
      // with no popup open.
      if (isUncovered) window.dispatchEvent(new Event('resize'))
    },
  )
  // Watched apart from the stack, so that closing a popup over the profile emits nothing.
  const stopWatching = watchValues(
    [usePageTreeStore],
    () => [readTab()],
    tab => {
      if (tab === PageGroup.Profile) contentEvents.emit('bannerChanged')
    },
  )
  return () => {
    stopMeasuring()
    stopWatching()
  }
}
