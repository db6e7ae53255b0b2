import type { ComponentType, ReactNode } from 'react'
import { createPortal } from 'react-dom'
import { showModuleLoadFailure } from '#/foundation/pageServices/uncaughtErrors'
import { popStack } from '#/navigation/popupStack'
import type { ScreenPlacement } from '#/phone-kit/PhoneViews'
import { ErrorBoundary } from '#/ui-kit/feedback/ErrorBoundary'
import { SuspenseFallback } from '#/ui-kit/feedback/SuspenseFallback'
import { createScreenLoader, type ScreenLoader } from '#/ui-kit/lazy/createScreenLoader'
import { InSmallSteps } from '#/ui-kit/lazy/InSmallSteps'
import { LazyScreen } from '#/ui-kit/lazy/LazyScreen'
import type { PopupViewProps } from './PopupEntryView'
import styles from './wrapScreen.module.css'

/** The containers with all that they stand on. The first screen does without them. */
export const popupContainers = createScreenLoader(() =>
  import('./PopupEntryView').then(m => m.PopupEntryView),
)

/** Keeps a second tap from opening the same thing again, also where an open popup has made the page inert. */
const Cover = ({ children }: { children?: ReactNode }) =>
  createPortal(
    <div className={styles.waiting} data-react-aria-top-layer="true">
      {children}
    </div>,
    document.body,
  )

const WAITING = (
  <Cover>
    <SuspenseFallback transparent />
  </Cover>
)

function giveUp(): void {
  showModuleLoadFailure()
  void popStack()
}

/** Puts a screen into its container: what the stack draws for a popup id. */
export function wrapScreen(loader: ScreenLoader, placement: ScreenPlacement): ComponentType<PopupViewProps> {
  return props => (
    <ErrorBoundary fallback={null} callback={giveUp}>
      <InSmallSteps placeholder={<Cover />}>
        <LazyScreen
          loader={popupContainers}
          screenProps={{ ...props, placement, loader }}
          fallback={WAITING}
        />
      </InSmallSteps>
    </ErrorBoundary>
  )
}
