/*
 * Puts the phone app together: global styles and wiring load first, for their side effects and in
 * this order, then the component tree is built. The start sequence and the badge stand outside the
 * error boundary, so an error in a popup or page does not remove them. Popups and routes share
 * that boundary, while the click tracker wraps the routes alone.
 */
import '#/ui-kit/theme/theme.css'
import './shell.css'
import './wire'
import type { ReactNode } from 'react'
import { createPortal } from 'react-dom'
import { GlobalClickTracker } from '#/analytics/GlobalClickTracker'
import { env } from '#/foundation/config/env'
import { onAddressChange } from '#/navigation/history/historySync'
import { ClientFrame } from '#/start/ClientFrame'
import { ErrorBoundary } from '#/ui-kit/feedback/ErrorBoundary'
import { PopupStackRenderer } from './containers/PopupStackRenderer'
import { PhoneRoutes } from './PhoneRoutes'
import styles from './PhoneShell.module.css'
import { StartSequence } from './start/StartSequence'

/** The phone layout: the start, then the popups over the page that the address named. */
export default function PhoneShell(): ReactNode {
  return (
    <>
      <StartSequence />
      {env.devModePanel && <DevModeBadge />}
      <ClientFrame>
        <ErrorBoundary>
          <PopupStackRenderer />
          <GlobalClickTracker watchAddress={onAddressChange}>
            <PhoneRoutes />
          </GlobalClickTracker>
        </ErrorBoundary>
      </ClientFrame>
    </>
  )
}

/** Says that the developer mode is on. */
function DevModeBadge() {
  // The portal keeps the badge out of the layout of the shell. The attribute tells React Aria to
  // leave it visible when an open overlay hides everything else from assistive technology.
  return createPortal(
    <div className={styles.badge} data-react-aria-top-layer>
      <i />
      Dev Mode
    </div>,
    document.body,
  )
}
