import { type ComponentType, useDeferredValue } from 'react'
import { showModuleLoadFailure } from '#/foundation/pageServices/moduleLoadFailure'
import type { PopupEntryProps } from '#/foundation/popupStackRef'
import { ErrorBoundary } from '#/ui-kit/feedback/ErrorBoundary'
import { SuspenseFallback } from '#/ui-kit/feedback/SuspenseFallback'
import type { PopupPlacement } from '../popupRow'
import { usePopupStackStore } from '../usePopupStackStore'
import { createScreenLoader, type ScreenLoader } from './createScreenLoader'
import { LazyScreen } from './LazyScreen'
import styles from './wrapPopup.module.css'

/** The containers with all that they stand on. The first screen does without them. */
export const popupContainers = createScreenLoader(() =>
  import('./PopupEntryView').then(m => m.PopupEntryView),
)

/** Keeps a second tap from opening the same thing again. */
const WAITING = (
  <div className={styles.waiting}>
    <SuspenseFallback transparent />
  </div>
)

function giveUp(): void {
  showModuleLoadFailure()
  void usePopupStackStore.getState().popStack()
}

/** Holds off taps on the screen below until the popup is drawn. */
const DRAWING = <div className={styles.waiting} />

interface PopupProps extends PopupEntryProps {
  loader: ScreenLoader
  placement: PopupPlacement
}

/** The popup is drawn in small steps and then appears whole: a page full of controls would hold up the screen. */
function Popup(screenProps: PopupProps) {
  const isDue = useDeferredValue(true, false)
  if (!isDue) return DRAWING
  return <LazyScreen loader={popupContainers} screenProps={screenProps} fallback={WAITING} />
}

/** Puts a screen into its container: what the stack draws for a popup id. */
export function wrapPopup(loader: ScreenLoader, placement: PopupPlacement): ComponentType<PopupEntryProps> {
  return props => (
    <ErrorBoundary fallback={null} callback={giveUp}>
      <Popup {...props} placement={placement} loader={loader} />
    </ErrorBoundary>
  )
}
