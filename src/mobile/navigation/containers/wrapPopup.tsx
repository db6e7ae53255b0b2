import type { ComponentType } from 'react'
import { showModuleLoadFailure } from '#/foundation/pageServices/moduleLoadFailure'
import type { PopupEntryProps } from '#/foundation/popupStackRef'
import { ErrorBoundary } from '#/ui-kit/feedback/ErrorBoundary'
import type { PopupFrame } from '../popupRow'
import { usePopupStackStore } from '../usePopupStackStore'
import { createScreenLoader, type ScreenLoader } from './createScreenLoader'
import { LazyScreen } from './LazyScreen'

/** The containers with all that they stand on. The first screen does without them. */
export const popupContainers = createScreenLoader(() =>
  import('./PopupEntryView').then(m => m.PopupEntryView),
)

function giveUp(): void {
  showModuleLoadFailure()
  void usePopupStackStore.getState().popStack()
}

/** Puts a screen into its container: what the stack draws for a popup id. */
export function wrapPopup(loader: ScreenLoader, frame: PopupFrame): ComponentType<PopupEntryProps> {
  return props => (
    <ErrorBoundary fallback={null} callback={giveUp}>
      <LazyScreen loader={popupContainers} screenProps={{ ...props, frame, loader }} fallback={null} />
    </ErrorBoundary>
  )
}
