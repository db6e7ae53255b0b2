import '#/ui-kit/theme/theme.css'
import './shell.css'
import './wire'
import { type ReactNode, useEffect } from 'react'
import { createPortal } from 'react-dom'
import { probeChinaNetwork } from '#/account/probeChinaNetwork'
import { registerPwa } from '#/account/registerPwa'
import { AbTestUserBinder } from '#/analytics/experiments/AbTestUserBinder'
import { GlobalClickTracker } from '#/analytics/GlobalClickTracker'
import { visitReports } from '#/analytics/pages/RecommendPageManager'
import { env } from '#/foundation/config/env'
import { LanguageProvider } from '#/foundation/i18n/LanguageProvider'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { initDeferredServices } from '#/foundation/pageServices/initDeferredServices'
import { PlatformProvider } from '#/foundation/util/layoutContexts'
import { onAddressChange } from '#/navigation/history/historySync'
import * as popupStack from '#/navigation/popupStack'
import { tellPageDrawn } from '#/start/hideSplash'
import { ErrorBoundary } from '#/ui-kit/feedback/ErrorBoundary'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import { PopupStackRenderer } from './containers/PopupStackRenderer'
import { PhoneRoutes } from './PhoneRoutes'
import styles from './PhoneShell.module.css'
import { StartSequence } from './start/StartSequence'

initDeferredServices({ visitReports, registerPwa, probeChinaNetwork })

declare global {
  interface Window {
    /** For developers and journeys: opens any screen by its id. */
    popupStack?: typeof popupStack
  }
}
if (env.devToolsEnabled) window.popupStack = popupStack

/** The splash covers whatever is said before. */
const ToastHost = createLazyComponent(async () => {
  await firstScreenShown()
  return { default: (await import('#/ui-kit/feedback/ToastHost')).ToastHost }
})

const FeatureRoutines = createLazyComponent(async () => {
  await firstScreenShown()
  return import('./start/FeatureRoutines')
})

/** The phone layout: the start, then the popups over the page that the address named. */
export default function PhoneShell(): ReactNode {
  return (
    <>
      <AbTestUserBinder />
      <StartSequence />
      {env.devModePanel && <DevModeBadge />}
      <LanguageProvider>
        <ToastHost />
        <FeatureRoutines />
        <LayoutRoot>
          <GlobalClickTracker watchAddress={onAddressChange}>
            <PhoneRoutes />
          </GlobalClickTracker>
        </LayoutRoot>
      </LanguageProvider>
    </>
  )
}

/** The popups over the page that the address named. */
function LayoutRoot({ children }: { children: ReactNode }) {
  useEffect(() => tellPageDrawn(), [])
  return (
    <PlatformProvider value="mobile">
      <ErrorBoundary>
        <PopupStackRenderer />
        {children}
      </ErrorBoundary>
    </PlatformProvider>
  )
}

/** Says that the developer mode is on. */
function DevModeBadge() {
  return createPortal(
    <div className={styles.badge} data-react-aria-top-layer>
      <i />
      Dev Mode
    </div>,
    document.body,
  )
}
