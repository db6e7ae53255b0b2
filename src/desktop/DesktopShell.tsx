import '#/ui-kit/theme/theme.css'
import './desktop.css'
import './wire'
import { type ReactNode, useEffect } from 'react'
import { probeChinaNetwork } from '#/account/probeChinaNetwork'
import { registerPwa } from '#/account/registerPwa'
import { useLoginSessionInit } from '#/account/useLoginSessionInit'
import { GlobalClickTracker } from '#/analytics/GlobalClickTracker'
import { visitReports } from '#/analytics/pages/RecommendPageManager'
import { env } from '#/foundation/config/env'
import { LanguageProvider } from '#/foundation/i18n/LanguageProvider'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { initDeferredServices } from '#/foundation/pageServices/initDeferredServices'
import { PlatformProvider } from '#/foundation/util/layoutContexts'
import { onAddressChange } from '#/navigation/history/historySync'
import * as popupStack from '#/navigation/popupStack'
import { hideSplash, tellPageDrawn } from '#/start/hideSplash'
import { identifyUser } from '#/start/identifyUser'
import { ErrorBoundary } from '#/ui-kit/feedback/ErrorBoundary'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import { drawerStackStore } from './drawerStackStore'
import { GlobalNav } from './GlobalNav'
import { resumeScreens } from './resumeScreens'
import { ScreenStack } from './ScreenStack'

initDeferredServices({ visitReports, registerPwa, probeChinaNetwork })
if (env.devToolsEnabled) Object.assign(window, { popupStack })

// Not while drawing: it writes into the history, and React may begin anew.
const firstPage = resumeScreens()

/** The splash covers whatever is said before. */
const ToastHost = createLazyComponent(async () => {
  await firstScreenShown()
  return { default: (await import('#/ui-kit/feedback/ToastHost')).ToastHost }
})
const TaskFollower = createLazyComponent(async () => {
  await firstScreenShown()
  return import('./TaskFollower')
})

/** The wide layout: one bar over all pages, and the pages. */
export default function DesktopShell(): ReactNode {
  useLoginSessionInit()
  useEffect(() => void identifyUser(), [])
  return (
    <LanguageProvider>
      <Drawn />
      <ToastHost />
      <TaskFollower />
      <PlatformProvider value="web">
        <GlobalClickTracker watchAddress={onAddressChange}>
          <ErrorBoundary callback={drawerStackStore.getState().clearStack}>
            <GlobalNav />
            <ScreenStack firstPage={firstPage} />
          </ErrorBoundary>
        </GlobalClickTracker>
      </PlatformProvider>
    </LanguageProvider>
  )
}

function Drawn() {
  useEffect(() => {
    tellPageDrawn()
    void hideSplash()
  }, [])
  return null
}
