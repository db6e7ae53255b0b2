import '#/ui-kit/theme/theme.css'
import './desktop.css'
import './wire'
import { type ReactNode, useEffect, useLayoutEffect } from 'react'
import { I18nProvider } from 'react-aria-components/I18nProvider'
import { useInviteLink } from '#/account/useInviteLink'
import { useLoginSessionInit } from '#/account/useLoginSessionInit'
import { GlobalClickTracker } from '#/analytics/GlobalClickTracker'
import { settings } from '#/foundation/config/settings'
import { currentLocale } from '#/foundation/i18n/localeNavigation'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { platform } from '#/foundation/platform/platform'
import { loadAnew, onAddressChange } from '#/navigation/history/historySync'
import { beginPage } from '#/start/beginPage'
import { ClientFrame } from '#/start/ClientFrame'
import { followAccount } from '#/start/followUser'
import { hideSplash } from '#/start/hideSplash'
import { warnAboutAge } from '#/start/notices'
import { logPwaLoad } from '#/start/reportStart'
import { runSteps } from '#/start/runSteps'
import { ErrorBoundary } from '#/ui-kit/feedback/ErrorBoundary'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import { drawerStackStore } from './drawerStackStore'
import { keptStates } from './keptStates'
import { preloadScreens } from './preloadScreens'
import { restPages } from './restPages'
import { resumeScreens } from './resumeScreens'
import { ScreenStack } from './ScreenStack'

keptStates.start()
// Not while drawing: it writes into the history, and React may begin anew.
const firstPage = resumeScreens()

const TaskSidebar = createLazyComponent(async () => {
  await firstScreenShown()
  return import('#/features/generation/wide/TaskSidebar')
})

const WebTestTool = createLazyComponent(async () => {
  await firstScreenShown()
  return import('#/features/testing/wide/WebTestTool')
})

/** The wide layout: one bar over the pages, and what is open. */
export default function DesktopShell(): ReactNode {
  return (
    <>
      <StartSequence />
      <ClientFrame>
        <GlobalClickTracker watchAddress={onAddressChange}>
          <ErrorBoundary callback={drawerStackStore.getState().clearStack}>
            {/* What opens beside a button goes by the page's language, not by the browser's. */}
            <I18nProvider locale={currentLocale()}>
              <ScreenStack firstPage={firstPage} />
              <TaskSidebar />
              <WebTestTool />
            </I18nProvider>
          </ErrorBoundary>
        </GlobalClickTracker>
      </ClientFrame>
    </>
  )
}

function welcomeBackFromBank(): void {
  const { search } = window.location
  if (search.includes('transactionId=')) void import('./finishPayment').then(m => m.finishPayment(search))
}

function answerDocumentation(): void {
  const wish = new URLSearchParams(window.location.search).get('open')
  if (wish === 'apikey') void import('./openApiKeys').then(m => m.openApiKeys())
}

/** People come from there with an account in mind. */
function greetDesigner(): void {
  if (settings.designToolUrl && document.referrer === settings.designToolUrl)
    void import('#/account/requireLogin').then(m => m.requireAccount('none', () => {}))
}

/** On a phone, where the page is an app, it keeps its size. Here two fingers may look closer. */
const allowZoom = () =>
  document
    .querySelector('meta[name=viewport]')
    ?.setAttribute('content', 'width=device-width, initial-scale=1, viewport-fit=cover')

/** Everything that happens when the client starts, in its order. Draws nothing. */
function StartSequence() {
  // Resting pages show what the account before could see: all of them are loaded anew.
  useLayoutEffect(() => runSteps([allowZoom, () => followAccount(loadAnew), warnAboutAge]), [])
  useLoginSessionInit()
  useInviteLink()
  useEffect(
    () =>
      runSteps([
        welcomeBackFromBank,
        answerDocumentation,
        restPages,
        beginPage,
        greetDesigner,
        () => platform.isStandalonePwa() && logPwaLoad(),
        () => void hideSplash(),
        () => void preloadScreens(),
      ]),
    [],
  )
  return null
}
